/*
 * Builds a character's plate from one of two plans, and does so again from nothing whenever the
 * card reports a change or another card is set. The form chooses the plan and whether there is a
 * level line. The constructor goes through setCharData() as well, so the first drawing and later
 * ones share one path.
 */
#include "game/cards/equipcharinfoslot.h"
#include "game/cards/chardisplays.h"
#include "game/cards/charlevelinfo.h"
#include "game/resources/pictures.h"

namespace {

struct Plan {
    const char* background;
    CharLevelInfo::Layout level;
    Point name, gradeAble;
};
constexpr Plan LongPlan{"menu_main_cha_info_bg", CharLevelInfo::Wide, {239, 32}, {490, 66}};
constexpr Plan ShortPlan{"menu_main_cha_info_bg2", CharLevelInfo::Narrow, {242, 27}, {345, 66}};
constexpr Point GradePlace{7, 4}, EnchantPlace{63, 76}, TypePlace{138, 79};
const TextStyle Name{.width = 265, .height = 20, .size = 18, .align = Align::Left};

} // namespace

EquipCharInfoSlot::EquipCharInfoSlot(Card card, Form form) : form_(form), namePlace_(form == Long ? LongPlan.name : ShortPlan.name)
{
    setCharData(std::move(card));
}

void EquipCharInfoSlot::setCharData(Card card)
{
    if (card_) card_->change.off(this);
    card_ = std::move(card);
    if (card_) card_->change.on(this, &EquipCharInfoSlot::show);
    show();
}

void EquipCharInfoSlot::show()
{
    const Plan& plan = form_ == Long ? LongPlan : ShortPlan;
    // The first drawing, made within the constructor, uses the plan's own place and later ones the
    // short plan's: on the long plate the name goes from (239, 32) to (242, 27).
    const Point namePlace = std::exchange(namePlace_, ShortPlan.name); // where a change leaves it on either plate
    removeChildren();
    add(image(plan.background));
    if (!card_) return;

    const CharInfoData& info = card_->charInfo();
    add(at(GradePlace, untouchable(image("menu_bg_cardinfo_" + info.getGradeName()))));
    add(at(EnchantPlace, make<CharEnachantGrade>(card_->enchant())));
    if (form_ != ShortWithoutLevel) add(make<CharLevelInfo>(card_, plan.level));
    add(at(namePlace, make<Text>(Name, info.charName)));
    add(at(TypePlace, make<CharStatusType>(info.charType)));
    add(at(plan.gradeAble, make<CharGradeAble>(info.grade, info.upgradeAbleLevel)));
}

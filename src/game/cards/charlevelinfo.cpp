/*
 * Shows a level, its gauge and a tip with the experience in numbers. Updates go through
 * setLevel(): a card's level-up signal leads there by way of followCard(), and without a card the
 * constructor calls it with the top level. The tip's text is prepared there too, and shown when
 * complete() runs.
 */
#include "game/cards/charlevelinfo.h"
#include "game/base/formatting.h"
#include "game/guide/phrases.h"
#include "game/player/percentoflevel.h"
#include "game/resources/pictures.h"

namespace {

struct Plan {
    Point caption, level;
    Rect gauge;
    Point fullLevel;
};
constexpr Plan WidePlan{{150, 44}, {181, 27}, {241, 57, 391, 6}, {584, -15}};
constexpr Plan NarrowPlan{{136, 39}, {178, 22}, {240, 51, 246, 8}, {444, -15}};
constexpr double TooltipX = 14;
const TextStyle Caption{.width = 35, .height = 23, .size = 20, .colour = 0xDAC173};
const TextStyle Level{.width = 50, .height = 45, .size = 40, .colour = 0xDAC173, .align = Align::Left};

} // namespace

CharLevelInfo::CharLevelInfo(Card card, Layout layout) : card_(std::move(card))
{
    const Plan& plan = layout == Wide ? WidePlan : NarrowPlan;
    panelType = MenuDescType::MD_LEVEL_PROGRASS;
    add(image("menu_img_level_line"));
    add(at(plan.caption, make<Text>(Caption, phrase(Phrases::Level))));
    level_ = add(at(plan.level, make<Text>(Level)));
    gauge_ = add(percentGauge(plan.gauge));
    createSelectPanel();
    // Made here but not added to the plate until setLevel() meets the top level.
    fullLevel_ = at(plan.fullLevel, image("menu_icon_scramble"));

    if (card_) {
        card_->char_levelup.on(this, &CharLevelInfo::followCard);
        followCard();
    } else {
        setLevel(CharData::MAX_LEVEL, 100);
    }
}

void CharLevelInfo::followCard() { setLevel(card_->level(), percentOfLevel(card_->experience(), card_->totalExp())); }

void CharLevelInfo::setLevel(int level, int percent)
{
    const bool atTop = level >= CharData::MAX_LEVEL;
    level_->text(insertZero(atTop ? CharData::MAX_LEVEL : level));
    gauge_->value(atTop ? 100 : percent);
    // At the top both numbers are the total, so a total of 500 reads 500/500. Without a card the
    // text stays empty.
    if (card_) tooltip_ = concat(atTop ? card_->totalExp() : card_->experience(), "/", card_->totalExp());
    if (atTop) add(fullLevel_);
}

void CharLevelInfo::complete() { describe(tooltip_, {TooltipX, contentBounds().height}, "bottom"); }

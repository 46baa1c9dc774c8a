/*
 * Puts together the small pieces that cards and plates consist of, each complete once its
 * constructor ends. Type numbers index a single table of icons and names, shared by the line under
 * a card and the type display of a plate; a number outside it gets no icon. CharInfoDisplay lays
 * several of the other pieces together and keeps a reference to the evolving part, so that this
 * can be taken out later.
 */
#include "game/cards/chardisplays.h"
#include "game/cards/charslot_function.h"
#include "game/guide/phrases.h"
#include "game/guide/texts.h"
#include "game/resources/pictures.h"

namespace {

constexpr MenuText ByEvolving{177};

struct CharType {
    const char* icon;
    int nameText;
};
constexpr CharType Types[] = {
    {"menu_icon_action", 179}, {"menu_icon_sense", 180}, {"menu_icon_sens2", 4}, {"menu_icon_talk", 5}, {"menu_icon_complex", 6}};
// The cast turns a negative number into a huge one, so a single comparison rejects both ends; with
// five entries, 0 to 4 pass.
bool isType(int type) { return size_t(type) < std::size(Types); }

const TextStyle CardName{.width = 141, .height = 50, .size = 16, .vAlign = VAlign::Top};
const TextStyle TypeName{.width = 182, .height = 18, .size = 16, .align = Align::Left};
const TextStyle Reachable{.width = 110, .height = 40, .size = 15, .colour = 0xAEAEAE};
const TextStyle LevelCaption{.width = 25, .height = 16, .size = 14, .colour = Palette::Amber, .align = Align::Right};
const TextStyle Level{.width = 32, .height = 26, .size = 24, .colour = Palette::Amber, .align = Align::Left};

} // namespace

// An empty resource id gives an image without a texture, and no picture is looked up.
CharSmallImage::CharSmallImage(const CharInfoData& info) : Image(info.resourceCharId.empty() ? nullptr : ::texture(info.resourceCharId)) { }

CharInfoNameType::CharInfoNameType(int type, const std::string& name)
{
    if (isType(type)) add(image(Types[type].icon))->scale(0.9);
    if (!name.empty()) add(at(28, 0, make<Text>(CardName, name)));
}

CharInfoNameType_VS::CharInfoNameType_VS(const std::string& name)
{
    const auto plate = add(image("menu_bg_profile_level"));
    add(make<Text>(TextStyle{.width = plate->width(), .height = plate->height(), .size = 22}, name));
}

CharStatusType::CharStatusType(int type)
{
    if (!isType(type)) return;
    const auto icon = add(image(Types[type].icon));
    // Centres the 18 units of the name's height on the icon: beside an icon 30 high it starts at y
    // 6.
    add(at(icon->width(), (icon->height() - TypeName.height) / 2, make<Text>(TypeName, menuText(Types[type].nameText))));
}

CharEnachantGrade::CharEnachantGrade(int enchant)
{
    if (enchant > 0) add(image(concat("menu_enchant_", enchant)));
}

CharGradeAble::CharGradeAble(int grade, int maxGrade)
{
    touchable = false;
    if (grade == maxGrade) {
        add(at(-18, 0, image("menu_txt_maxgrade_bg")));
        return;
    }
    add(at(-18, 3, image("menu_txt_grade_bg")))->alpha = 0.6;
    add(at(0, 14, image("menu_icon_class_" + gradeLetter(maxGrade))))->scale(0.9);
    add(at(40, 6, make<Text>(Reachable, ByEvolving())));
}

CharInfoDisplay::CharInfoDisplay(const CharData& card)
{
    touchable = false;
    add(at(113, 17, make<Text>(LevelCaption, phrase(Phrases::Level))));
    add(at(139, 9, make<Text>(Level, concat(card.level()))));
    add(at(0, 5, image(CharSlot_Function::getGradeLabelName(card.grade()))));
    add(at(38, 5, make<CharEnachantGrade>(card.enchant())))->scale(0.7);
    gradeAble_ = add(make<CharGradeAble>(card.grade(), card.charInfo().upgradeAbleLevel));
}

CharEmptySlot::CharEmptySlot() : Image(::texture("upgrade_card_slot")) { }

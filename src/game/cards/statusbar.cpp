/*
 * Shows stats as a coloured name and a number, in a large bar with an icon or in a narrow line for
 * a chapter with a bonus beside it. Both go through `show`, which also remembers the stat so that
 * `complete` can attach the right description. The lists make one bar for each stat: one follows a
 * card and refreshes its bars when the card changes, the other is worked out once for an item in a
 * given slot.
 */
#include "game/cards/statusbar.h"
#include "game/base/gameinfo.h"
#include "game/guide/stattexts.h"
#include "game/resources/pictures.h"
#include "game/ui/getcolormatrixfilter.h"
#include <numbers>

namespace {

constexpr Point TooltipPlace{10, 0};

constexpr Point IconPlace{23, 23}, NamePlace{95, -5}, ValuePlace{172, 67};
const TextStyle Name{.width = 154, .height = 70, .size = 26};
constexpr Point GridPlaces[] = {{46, 39}, {46, 173}, {343, 39}, {343, 173}}; // by stat
constexpr double ColumnStep = 72, ColumnScale = 0.6;

constexpr Point ChapterNamePlace{-15, -20}, ChapterValuePlace{73, -3}, BonusBesideValue{24, 1};
constexpr Rect ChapterTouchArea{-15, -20, 165, 60};
const TextStyle ChapterName{.width = 80, .height = 60, .size = 20, .align = Align::Right};

constexpr uint32_t BonusColour = 0xFBED1A;
constexpr Point BonusArrowPlace{2, 22}, BonusPlace{5, 0};
const TextStyle Bonus{.width = 150, .height = 30, .size = 20, .colour = BonusColour, .align = Align::Left, .vAlign = VAlign::Top};

Texture iconOf(int stat)
{
    switch (stat) {
    case StatInfo::ACTION: return texture("stat_icon_1");
    case StatInfo::SENSE: return texture("stat_icon_2");
    case StatInfo::POINTER: return texture("stat_icon_3");
    default: return texture("stat_icon_4");
    }
}

// Korean headings are two syllables, set apart.
std::string asKoreanHeading(const std::string& name)
{
    // Decoded first, since a Korean syllable takes three bytes in UTF-8 and an index into the
    // string would cut it apart.
    const std::u32string syllables = engine::decodeUtf8(name);
    return syllables.size() < 2 ? name : engine::encodeUtf8(std::u32string{syllables[0], U' ', syllables[1]});
}

} // namespace

void StatLine::show(int stat, int value)
{
    stat_ = stat;
    name_->text(StatInfo::getstatName(stat));
    name_->style.colour = StatInfo::getstatNameColor(stat);
    value_->show_num(value);
}

void StatLine::complete() { describe(StatInfo::getstatDesc(stat_), TooltipPlace); }

StatusBar::StatusBar(int stat, int value)
{
    add(image("stat_bg"));
    icon_ = add(at(IconPlace, make<Image>()));
    name_ = add(at(NamePlace, make<Text>(Name)));
    value_ = add(at(ValuePlace, make<NumberingImage>()));
    // Fills the icon, the name and the number, so all three must have been made by now.
    setData(stat, value);
    createSelectPanel();
}

void StatusBar::setData(int stat, int value)
{
    show(stat, value);
    icon_->texture = iconOf(stat);
    // `show` has just written the plain name, so spacing it again at each call starts from the
    // plain name too.
    if (gameInfo().language == "ko") name_->text(asKoreanHeading(name_->text()));
}

StatusBarList::StatusBarList(Card card) : card_(std::move(card))
{
    // The bars are made with 0 first, and without a card they stay that way.
    for (int stat = 0; stat < StatData::COUNT; ++stat) bars_[stat] = add(at(GridPlaces[stat], make<StatusBar>(stat, 0)));
    if (!card_) return;
    card_->change.on(this, &StatusBarList::show);
    show();
}

void StatusBarList::show()
{
    const StatTotals totals = card_->totals();
    for (int stat = 0; stat < StatData::COUNT; ++stat) bars_[stat]->setData(stat, totals[stat]);
}

ItemStatusBarList::ItemStatusBarList(const CharData& card, const ItemInvenData& item, int slot)
{
    for (int stat = 0; stat < StatData::COUNT; ++stat) {
        // The value with this item in the slot, whatever is worn there now: 120 without the slot's
        // item and 30 from this one make 150.
        const int value = card.getStatExcludeIndex(stat, slot) + item.getItemStat(stat);
        add(at(0, stat * ColumnStep, make<StatusBar>(stat, value)))->scale(ColumnScale);
    }
}

StartChapterStatusBar::StartChapterStatusBar(int stat, int value, double bonusPercent)
{
    name_ = add(at(ChapterNamePlace, make<Text>(ChapterName)));
    value_ = add(at(ChapterValuePlace, make<NumberingImage>()));
    add(at(ChapterTouchArea, touchArea(1, 1)));
    setData(stat, value, bonusPercent);
}

void StartChapterStatusBar::setData(int stat, int value, double bonusPercent)
{
    const double share = bonusPercent / 100;
    // The number already includes the bonus: 150 with 50 percent is shown as 225, and the label
    // beside it says 75.
    show(stat, engine::toInt(value * (1 + share)));
    // `show_num` centres the number every time, so this has to follow `show`. Begun at its left
    // edge, the number ends at its place plus its width, which the bonus place below relies on.
    value_->pivotX = 0;
    // Removed before the test, so a bonus that has become 0 leaves no old label behind.
    discard(bonus_);
    // A number 40 wide puts the bonus at x 73 + 40 + 24 = 137.
    const Point bonusPlace{ChapterValuePlace.x + value_->contentBounds().width + BonusBesideValue.x, BonusBesideValue.y};
    if (share != 0) bonus_ = add(at(bonusPlace, make<StatBonusLabel>(engine::toInt(value * share))));
}

StatBonusLabel::StatBonusLabel(int bonus)
{
    const auto arrow = add(at(BonusArrowPlace, image("img_nav_point_1")));
    // Half a turn, so the arrow points the opposite way to its picture.
    arrow->rotation = std::numbers::pi;
    arrow->filter = GetColorMatrixFilter::getcolor(BonusColour, 1);
    add(at(BonusPlace, make<Text>(Bonus, concat(bonus))));
}

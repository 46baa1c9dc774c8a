/*
 * Shows one side of a duel and keeps its total up to date. setData binds the panel to the side's
 * record and must come before anything that calls setFightValue or setBonusStatus, since both read
 * side_. A tap on a place arrives by select_ui_panel in selectPvpChar, which moves the cursor and
 * the details. setBonusStatus writes the weighted values into the record itself, not just on the
 * screen.
 */
#include "game/pvp/teams/pvpcharinfo.h"
#include "game/cards/chardisplays.h"
#include "game/guide/phrases.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"
#include "game/ui/look.h"

namespace {

constexpr Phrase NoStreak{"연승 없음", "No streak", "連勝なし"}, InARow{" 연승", " in a row", " 連勝"};
constexpr Phrase ChooseACard{"카드를 선택 하세요", "Choose a card", "協力者を選んでください"};
constexpr int PlainTypes = 4;
constexpr double Worth[] = {1, 1.2, 0.8}; // by mark
constexpr double CardScale = 0.37;        // three of them stand in one column

} // namespace

TeamPlace::Mark checkCompareCharType(int type, int other)
{
    // The cast turns a negative type into a huge number, so one comparison turns away both
    // negatives and types from 4 up. Such cards get no mark against anyone.
    if (size_t(type) >= PlainTypes || size_t(other) >= PlainTypes) return TeamPlace::None;
    // The remainder closes the ring: 3 against 0 is a Bonus, as (3 + 1) % 4 is 0, and 0 against 3
    // a Penalty. 0 against 2, or against 0, gets None.
    if (other == (type + 1) % PlainTypes) return TeamPlace::Bonus;
    return type == (other + 1) % PlainTypes ? TeamPlace::Penalty : TeamPlace::None;
}

PvpCharInfo::PvpCharInfo(bool withStreak) : cursor_(make<PvpSelectCursor>())
{
    touchable = false;
    add(scale9(Skins::Frame, 536, 368));
    add(at(14, 12, image("img_level_back")));
    add(label({18, 12, 54, 36}, 18, Palette::Text, "Level"));
    level_ = add(label({72, 12, 40, 36}, 24, Palette::Amber, "-"));
    nickName_ = add(label({128, 12, 214, 36}, 24, Palette::Cream, "", Align::Left));
    if (withStreak) {
        streakDot_ = add(at(360, 23, image("common_dot2")));
        streakDot_->visible = false;
        streak_ = add(label({382, 12, 140, 36}, 20, Palette::Text, "", Align::Left));
    }
    add(at(Rect{14, 53, 508, 2}, scale9(Skins::Divider)));

    slots_ = add(at(16, 59, make<TeamRow>(CardScale, Point{0, 101})));
    slots_->select_ui_panel.on(this, &PvpCharInfo::selectPvpChar);
    add(at(156, 70, image("img_totalscore")));
    power_ = add(label({156, 70, 300, 70}, 44, Palette::Amber, "-"));
    name_ = add(label({151, 156, 310, 40}, 22, Palette::Cream, ""));
    details_ = add(at(88, 210, make<PvpCardDetails>()));
    details_->emptyData();
}

void PvpCharInfo::setData(PvpData& side)
{
    side_ = &side;
    touchable = true;
    nickName_->text(side.name);
    level_->text(side.level ? concat(side.level) : "-");
    // Null in a panel made without a streak, and then streakDot_ is null too.
    if (streak_) {
        streakDot_->visible = true;
        streak_->text(side.straightWin ? concat(side.straightWin, phrase(InARow)) : phrase(NoStreak));
    }
    slots_->setCharData(side.team());
    slots_->getPvpCharSlot(index_).selectCharSlot(cursor_);
    showCard(side.getCharData(0)); // whichever place is chosen
    setFightValue();
}

void PvpCharInfo::selectPvpChar(int index)
{
    // The exchange stores the new index and hands back the old one, so a tap on the place already
    // chosen ends here.
    if (std::exchange(index_, index) == index) return;
    slots_->getPvpCharSlot(index).selectCharSlot(cursor_);
    showCard(slots_->getPvpCharSlot(index).charData());
}

void PvpCharInfo::setCharDataToIndex(int index, const Card& card)
{
    // Changes the view alone. The caller puts the card into the side's record first, because
    // setFightValue reads the total from there.
    slots_->getPvpCharSlot(index).charData(card);
    showCard(card);
    setFightValue();
}

void PvpCharInfo::setBonusStatus(const PvpTeam& against)
{
    for (int place = 0; place < PvpTeam::SIZE; ++place) {
        const Card card = side_->getCharData(place), &other = against[place];
        const auto mark = card && other ? checkCompareCharType(card->charInfo().charType, other->charInfo().charType) : TeamPlace::None;
        slots_->getPvpCharSlot(place).setBonus(mark);
        // Reckoned from the card's own total and not from the last value, so repeated calls don't
        // compound. The half rounds to the nearest whole: 1004 with a Bonus is 1204.8 and becomes
        // 1205.
        if (card) side_->pvpFightValue[place] = int(std::floor(card->getPvpTotalStat() * Worth[mark] + 0.5));
    }
    setFightValue();
}

void PvpCharInfo::showCard(const Card& card)
{
    // The icon is made for one type, so the old one goes before another is added. Without a card
    // none takes its place.
    discard(typeIcon_);
    name_->text(card ? card->charInfo().charName : phrase(ChooseACard));
    name_->style.align = card ? Align::Left : Align::Centre;
    if (card) typeIcon_ = add(at(117, 162, make<CharInfoNameType>(card->charInfo().charType, "")));
    details_->setData(card);
}

void PvpCharInfo::setFightValue() { power_->text(side_->getFightPower() ? concat(side_->getFightPower()) : "-"); }

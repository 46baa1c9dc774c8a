/*
 * Runs the strip of cards beneath a team page. addStrip shows the cards at once and asks the
 * server for the teams; until loaded has succeeded, taps are ignored. The slots are made once and
 * kept by charNo, so sorting reorders the same slots and they keep their marks. A tap changes the
 * team through the page's own setCharData, and markTeam then marks the strip from what team()
 * says.
 */
#include "game/pvp/teams/teampage.h"
#include "game/api/userdataserver.h"
#include "game/menu/menuquestions.h"
#include "game/player/playerdatamanager.h"
#include "game/player/sortmanager.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/label.h"

using namespace SortManager;

namespace {

constexpr MenuText ChooseCards{288}, WhoCannotJoin{289};
constexpr ErrorText IsMainCharacter{48}, IsOnRecall{51};

// Those who cannot join come last.
std::vector<Card> listedCards()
{
    std::vector<Card> cards = player().charInventory.clonePvpList();
    const Card main = player().equipCharData, away = player().charInventory.getRecallCharData();
    if (main) cards.push_back(main);
    // The main card may be the one on recall and must not be listed twice, as both entries would
    // lead to the same slot.
    if (away && away != main) cards.push_back(away);
    return cards;
}

} // namespace

void TeamPage::addStrip(const Plan& plan)
{
    const auto [x, y] = plan.promptPlace;
    add(at(x, y + 9, image("common_dot2")));
    add(label({x + 22, y, 470, 32}, 22, Palette::Cream, ChooseCards(), Align::Left));
    add(label({x + 22, y + 32, 470, 26}, 18, Palette::Quiet, WhoCannotJoin(), Align::Left));

    cards_ = listedCards();
    // Every card needs its slot before fillStrip runs, which looks them up with at() and would
    // throw.
    for (const Card& card : cards_) slots_[card->charNo] = make<PvpInvenCharSlot>(card, plan.strip.slotWidth);
    strip_ = add(at(plan.stripPlace, make<VScrollView>(plan.strip)));
    strip_->select_scroll_item.on(this, &TeamPage::onSelectScrollItem);
    fillStrip();

    sorts_ = make<SortLists>(*this, std::vector{S_GRADE, S_LEVEL, S_ACTION, S_POINTER, S_SENSE, S_CONVERSATION}, S_GRADE, T_ASCENDING);
    sorts_->setTopOpne();
    sorts_->picked.on(this, &TeamPage::sortCharList);
    // Added after the strip and before the lists, so that it darkens the one and lies beneath the
    // other.
    add(sorts_->catcher)->alpha = 0.5;
    add(at(plan.managerPlace, onBus(make<BaseButton>(plan.manager.as(ButtonType::MANAGER_BUTTON)))));
    add(at(plan.sortsPlace, sorts_));

    api().loadScrambleMatchingData({this, &TeamPage::loaded});
}

void TeamPage::loaded(bool ok)
{
    // loaded_ stays false, so the cards can be looked at and sorted but not put into a team.
    if (!ok) return;
    loaded_ = true;
    sortCharList();
    completeData();
    markTeam();
}

void TeamPage::sortCharList()
{
    sort(cards_, sorts_->criterion(), sorts_->order());
    fillStrip();
}

void TeamPage::fillStrip()
{
    std::vector<Ref<PvpInvenCharSlot>> cells;
    for (const Card& card : cards_) cells.push_back(slots_.at(card->charNo));
    strip_->setScrollItemList(cells);
}

PvpInvenCharSlot* TeamPage::slotOf(const Card& card) const
{
    // Null for an empty place, and also for a team's card that isn't in the strip.
    const auto found = card ? slots_.find(card->charNo) : slots_.end();
    return found == slots_.end() ? nullptr : found->second.get();
}

void TeamPage::markTeam()
{
    // Cleared first, then set for the members, so a card just taken out loses its mark. Marks of
    // the team that isn't being edited stay.
    for (const auto& [charNo, slot] : slots_) slot->deselectSlot(editing());
    for (const Card& card : team())
        if (PvpInvenCharSlot* slot = slotOf(card)) slot->selectSlot(editing());
}

void TeamPage::onSelectScrollItem(int index)
{
    if (!loaded_) return;
    const auto slot = strip_->cell<PvpInvenCharSlot>(index);
    const Card& card = slot->charData;
    // A card can't serve in both ladder teams: with team 1 being edited, one marked 2 is ignored.
    // The duel's editing() is 0, which skips this test.
    if (editing() && slot->selectPosition() && slot->selectPosition() != editing()) return;
    if (card == player().equipCharData) return notiPopup(IsMainCharacter());
    if (card->bRecall) return notiPopup(IsOnRecall());

    // A card already in the team leaves from its own place, whichever is chosen; any other goes
    // into the chosen place and replaces what is there.
    const int place = team().getCharDataSlotIndex(*card);
    place >= 0 ? setCharData(place, nullptr) : setCharData(chosenPlace(), card);
    markTeam();
}

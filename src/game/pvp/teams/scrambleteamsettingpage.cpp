/*
 * Fills the two ladder teams on one page. The panel holds which team and place are chosen, and the
 * page reads them back through editing and chosenPlace when a card in the strip is tapped.
 * setCharData then writes the card to the player's record and to the panel. When the choice turns
 * to the other team, refreshInvenChar has the strip marked afresh.
 */
#include "game/pvp/teams/scrambleteamsettingpage.h"
#include "game/api/userdataserver.h"
#include "game/menu/menupagecontroller.h"
#include "game/player/scramblemanager.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"

using TeamPosition::ATTACK, TeamPosition::DEFENCE;

namespace {

constexpr MenuText ChooseACard{287}, Power{320}, PartyEffects{325}, Manage{326};
constexpr double Right = 730; // where the column beside the teams begins
constexpr Rect EffectLines[] = {{Right, 222, 222, 30}, {Right + 228, 222, 222, 30}, {Right, 254, 450, 30}};
constexpr auto ScrambleConfigButton = ButtonLook{.skin = {"bt_friend_search", {15, 15, 84, 33}}}.sized(150, 60).labelled(Manage, 22);

ScrambleData& own() { return getScrambleMatchingData().getMyData(); }

} // namespace

ScrambleCharInfo::ScrambleCharInfo() : cursor_(make<PvpSelectCursor>()), position_(ATTACK)
{
    touchable = false;
    for (const int position : {ATTACK, DEFENCE}) {
        // Positions count from 1, as 0 stands for no team, while boxes_ counts from 0: the attack
        // box is boxes_[0] at x 0, the defence box boxes_[1] at x 360.
        const auto box = boxes_[position - 1] = add(at((position - 1) * 360, 0, make<TeamBox>(position, 350, 284, Power)));
        // The position is captured by value, so a row's signal, which carries just the place,
        // still tells which team was tapped.
        box->row->select_ui_panel.on(this, [=, this](int index) { selectPvpChar(position, index); });
    }
    for (const double y : {0, 174}) add(at(Rect{Right, y, 450, 8}, image("common_line_deco")));
    name_ = add(label({Right + 43, 10, 364, 40}, 22, Palette::Cream, ChooseACard()));
    add(at(Rect{Right + 25, 52, 400, 2}, scale9(Skins::Divider)));
    details_ = add(at(Right + 5, 54, make<PvpCardDetails>()));
    details_->emptyData();

    for (const double x : {Right + 100, Right + 336}) add(at(x, 196, image("common_dot2")));
    add(label({Right + 118, 187, 214, 32}, 22, Palette::Brass, PartyEffects()));
    for (size_t i = 0; i < effects_.size(); ++i) effects_[i] = add(label(EffectLines[i], 20, Palette::Amber, "", Align::Left));
}

void ScrambleCharInfo::setData(const PvpTeam& attack, const PvpTeam& defence)
{
    touchable = true;
    boxes_[0]->row->setCharData(attack);
    boxes_[1]->row->setCharData(defence);
    position_ = DEFENCE; // the strip is marked for both teams: after a refused save, the cards' own marks are wrong
    // Marks the defence team. The call below then finds the position changed and emits again, for
    // the attack team, so both have been marked from the loaded data.
    refreshInvenChar.emit();
    selectPvpChar(ATTACK, 0);
}

void ScrambleCharInfo::selectPvpChar(int position, int index)
{
    // Stored before edited() is called, which picks the box by position_.
    const bool turned = std::exchange(position_, position) != position;
    TeamPlace& slot = edited().row->getPvpCharSlot(index_ = index);
    slot.selectCharSlot(cursor_);
    // An empty place leaves the last card's details standing. So after a card is put in and the
    // choice moves on to an empty place, the player still sees the card just added.
    if (slot.charData()) showCard(slot.charData());
    setFightValue();
    // Comes after position_ is set, because the listener asks the page which team is being edited.
    if (turned) refreshInvenChar.emit();
}

void ScrambleCharInfo::setCharDataToIndex(int index, const Card& card)
{
    edited().row->getPvpCharSlot(index).charData(card);
    showCard(card);
    setFightValue();
}

void ScrambleCharInfo::showCard(const Card& card)
{
    name_->text(card ? card->charInfo().charName : ChooseACard());
    details_->setData(card);
}

void ScrambleCharInfo::setFightValue()
{
    for (const auto& box : boxes_) box->showFightValue();
    // Must follow the loop: each box leaves the party bonus set for its own team, so without this
    // the effects read below would be those of the defence team.
    scramble().setPartyValue(edited().row->team());
    const auto& earned = scramble().speSlotList();
    // Lines beyond the earned effects are blanked, so none linger from the other team: with two
    // earned, the third is empty. A fourth effect would not be shown.
    for (size_t i = 0; i < effects_.size(); ++i) effects_[i]->text(i < earned.size() ? "-" + earned[i].Content : "");
}

void ScrambleTeamSettingPage::setUI()
{
    add(at(Rect{30, 92, 1220, 620}, scale9(Skins::Frame)));
    add(at(Rect{50, 400, 1180, 2}, scale9(Skins::Divider)));
    panel_ = add(at(50, 108, make<ScrambleCharInfo>()));
    // Connected before any data arrives, as setData already emits it.
    panel_->refreshInvenChar.on(this, [this] { markTeam(); });
    addStrip({.strip = {.viewWidth = 1179, .viewHeight = 221, .slotWidth = 146, .slotHeight = 221, .colSpace = 16},
              .stripPlace = {50, 478},
              .promptPlace = {54, 410},
              .sortsPlace = {922, 409},
              .managerPlace = {760, 409},
              .manager = ScrambleConfigButton});
}

void ScrambleTeamSettingPage::completeData()
{
    panel_->setData(own().attack, own().defence);
    menu().saveScrambleTeams = {this, [](Callback<bool> done) { api().saveScrambleTeams(done); }};
}

const PvpTeam& ScrambleTeamSettingPage::team() const { return own().team(editing()); }

void ScrambleTeamSettingPage::setCharData(int place, const Card& card)
{
    own().team(editing()).setCharData(place, card);
    panel_->setCharDataToIndex(place, card);
    // Taking a card out leaves the choice where it was.
    if (card) panel_->nextCharSlotSelect();
}

/*
 * Runs the ladder's lobby: it loads the standings, fills the opponents' boxes and the player's
 * panel, and counts down to the next fight. `setUI()` builds everything empty and calls
 * `loadData()`, whose answer goes to `completeData()`. That fills the boxes before `takePlays()`
 * sets the wait, because `showLimitTime()` enables only boxes that have data. While a wait runs,
 * `update()` refreshes the countdown until `refreshDesc01()` ends it. The standings stay in the
 * shared matching data and are read through `own()`.
 */
#include "game/pvp/lobby/scramblerankingpage.h"
#include "game/api/userdataserver.h"
#include "game/base/formatting.h"
#include "game/base/gameinfo.h"
#include "game/menu/extendslotbutton.h"
#include "game/player/shopdata.h"
#include "game/pvp/lobby/lobbypopups.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/label.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr MenuText NextFightIn{267}, BattleLog{313}, Rules{314}, Ranking{315}, Refresh{316}, PlaysLeft{322}, Times{324};

constexpr Rect Frame{30, 96, 1220, 610};
constexpr Point PanelPlace{50, 112}, SideButtonPlace{1058, 112}, PlusPlace{372, 343}, RefreshPlace{1058, 339}, RowPlace{50, 402};
// The side buttons stand at 112, 181.5 and 251, and the last ends at 312, above the divider at
// 326. The boxes stand at 50, 448 and 846.
constexpr double SideButtonStep = 69.5, RowStep = 398;

constexpr auto SideButton = FlatStyleButton.sized(172, 61).marked(NewMark::bShopButton);
constexpr std::pair<ButtonLook, const char*> SideButtons[] = {
    {SideButton.as(ButtonType::SCRAMBLE_HELP_BUTTON).labelled(BattleLog, 20), PopupType::SCRAMBLE_HISTORY_POPUP},
    {SideButton.as(ButtonType::SCRAMBLE_HELP_BUTTON).labelled(Rules, 20), PopupType::SCRAMBLE_HELP_POPUP},
    {SideButton.as(ButtonType::SCRAMBLE_RANKING_BUTTON).labelled(Ranking, 20), PopupType::SCRAMBLE_RANKING_POPUP},
};
constexpr auto ScrambleRefreshButton = ButtonLook{ButtonType::SCRAMBLE_REFRESH_BUTTON, {"refresh_nomal"}}.labelled(Refresh, 20);

ScrambleData& own() { return getScrambleMatchingData().getMyData(); }

} // namespace

void ScrambleRankingPage::setUI()
{
    add(at(Frame, scale9(Skins::Frame)));
    add(at(Rect{50, 326, 1180, 2}, scale9(Skins::Divider)));
    add(label({54, 345, 190, 40}, 22, Palette::Text, PlaysLeft(), Align::Left));
    playsLeft_ = add(label({244, 345, 116, 40}, 28, Palette::Amber, "", Align::Right));
    add(at(PlusPlace, sized(44, 44, make<BaseButton>(ExtendSlotButton))))->button_click.on(this, &ScrambleRankingPage::offerReset);
    // The boxes are numbered from 1, not 0, in what they report when pressed.
    for (int i = 0; i < int(rows_.size()); ++i) rows_[i] = add(at(RowPlace.x + i * RowStep, RowPlace.y, make<ScrambleCharSlotList>(i + 1)));

    refresh_ = add(at(RefreshPlace, onBus(make<BaseButton>(ScrambleRefreshButton))));
    refresh_->button_click.on(this, &ScrambleRankingPage::loadData);
    for (double y = SideButtonPlace.y; const auto& [look, popup] : SideButtons) {
        add(at(SideButtonPlace.x, y, make<BaseButton>(look)))->button_click.on(this, [popup] { popups().getPopup(popup); });
        y += SideButtonStep;
    }
    panel_ = add(at(PanelPlace, make<ScrambleMyInfoPanel>()));
    countdown_ = add(label({700, 345, 526, 40}, 26, Palette::Lamp, "", Align::Right));
    // Needs the boxes, the refresh button and the countdown, so it comes after them. No box has
    // data yet, so their fight buttons are off until the load is done.
    showLimitTime(false);
    loadData();
}

void ScrambleRankingPage::loadData() { api().loadScrambleMatchingData({this, &ScrambleRankingPage::completeData}); }

void ScrambleRankingPage::completeData(bool loaded)
{
    if (!loaded) return;
    const auto& opponents = getScrambleMatchingData().opponents;
    // Only opponents ahead of the player are shown: at rank 5, one at 3 fills its box, while for
    // one at 7 the box keeps what it had.
    for (size_t i = 0; i < rows_.size(); ++i)
        if (opponents[i].rank < own().rank) rows_[i]->setData(opponents[i]);
    panel_->setData(own());
    takePlays();
    // The first on the ladder has nobody to challenge. This has to follow `takePlays()`, which may
    // switch fight buttons on.
    if (own().rank != 1) return;
    refresh_->disable();
    for (const auto& row : rows_) row->fightButton->disable();
}

void ScrambleRankingPage::takePlays()
{
    playsLeft_->text(concat(own().leftPlayCount, Times()));
    // The wait is given in seconds and the clock in milliseconds: 90 puts `readyAt_` 90000 ahead.
    readyAt_ = gameInfo().getGameServerTime() + 1000. * own().retryGameTime;
    showLimitTime(own().retryGameTime > 0);
    refreshDesc01();
}

void ScrambleRankingPage::update(double milliseconds)
{
    PvpPage::update(milliseconds);
    refreshDesc01();
}

void ScrambleRankingPage::refreshDesc01()
{
    if (!cooling_) return;
    // Rounded up, so that the count reaches 0 only when the time is over: 61200 milliseconds left
    // give 62, shown as minute 1 and second 2, and the last 200 still show as 1.
    const int seconds = int(std::ceil((readyAt_ - gameInfo().getGameServerTime()) / 1000));
    if (seconds <= 0) return showLimitTime(false);
    countdown_->text(NextFightIn(insertZero(seconds / 60), insertZero(seconds % 60)));
}

void ScrambleRankingPage::showLimitTime(bool cooling)
{
    countdown_->visible = cooling_ = cooling;
    // The countdown and the refresh button share the right end of the line, so only one of them is
    // visible at a time.
    refresh_->visible = !cooling;
    for (const auto& row : rows_) !cooling && row->hasData() ? row->fightButton->able() : row->fightButton->disable();
}

// Whether the player can pay, and needs to, is for the server to say.
void ScrambleRankingPage::offerReset()
{
    const auto popup = popups().getPopup<ScrambleFightCountPopup>();
    popup->setData(own().leftPlayCount, ScrambleData::PLAYS, PriceType::CUBIC, ScrambleData::RESET_PRICE);
    // The handler belongs to the popup itself, so it keeps a plain pointer to it and not a counted
    // reference.
    popup->button_click.on(this, [this, dialog = popup.get()] {
        dialog->close();
        api().resetScrambleFightCount({this, [this](bool done) {
                                           if (done) takePlays();
                                       }});
    });
}

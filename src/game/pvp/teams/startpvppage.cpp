/*
 * Prepares a duel, with the player's panel on the left and the opponent's on the right once it has
 * been revealed. When the teams are loaded, completeData asks for the match, and its reply fills
 * the own panel and calls showEnemy. That shows either the preview button or the opponent, by
 * bViewMatching. From then on a change in the line-up runs compare, which marks and values both
 * sides again.
 */
#include "game/pvp/teams/startpvppage.h"
#include "game/api/userdataserver.h"
#include "game/base/formatting.h"
#include "game/base/gameinfo.h"
#include "game/cards/pointingmotions.h"
#include "game/guide/phrases.h"
#include "game/menu/menuquestions.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/minigamedata.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/label.h"

using BonusGameInfo::BG_FIGHT_KING;
using namespace ButtonType;

namespace {

constexpr ButtonText Manage{70}, ChangeEnemy{119};
constexpr Phrase Start{"대전 시작", "Begin Duel", "決闘開始"}, Preview{"대전 상대 미리보기", "See the Opponent", "決闘の相手を見る"};

// A button that shows what it costs.
struct Priced {
    ButtonLook look;
    const char* icon;
    Rect iconPlace, price, words;
};
constexpr Priced ZovuvEradStartButton{
    ButtonTypeB.as(FIGHT_KING_START_BUTTON).sized(222, 64), "menu_icon_ticket", {16, 19, 26, 26}, {46, 0, 34, 64}, {76, 0, 134, 64}};
constexpr Priced PvpPreviewButton{
    ButtonTypeB.as(PVP_PREVIEW_BUTTON).sized(227, 84), "menu_icon_coin", {72, 46, 24, 24}, {102, 44, 100, 28}, {12, 10, 203, 32}};
constexpr Priced PvpChangeEnemyButton{
    ButtonTypeB.as(PVP_CHANGE_BUTTON).sized(178, 46), "menu_icon_coin", {10, 11, 24, 24}, {38, 0, 56, 46}, {94, 0, 76, 46}};

Ref<BaseButton> button(const Priced& plan, double price, const std::string& words)
{
    const auto made = make<BaseButton>(plan.look);
    made->add(at(plan.iconPlace, image(plan.icon)));
    made->add(label(plan.price, 20, Palette::White, insertComma(price), Align::Left));
    made->add(label(plan.words, 20, Palette::White, words));
    return made;
}

PvpMatchingData& duel() { return player().pvpMatchingData; }
Ref<const MiniGameData> rules() { return MiniGameInfoManager::getInstance().getMiniGameData(BG_FIGHT_KING); }

// Checks the gold and opens the shortage popup, but takes nothing itself. Seeing an opponent and
// changing it both cost previewPrice, and having exactly that much is enough.
bool canPay()
{
    if (player().userData.gold() >= rules()->previewPrice) return true;
    goldShortagePopup();
    return false;
}

} // namespace

void StartPvpPage::setUI()
{
    add(at(0, 458, make<Quad>(GameInfo::GAME_WIDTH, 262, Palette::Ink, 0.7)));
    own_ = add(at(30, 88, make<PvpCharInfo>(true)));
    enemy_ = add(at(714, 88, make<PvpCharInfo>(false)));
    add(at(Rect{574, 140, 132, 127}, image("vs")));
    add(at(574, 290, image("img_relation")));
    add(at(Rect{50, 532, 1180, 2}, scale9(Skins::Divider)));

    const auto start = add(at(1028, 462, onBus(button(ZovuvEradStartButton, rules()->ticket, phrase(Start)))));
    start->add(untouchable(make<MenuStartButtonMotion>(222, 64)));
    previewButton_ = add(at(906, 270, button(PvpPreviewButton, rules()->previewPrice, phrase(Preview))));
    previewButton_->button_click.on(this, &StartPvpPage::preview);
    changeButton_ = add(at(1060, 94, button(PvpChangeEnemyButton, rules()->previewPrice, ChangeEnemy())));
    changeButton_->button_click.on(this, [this] {
        if (canPay()) loadEnemy(true);
    });
    // Neither shows until showEnemy knows which one applies. setCharData also takes a visible
    // change button to mean that an opponent is on show.
    previewButton_->visible = changeButton_->visible = false;

    addStrip({.strip = {.viewWidth = 1280,
                        .viewHeight = 200,
                        .slotWidth = 89,
                        .slotHeight = 180,
                        .colSpace = 28,
                        .startPositionX = 33,
                        .startPositionY = 12},
              .stripPlace = {0, 540},
              .promptPlace = {36, 466},
              .sortsPlace = {556, 464},
              .managerPlace = {876, 471},
              .manager = ButtonTypeB.sized(140, 46).labelled(Manage, 20).marked(NewMark::bManageButton)});
}

void StartPvpPage::completeData()
{
    PvpData& side = duel().getPvpData01();
    // An earlier compare has left the weighted values in the record: a card of 1000 that met a
    // Bonus still stands at 1200.
    for (int place = 0; place < PvpTeam::SIZE; ++place) side.setCharData(place, side.getCharData(place)); // worth no more than itself again
    duel().setMyData();
    // side refers to the player's record and not to a local object, so the captured reference
    // outlives this call.
    const auto loaded = [&side, this] {
        // Has to come before showEnemy, which may run compare, and that needs the own panel bound
        // to its side.
        own_->setData(side); // with the streak, which comes with the opponent
        showEnemy();
    };
    api().reloadMatchingData(BG_FIGHT_KING, false, {this, loaded});
}

const PvpTeam& StartPvpPage::team() const { return duel().getPvpData01().team(); }

void StartPvpPage::setCharData(int place, const Card& card)
{
    // The record goes first, because the panel's total and compare both read from it.
    duel().getPvpData01().setCharData(place, card);
    own_->setCharDataToIndex(place, card);
    if (card) own_->nextCharSlotSelect();
    // The new card has no mark yet and may face another type than the old one did. Without an
    // opponent on show there is nothing to compare, and enemy_ may have no side.
    if (changeButton_->visible) compare();
}

void StartPvpPage::preview()
{
    if (!canPay()) return;
    // Hidden while the request runs, so a second tap can't send another.
    previewButton_->visible = false;
    // Refused, the button comes back.
    api().previewEnemyData(BG_FIGHT_KING, {this, [this](const Reply& reply) { reply.ok() ? loadEnemy(false) : showEnemy(); }});
}

void StartPvpPage::loadEnemy(bool another) { api().reloadMatchingData(BG_FIGHT_KING, another, {this, &StartPvpPage::showEnemy}); }

// Shows one of the two buttons, never both. While the opponent is unseen it stops there, leaving
// the right panel as it is.
void StartPvpPage::showEnemy()
{
    changeButton_->visible = duel().bViewMatching;
    previewButton_->visible = !duel().bViewMatching;
    if (!duel().bViewMatching) return;
    // Binds the panel to the opponent's record, which compare needs.
    enemy_->setData(duel().getPvpData02());
    compare();
}

// Runs both ways, since a match seldom favours both sides: type 0 facing type 1 gets a Bonus and
// counts 1.2 times, while the other gets a Penalty and counts 0.8. Both panels must have had
// setData.
void StartPvpPage::compare()
{
    own_->setBonusStatus(duel().getPvpData02().team());
    enemy_->setBonusStatus(team());
}

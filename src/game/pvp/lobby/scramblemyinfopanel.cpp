/*
 * Shows the player's rank, the button for the reward and both teams. The constructor decides
 * whether the reward may be asked for; after that, `setData()` and `rewarded()` can only switch
 * the button off, never on again. A press on either team sends the click for the team page.
 */
#include "game/pvp/lobby/scramblemyinfopanel.h"
#include "game/api/userdataserver.h"
#include "game/base/gameinfo.h"
#include "game/base/localmemory.h"
#include "game/menu/menuquestions.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/label.h"

namespace {

constexpr MenuText MyRank{312}, Power{320}, Defence{321}, RankReward{323};
constexpr PopupText RewardSent{79}, AlreadyTaken{80};
constexpr int AlreadyTakenCode = -4;
constexpr auto ScrambleRewardButton = FlatStyleButton.as(ButtonType::CHAPTER_REWARD_BUTTON).sized(172, 61).labelled(RankReward, 20);

// Once for each ranking period, and not on the day of joining.
bool rewardIsOpen()
{
    // A saved time equal to the current reset time closes the reward for this period; with no
    // saved time, only the day of the first login can close it.
    const Json& taken = LocalRecord(LocalMemory::KEY_RANK_RESET).load();
    if (json::has(taken, "time") && json::number(taken, "time") == gameInfo().rankResetMiniGame1) return false;
    return !gameInfo().isToday(player().userData.firstLoginDate());
}

} // namespace

ScrambleMyInfoPanel::ScrambleMyInfoPanel()
{
    add(scale9("img_pvp_bg_team3", {20, 20, 60, 60}, 208, 200));
    add(label({10, 12, 188, 34}, 22, Palette::Brass, MyRank()));
    rank_ = add(label({10, 46, 188, 72}, 60, Palette::Amber, "0"));
    reward_ = add(at(18, 124, make<BaseButton>(ScrambleRewardButton)));
    reward_->button_click.on(this, [this] { api().getScrambleReward({this, &ScrambleMyInfoPanel::rewarded}); });
    if (!rewardIsOpen()) reward_->btnDisable();

    attack_ = add(at(222, 0, make<TeamBox>(TeamPosition::ATTACK, 379, 200, Power)));
    defence_ = add(at(615, 0, make<TeamBox>(TeamPosition::DEFENCE, 379, 200, Defence)));
    for (const auto& box : {attack_, defence_})
        box->row->select_ui_panel.on(this, [] { sendClick({.buttonType = ButtonType::SCRAMBLE_READY_BUTTON}); });
}

void ScrambleMyInfoPanel::setData(const ScrambleData& own)
{
    rank_->text(concat(own.rank));
    // Rank 0 has no reward to ask for.
    if (own.rank == 0) reward_->btnDisable();
    attack_->row->setCharData(own.attack);
    defence_->row->setCharData(own.defence);
    // The values are worked out from the cards in the rows, so these calls must follow
    // `setCharData()`.
    attack_->showFightValue();
    defence_->showFightValue();
}

void ScrambleMyInfoPanel::rewarded(const Reply& reply)
{
    // A refusal leaves the button as it was; only a granted reward switches it off.
    if (!reply.ok()) return notiRefusal(reply, {{AlreadyTakenCode, AlreadyTaken()}});
    notiPopup(RewardSent(rank_->text()));
    reward_->btnDisable();
}

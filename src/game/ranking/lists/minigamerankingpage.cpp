/*
 * Builds the ranking page from back to front: shade and frames, the list, then the player's
 * standing and the two reward buttons. The standing is refreshed through showStanding, both once
 * at the start and on each change that the ranking manager signals. It takes the record from the
 * total list and the open tab from the list on the left. A claim goes from the button to the
 * server and comes back in rewardAnswered.
 */
#include "game/ranking/lists/minigamerankingpage.h"
#include "game/api/userdataserver.h"
#include "game/menu/menuquestions.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/rankingdatamanager.h"
#include "game/ranking/lists/rankingremaintime.h"
#include "game/ranking/lists/rankingrewardinfopopup.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/globalmethod.h"
#include "game/ui/label.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr MenuText MyRecord{109}, Claim{110}, NoReward{111}, RewardSent{112};
constexpr ButtonText GetReady{123};

constexpr Rect Shade{0, 0, 1280, 720}, Divider{661, 119, 2, 600}, Panel{666, 175, 612, 544}, Band{666, 543, 614, 47};
constexpr Rect Heading{730, 124, 140, 40};
constexpr Point IconPlace{685, 137}, CountdownPlace{686, 618}, ReadyPlace{943, 608}, ViewPlace{960, 119}, RewardPlace{1116, 119};

TotalRankingDataList* totalRanking() { return rankings().getTotalRankList(player().bonusType); }

} // namespace

void MiniGameRankingPage::init()
{
    add(at(Shade, untouchable(image("bg_black"))))->alpha = 0.6; // the rows stand on the game's picture
    add(at(Divider, image("common_list_divider_v")));
    add(at(Panel, scale9({"common_list_bg", GlobalMethod::getScale9_list_bg()})));
    add(at(Band, image("menu_linegradient")));
    add(at(IconPlace, image("menu_icon_myranking")));
    list_ = add(make<MiniGameRankingList>());
    add(at(CountdownPlace, make<RankingRemainTime>()));
    add(at(ReadyPlace, buttons().getButton<GameReadyButton>()))->setText(GetReady());

    // The kind of standing is fixed here for the life of the page. The duel has wins and losses to
    // show, other games do not.
    if (player().bonusType == BonusGameInfo::BG_FIGHT_KING)
        standing_ = add(make<CombatRankingInfo>());
    else
        standing_ = add(make<MiniGameRankingInfo>());
    // A ranking that is already held shows at once, and later ones come through the change signal.
    // showStanding uses both list_ and standing_, so both have to be set before this.
    showStanding();
    rankings().change.on(this, &MiniGameRankingPage::showStanding);
    add(label(Heading, 28, 0x98D7E2, MyRecord(), Align::Left));

    add(at(ViewPlace, make<RankingDescButton>()))->button_click.on(this, [] { popups().getPopup<RankingRewardInfoPopup>(); });
    rewardButton_ = add(at(RewardPlace, make<RankingDescButton>()));
    rewardButton_->setText(Claim());
    rewardButton_->button_click.on(this, &MiniGameRankingPage::claimReward);
    if (!totalRanking()) rewardButton_->disable();
}

// From this game's own list: until that has come, the manager still holds the standing in the game that was looked at before.
void MiniGameRankingPage::showStanding()
{
    // The record is from the total list on either tab. The index lets the standing put the rank
    // and percent among friends in place of the record's.
    if (totalRanking()) standing_->updateData(totalRanking()->getMyRank(), list_->getCurrentIndex());
}

void MiniGameRankingPage::claimReward() { api().miniGameRankReward(player().bonusType, {this, &MiniGameRankingPage::rewardAnswered}); }

void MiniGameRankingPage::rewardAnswered(const Reply& reply)
{
    // Comes before the reply is looked at, so a refusal closes the button just as a success does.
    rewardButton_->disable();
    if (!reply.ok()) return notiRefusal(reply, {{AnyOther, NoReward()}});
    // An accepted reply with an empty list says that there is no reward, but the game is still
    // marked below as dealt with and saved.
    notiPopup(json::list(reply.response, "RankReward").empty() ? NoReward() : RewardSent());
    RankRewardDataManager::getInstance().setRankRewardItem(player().bonusType, true);
    api().saveRankReward();
}

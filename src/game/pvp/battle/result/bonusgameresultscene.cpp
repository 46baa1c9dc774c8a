/*
 * Puts the result page that fits the player's bonusType over the menu background, or a single
 * button back to the main scene for other types.
 */
#include "game/pvp/battle/result/bonusgameresultscene.h"
#include "game/player/playerdatamanager.h"
#include "game/pvp/battle/backdrop.h"
#include "game/pvp/battle/result/rewardpage_scramble.h"
#include "game/pvp/battle/result/rewardpage_zovuverad.h"
#include "game/resources/resourcemanager.h"
#include "game/ui/resultbuttons.h"

namespace {

constexpr Point WayHome{472, 578};

} // namespace

void BonusGameResultScene::start(const SceneChangeParams& params)
{
    add(backdrop(resources().getBackground(ResourceManager::BG_MENU)));
    const Json& response = json::field(params.param, "response");
    // The duel's page is made only when the reward pictures have loaded, so its callback keeps a
    // copy of the response, as params may be gone by then.
    if (player().bonusType == BonusGameInfo::BG_SCRAMBLE)
        add(make<RewardPage_Scramble>(response));
    else if (player().bonusType == BonusGameInfo::BG_FIGHT_KING)
        // A chapter's result takes the pictures of rewards away with it.
        resources().loadRewardResource({this, [this, response] { add(make<RewardPage_ZovuvErad>(response)); }});
    else
        add(at(WayHome, make<Btn_rewardOk>()))->button_click.on(this, [this] { changeScene(SceneInfo::SCENE_MAIN); });
}

/*
 * Registers the battle and its result under their scene ids, and the reward dialog by its type
 * alone.
 */
#include "game/pvp/battle/registration.h"
#include "game/pvp/battle/bonusgamescene.h"
#include "game/pvp/battle/result/bonusgameresultscene.h"
#include "game/pvp/battle/result/scramblewinrewardpopup.h"
#include "game/ui/popupmanager.h"

void registerBattle()
{
    scenes().add<BonusGameScene>(SceneInfo::SCENE_BONUSGAME);
    scenes().add<BonusGameResultScene>(SceneInfo::SCENE_BONUSGAME_RESULT);
    popups().add<ScrambleWinRewardPopup>();
}

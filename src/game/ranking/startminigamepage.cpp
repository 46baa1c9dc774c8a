/*
 * Chooses the page's content by the player's bonus type: two types get a team page, which is added
 * first and then initialised, and other types get the score layout.
 */
#include "game/ranking/startminigamepage.h"
#include "game/player/playerdatamanager.h"
#include "game/pvp/teams/scrambleteamsettingpage.h"
#include "game/pvp/teams/startpvppage.h"
#include "game/ranking/start/scoregamelayout.h"

void StartMiniGamePage::init()
{
    if (player().bonusType == BonusGameInfo::BG_FIGHT_KING) return add(make<StartPvpPage>())->init();
    if (player().bonusType == BonusGameInfo::BG_SCRAMBLE) return add(make<ScrambleTeamSettingPage>())->init();
    add(make<ScoreGameLayout>(player().bonusType));
}

/*
 * Enters a finished battle in the player's record, plays the fanfare, and gives the result pages
 * the leader's words and the way out.
 */
#include "game/pvp/battle/result/battleresultpage.h"
#include "game/base/scenes.h"
#include "game/progress/minigamedata.h"
#include "game/resources/gamesound.h"

namespace {

constexpr auto Fanfare = "Sound_78";

} // namespace

// previousStreak_ is read in the initialiser list, before the body replaces the streak with the
// response's totalWin. Wins and losses are counted up here instead.
BattleResultPage::BattleResultPage(PvpProfile& own, bool won, const Json& endResponse) : won_(won), previousStreak_(own.straightWin)
{
    own.straightWin = json::integer(json::field(json::field(endResponse, "RankInfo"), "myRank"), "totalWin");
    ++(won ? own.win : own.lose);
    effectSound(Fanfare);
}

std::string BattleResultPage::wordsOf(const PvpTeam& team) const
{
    const Card lead = team.getMainCharData();
    // No leader, no data or no words all end in an empty string.
    const auto words =
        lead && lead->getCharInfoData() ? ZovuvEradMentManager::getInstance().getMentByCharId(lead->charInfo().charId) : nullptr;
    return !words ? "" : won_ ? words->winMent : words->loseMent;
}

void BattleResultPage::leaveFor(int menuPage)
{
    remove();
    changeScreen({.id = SceneInfo::SCENE_MAIN, .menuPage = menuPage});
}

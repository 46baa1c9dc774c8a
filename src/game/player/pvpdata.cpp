/*
 * Fills the profiles and line-ups of a duel, from the server's rows or the player's own data, and
 * keeps each place's fight value in step with its card.
 */
#include "game/player/pvpdata.h"
#include "game/player/playerdatamanager.h"

void PvpProfile::readUser(const Json& row)
{
    id = json::text(row, "userid");
    name = json::text(row, "nickName");
    level = json::integer(row, "userLevel");
    win = json::integer(row, "win");
    lose = json::integer(row, "lost");
    straightWin = json::integer(row, "totalWin");
    totalScore = json::integer(row, "totalScore");
}

void PvpProfile::takeOwnName()
{
    name = player().userData.nickName;
    level = player().userData.level();
}

void PvpData::setCharData(int place, Card card)
{
    // The cast makes -1 a huge number, so one comparison turns away both ends. The value is worked
    // out before `card` is moved from.
    if (size_t(place) >= team_.size()) return;
    pvpFightValue[place] = card ? card->getPvpTotalStat() : 0;
    team_[place] = std::move(card);
}

void PvpData::setPvpEnemyData(const Json& userRow, const Json::array_t& cardRows, const Json::array_t& itemRows)
{
    readUser(userRow);
    const PvpTeam sent = readTeam(TeamRows::Duel, cardRows, itemRows);
    // All places are written, the empty ones too, so no card or fight value of an earlier enemy
    // remains.
    for (int place = 0; place < PvpTeam::SIZE; ++place) setCharData(place, sent[place]);
}

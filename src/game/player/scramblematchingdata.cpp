#include "game/player/scramblematchingdata.h"
#include "game/player/playerdatamanager.h"

namespace {

// So the lobby and the team page hold the same cards, and no team is lost between them.
PvpTeam withOwnedCards(PvpTeam team)
{
    for (Card& card : team)
        if (const Card owned = card ? player().charInventory.getCharDataSearchCharNo(card->charNo) : nullptr) card = owned;
    return team;
}

} // namespace

void ScrambleData::setPvpData(const Json& userRow, const Json::array_t& cardRows, const Json::array_t& itemRows)
{
    readUser(userRow);
    rank = json::integer(userRow, "rank");
    defence = readTeam(TeamRows::OpponentDefence, cardRows, itemRows);
}

void ScrambleData::setPvpAtData(const Json::array_t& cardRows) { attack = withOwnedCards(readTeam(TeamRows::Attack, cardRows)); }

void ScrambleData::setPvpDfData(const Json::array_t& cardRows) { defence = withOwnedCards(readTeam(TeamRows::Defence, cardRows)); }

#include "game/pvp/battle/battleside.h"
#include "game/player/playerdatamanager.h"
#include "game/player/scramblemanager.h"

namespace {

// An opponent is shown with the level of their lead card, not their own.
BattleSide opponent(const std::string& name, const PvpTeam& team)
{
    const Card lead = team.getMainCharData();
    return {name, lead ? std::optional(lead->level()) : std::nullopt, team};
}

// On the ladder the player's cards fight without what they wear.
PvpTeam withoutItems(PvpTeam team)
{
    for (Card& card : team)
        if (card) card = remoteCard(card->charInfoDataId, card->level(), card->enchant());
    return team;
}

} // namespace

BattleSides BattleSides::of(int bonusGameType)
{
    BattleSides sides{.our = {player().userData.nickName, player().userData.level()}};
    if (bonusGameType == BonusGameInfo::BG_FIGHT_KING) {
        PvpMatchingData& duel = player().pvpMatchingData;
        sides.our.team = duel.getPvpData01().team();
        sides.opt = opponent(duel.getPvpData02().name, duel.getPvpData02().team());
        return sides;
    }
    sides.our.team = withoutItems(getScrambleMatchingData().getMyData().attack);
    if (const ScrambleData* chosen = scramble().chosenOpponent())
        sides.opt = opponent(chosen->name, chosen->defence);
    else
        logDebug("BattleSides", "_targetScrambleData null");
    return sides;
}

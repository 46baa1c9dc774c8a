/*
 * Works out how strong cards and teams are in battle. The bonus comes from a whole team and is
 * shared, so setPartyValue has to run before getFightValue is asked about single cards;
 * teamFightValue does both in that order.
 */
#include "game/player/scramblemanager.h"

namespace {

constexpr int StandInCharacter = 1;

} // namespace

const ScrambleData* ScrambleManager::chosenOpponent() const
{
    const auto& opponents = getScrambleMatchingData().opponents;
    // The index counts from 1, so 2 picks opponents[1], and the 0 it starts with gives null.
    return rankListIdx >= 1 && rankListIdx <= std::ssize(opponents) ? &opponents[rankListIdx - 1] : nullptr;
}

const CharInfoData& ScrambleManager::characterOf(const CharData& card)
{
    return card.getCharInfoData() ? card.charInfo() : CharInfoDataManager::getInstance()[StandInCharacter];
}

StatData ScrambleManager::getCharLevelStat(const CharData& card)
{
    // Levels count from 1 but the lookup from 0: level 5 asks for 4, and level 0 asks for 0 just
    // as level 1 does.
    const CharLevelData& level = CharLevelDataManager::getInstance().getCharLevelData(std::max(card.level(), 1) - 1);
    return characterOf(card).statsAt(level, card.enchant());
}

void ScrambleManager::setPartyValue(const PvpTeam& team)
{
    std::vector<PartyMember> members;
    for (const Card& card : team)
        if (card) members.push_back({card->grade(), characterOf(*card).charType, card->charInfoDataId});
    bonus = partyBonus(members, ScramblePartyWorker::getAll());
}

int ScrambleManager::getFightValue(int position, const Card& card) const
{
    if (!card) return 0;
    const StatData& own = card->statData;
    return fightValue(position, {own.action(), own.pointer(), own.sense(), own.conversation()}, characterOf(*card), bonus);
}

int ScrambleManager::teamFightValue(int position, const PvpTeam& team)
{
    setPartyValue(team);
    double sum = 0;
    for (const Card& card : team) sum += getFightValue(position, card);
    return engine::toInt(sum);
}

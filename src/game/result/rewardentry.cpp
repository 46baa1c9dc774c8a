/*
 * Turns the server's reply at a chapter's end into reward entries, for the boxes and for the
 * result page. The two picks are read from the reply, so both places agree on them; the third box
 * gets a decoy drawn at random here, which receivedRewards never lists.
 */
#include "game/result/rewardentry.h"
#include "engine/core/random.h"
#include "game/guide/chapterinfo.h"
#include "game/player/charinfodata.h"
#include "game/player/itemdata.h"

using engine::toInt;

namespace {

constexpr double ItemChance = 0.3, CharChance = 0.3; // of the reward that is only shown
constexpr int GoldSpread = 100;

int goldOf(const Json& response) { return json::integer(json::field(response, "gameInfo"), "userGold"); }

std::vector<std::string> drawOf(const Json& response, const char* key)
{
    return engine::split(json::text(json::field(response, "gameInfo"), key), ":");
}

// Prefers the full item or character record, and falls back on the short "gacha" text split at
// colons. Unless that has exactly three parts, the entry stays without a type.
RewardEntry firstPick(const Json& response)
{
    if (const Json& item = json::field(response, "userItemInfo"); json::has(item, "itemCode"))
        return {"item", json::integer(item, "itemCode")};
    if (const Json& card = json::field(response, "userCharInfo"); json::has(card, "charCode"))
        return {"char", json::integer(card, "charCode"), json::integer(card, "Grade"), json::integer(card, "Upgradeable")};
    const auto draw = drawOf(response, "gacha");
    return draw.size() == 3 ? RewardEntry{draw[0], toInt(draw[1])} : RewardEntry{};
}

RewardEntry secondPick(const Json& response)
{
    const auto draw = drawOf(response, "secGacha");
    return {draw[0], draw.size() > 1 ? toInt(draw[1]) : 0};
}

// One of those before the first -1; or -1.
int anyOf(const std::vector<std::string>& ids)
{
    // For 12, 15, -1, 20 it draws from 12 and 15. A list that is empty or begins with -1 gives -1,
    // and a list without -1 is used whole.
    const auto end = std::ranges::find_if(ids, [](const std::string& id) { return toInt(id) == -1; });
    return end == ids.begin() ? -1 : toInt(ids[engine::randomBelow(int(end - ids.begin()))]);
}

RewardEntry decoy(const ChapterInfoModel& chapter, int gold)
{
    const double draw = engine::randomUnit();
    // Below 0.3 an item is preferred, from 0.3 to 0.6 a character, and each stands in if the other
    // is not found. Above that, or with neither, it is gold.
    if (draw < ItemChance + CharChance) {
        const auto item = ItemDataManager::getInstance().getItemInfoData(anyOf(chapter.itemRewardList));
        const auto character = CharInfoDataManager::getInstance().getCharInfoData(anyOf(chapter.charRewardList));
        if (item && (draw < ItemChance || !character)) return {"item", item->itemId};
        if (character) return {"char", character->charInfoId, 1, character->upgradeAbleLevel};
    }
    // Close to the real amount: for 500 gold the decoy lies between 400 and 599.
    return {"gold", toInt(double(gold) - GoldSpread + engine::randomBelow(2 * GoldSpread))};
}

} // namespace

BoxRewards boxRewards(const Json& response, const ChapterInfoModel& chapter)
{
    return {firstPick(response), secondPick(response), decoy(chapter, goldOf(response))};
}

std::vector<RewardEntry> receivedRewards(const Json& response, int picks)
{
    std::vector<RewardEntry> rewards{{"gold", goldOf(response)}, firstPick(response)};
    if (picks > 1) rewards.push_back(secondPick(response));
    return rewards;
}

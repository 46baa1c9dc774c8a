/*
 * Reads the server's answer to a roll into a RollOutcome. For a gold roll, read() first looks for
 * a failure or a prize, and either one ends the reading; otherwise it goes on to the ghost and the
 * opened chapter. What the reply doesn't name stays empty. Prizes are found through a table that
 * also holds what the shop's dialog needs.
 */
#include "game/camera/rolloutcome.h"
#include "game/base/constants.h"
#include "game/guide/texts.h"

using namespace ShopType;

namespace {

constexpr MenuText Cubic{31}, Tickets{32}, Gold{33};
constexpr PopupText PiecesUnit{11};

// The first that the reply names is the one.
constexpr struct {
    const char* key;
    int type, listType;
    const char* picture;
    int buffId;
    MenuText name;
} Prizes[] = {
    {"Gold", COIN_SHOP, LT_GOLD, "Image_19", 0, Gold},
    {"Crystal", CUBIC_SHOP, LT_CUBIC, "Image_6", 0, Cubic},
    {"ticket", TICKET_SHOP, LT_TICKET, "Image_14", 14, Tickets},
};

std::optional<ShopData> prizeIn(const Json& response)
{
    // The table's order decides, not the reply's: with both Gold and ticket present, Gold wins.
    for (const auto& prize : Prizes) {
        if (!json::has(response, prize.key)) continue;
        const int amount = json::integer(response, prize.key);
        return ShopData{.type = prize.type,
                        .resourceId = prize.picture,
                        .name = concat(prize.name(), " ", amount, prize.listType == LT_TICKET ? PiecesUnit() : ""),
                        .listType = prize.listType,
                        .listValue = amount,
                        .buffId = prize.buffId};
    }
    return {};
}

} // namespace

RollOutcome RollOutcome::read(const Json& response, bool forGold)
{
    RollOutcome outcome;
    // A crystal roll skips this, so a Gold key in its reply isn't taken for a prize.
    if (forGold && (json::text(response, "Fail") == "Fail" || (outcome.prize = prizeIn(response)))) return outcome;
    // The first card alone counts; without a charCode in it, ghost stays null.
    if (const auto& cards = json::list(response, "UserCharInfo"); !cards.empty() && json::has(cards.front(), "charCode"))
        outcome.ghost = CharInfoDataManager::getInstance().getCharInfoData(json::integer(cards.front(), "charCode"));
    if (json::has(response, "openSubChapter")) outcome.subChapter = json::integer(response, "openSubChapter");
    return outcome;
}

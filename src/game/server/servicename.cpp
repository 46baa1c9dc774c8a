/*
 * Maps a service's name to the server and path of its call, by a search through one constant
 * table. Entries with a path come first, those for the game server before those marked `Platform`.
 * The bare names after them leave the path empty, so the caller's `url` is used, and they go to
 * the game server by default. `TSManager::excute` looks the name up before it queues a call, and
 * `TSManager::address` later fills in the braces.
 */
#include "game/server/servicename.h"
#include <algorithm>

namespace {

using namespace ServiceName;

// What stands in braces is filled in when the request leaves.
constexpr Endpoint Endpoints[] = {
    {"login", "user/{yappoId}/login/post"},
    {CHECK_VERSION, "etc/version/{ASSET_VER}/get"},
    {"saveNickname", "user/nickname/post"},
    {STORY_BOOK, "user/storybook/get"},
    {"updateGoods", "user/goods/get"},
    {"extendCharSlot", "shop/char/slot/post"},
    {"extendItemSlot", "shop/item/slot/post"},
    {"loadCollectionData", "user/chars/all/get"},
    {"loadItemCollectionData", "user/items/all/get"},
    {"viewReview", "event/review/post"},
    {"videoADCoolTime", "shop/ad/video/get"},
    {"scrambleMatching", "pvp/matching/get"},
    {"scrambleStart", "pvp/start/post"},
    {"scrambleEnd", "pvp/end/post"},
    {"getScrambleReward", "rank/0/reward/get"},
    {"getScrambleHistory", "pvp/gameLog/get"},
    {"resetScrambleFightCount", "pvp/resetGameCount/post"},

    {"zrCreateGuestId", "user/login/post", Endpoint::Platform},
    {"zrLogin", "user/login/post", Endpoint::Platform},
    {"zrJoin", "user/post", Endpoint::Platform},
    {"zrGetSecureKey", "token/app/qk/secure/get", Endpoint::Platform},
    {"zrGetAppToken", "token/app/get", Endpoint::Platform},

    // clang-format off
    {"findPassword"}, {"changePassword"}, {"changePush"}, {"saveCoupon"}, {"mainDisplay"}, {UPDATE_TUTORIAL_CLEAR}, {TEST_NET},
    {"charLevelUp"}, {"changeMainChar"}, {"sellChar"}, {"charEnchant"}, {"charEvolve"}, {"useCamera"},
    {"buyShopItem"}, {"changeCharItem"}, {"unequipItem"}, {"sellItem"}, {"itemEnchant"},
    {"chapter"}, {"useTicket"}, {GET_STORY_BOOK_REWARD}, {UPDATE_GAME_COLLECT}, {"getKeycutReward"},
    {"loadFriends"}, {"loadFriendData"}, {"inviteData"}, {"sendTicket"},
    {"miniGameStart"}, {"miniGameEnd"}, {MINIGAME_RANKING}, {MINIGAME_RANKREWARD},
    {"matching"}, {"previewEnemy"}, {"saveSelectChar"}, {"saveScrambleSelectChar"}, {"getScrambleRanking"},
    // clang-format on
};

} // namespace

// The pointer leads into the constant table, so a queued call may keep it. Null means an unknown
// name, which `excute` logs and answers with an empty reply.
const Endpoint* findEndpoint(std::string_view serviceName)
{
    // Names must match exactly, case included.
    const auto found = std::ranges::find(Endpoints, serviceName, &Endpoint::name);
    return found == std::end(Endpoints) ? nullptr : found;
}

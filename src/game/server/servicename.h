#pragma once
#include <string_view>

// The services that several rooms name. Any other is asked for by its plain name.
namespace ServiceName {
inline constexpr auto TEST_NET = "testNet", CHECK_VERSION = "checkVersion", STORY_BOOK = "storyBook",
                      GET_STORY_BOOK_REWARD = "getStorybookReward", UPDATE_TUTORIAL_CLEAR = "updateTutorialClear",
                      UPDATE_GAME_COLLECT = "updateGameCollect", MINIGAME_RANKING = "miniGameRanking",
                      MINIGAME_RANKREWARD = "miniGameRankReward";
}

// Where a call of that name goes. The name is the transport's own key and never reaches a server.
struct Endpoint {
    enum Server { Game, Platform };

    std::string_view name;
    std::string_view path = {}; // below the server's root; empty where the caller gives it
    Server server = Game;
};

const Endpoint* findEndpoint(std::string_view serviceName);

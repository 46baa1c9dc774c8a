#pragma once
#include "game/server/reply.h"

// The calls of the game API whose replies fill the managers of this room, and which therefore stand below the rest of it. They write
// nothing themselves: a screen asks the manager.
struct RecordCalls {
    using Answer = Callback<const Reply&>;
    using Fetched = Callback<const Json& /* response */, bool /* ok */>;

    static void loadChapterClearList(Answer done);
    static void loadUserChapterList(Answer done);

    static void loadFriendData(Answer done);
    static void recommendedFriends(const std::string& nickName, Answer done); // with a nickname it is a search
    static void acceptFriends(Answer done);                                   // the requests, both ways
    static void mailList(Answer done);

    static void miniGameTotalRanking(int bonusGameType, Fetched done);
    static void miniGameFriendRanking(int bonusGameType, Fetched done);
};

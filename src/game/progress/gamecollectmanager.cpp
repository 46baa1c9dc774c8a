/*
 * Keeps the found codes in one set, fed by the server's lists and by the player's own finds.
 */
#include "game/progress/gamecollectmanager.h"
#include "game/player/request.h"

void GameCollectManager::setCompleteMap(const std::vector<std::string>& codes)
{
    for (const std::string& code : codes) setKeyCutComplete(code);
}

void GameCollectManager::setKeyCutComplete(const std::string& code)
{
    if (!code.empty()) completeMap_.insert(code);
}

void GameCollectManager::saveCollect(const std::string& code, Callback<const Reply*> onComplete)
{
    // The insertion doubles as the check, so a second find while the first request is still under
    // way sends nothing.
    if (!completeMap_.insert(code).second) return engine::answerLater(onComplete, nullptr);
    request(ServiceName::UPDATE_GAME_COLLECT, path("user/gameCollec/{}/post", code), {}, [this, code, onComplete](const Reply& reply) {
        // Once erased, the code can be reported again by a later find.
        if (!reply.ok()) completeMap_.erase(code);
        onComplete(&reply);
    });
}

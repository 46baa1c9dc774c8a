#include "game/progress/gamecollectmanager.h"
#include "engine/net/http.h"
#include "game/server/tsmanager.h"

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
    if (!completeMap_.insert(code).second) return engine::answerLater(onComplete, nullptr);
    const auto answered = [this, code, onComplete](const Reply& reply) {
        if (!reply.ok()) completeMap_.erase(code);
        onComplete(&reply);
    };
    transport().excute(ServiceName::UPDATE_GAME_COLLECT, concat("user/gameCollec/", engine::percentEncode(code), "/post"), {},
                       {this, answered});
}

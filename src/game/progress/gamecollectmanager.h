#pragma once
#include "game/player/account.h"
#include <set>

struct Reply;

// The keycuts that the player has found. A scene leaves out the objects that are named by one of these codes.
class GameCollectManager : public AccountRecord<GameCollectManager> {
public:
    bool checkCompleteMap(const std::string& code) const { return completeMap_.contains(code); }

    // These only add what the server already knows.
    void setCompleteMap(const std::vector<std::string>& codes);
    void setKeyCutComplete(const std::string& code);

    // Tells the server of a find. It counts at once, and no longer if the server refuses it. One that was already found is
    // answered without a reply.
    void saveCollect(const std::string& code, Callback<const Reply*> onComplete = {});

private:
    std::set<std::string> completeMap_;
};

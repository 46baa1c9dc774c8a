#pragma once
#include "game/player/account.h"
#include "game/server/reply.h"
#include <optional>

// The one recall that may be running: a cleared chapter that a card replays alone while the player is away. It is written into
// `run()` and noted on the device.
class RecallManager : public AccountRecord<RecallManager> {
public:
    static constexpr int RECALL_ABLE_LEVEL = 3; // the player's level

    // `startTime` is in seconds. Without a token, or of an unknown chapter, no recall is running and no card is away.
    void save(const std::string& gameToken = {}, int chapterNo = -1, double startTime = 0);

    // The end of a recall that the player has paid to finish at once waits here for the result scene, or until the next begins.
    void saveResultParams(std::optional<Reply> reply = {}) { recallResultParam_ = std::move(reply); }
    const std::optional<Reply>& getResultParam() const { return recallResultParam_; }

private:
    std::optional<Reply> recallResultParam_;
};

// How much of the running recall's wait has passed on the server's clock, from 0 to 1; 1 while none is running.
double recallProgress();
int recallSecondsLeft(); // whole ones, never below 0

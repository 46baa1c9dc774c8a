#pragma once
#include "game/base/prelude.h"

// Maintenance of the servers. Once it is announced the player gets a notice now and then with the minutes left; when it has begun,
// a dialog whose only button ends the game.
class SystemInspection : public Service<SystemInspection> {
public:
    void setInspectionTime(double serverMilliseconds);
    void resetInspection() { inspectionTime_ = 0; }

    bool isInspectionPopup() const { return inspectionTime_ > 0; } // announced
    bool isInspection() const;                                     // begun
    std::string remainInpectionTime() const;                       // "5 minutes"

    void showInspectionPopup() const;
    void showSystemShutDownPopup(const Json& resultCode = {}) const;

private:
    int minutesLeft() const;

    double inspectionTime_ = 0;
    std::optional<int> lastMinTime_; // what the last notice said; outlasts the announcement
};

/*
 * Holds the announced start of maintenance and turns it into notices or the closing dialog. The
 * transport sets the time when a reply announces it and clears it on a plain success. It then asks
 * `isInspection` to decide whether to halt.
 */
#include "game/server/systeminspection.h"
#include "game/base/dialogs.h"
#include "game/base/gameinfo.h"
#include "game/guide/texts.h"

constexpr MenuText MinuteUnit{162};
constexpr EmbedText MaintenanceBeginsIn{20};

void SystemInspection::setInspectionTime(double serverMilliseconds)
{
    inspectionTime_ = serverMilliseconds;
    const int minutes = minutesLeft();
    if (!isInspectionPopup() || minutes == 0 || minutes == lastMinTime_) return;
    // After the first notice only every fifth minute is worth one, and the last.
    if (lastMinTime_ && minutes > 1 && minutes % 5 != 0) return;
    // With 12 minutes left at the first notice, 11 stays silent, and 10, 5 and 1 are told.
    lastMinTime_ = minutes;
    showInspectionPopup();
}

// Zero means nothing is announced; without the first test every server time would count as past
// it.
bool SystemInspection::isInspection() const { return isInspectionPopup() && gameInfo().getGameServerTime() >= inspectionTime_; }

int SystemInspection::minutesLeft() const { return engine::toInt((inspectionTime_ - gameInfo().getGameServerTime()) / 60'000); }

std::string SystemInspection::remainInpectionTime() const { return concat(minutesLeft(), " ", MinuteUnit()); }

void SystemInspection::showInspectionPopup() const
{
    if (isInspection())
        showSystemShutDownPopup();
    else if (isInspectionPopup())
        dialogs().notice(MaintenanceBeginsIn(remainInpectionTime()), {});
}

void SystemInspection::showSystemShutDownPopup(const Json& resultCode) const
{
    if (isInspection()) dialogs().shutDown(json::text(resultCode, "errorMsg2"));
}

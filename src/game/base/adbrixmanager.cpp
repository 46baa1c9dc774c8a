/*
 * Announces the application start followed by a session start, and hands each report to the log
 * first, then to listeners.
 */
#include "game/base/adbrixmanager.h"

void AdbrixManager::startApplication()
{
    report({Kind::ApplicationStart});
    appActivated();
    isInit_ = true;
}

void AdbrixManager::report(const Report& report)
{
    // Indexed by the `Kind` value, so the order must match that enum.
    static constexpr const char* KindNames[] = {"application start", "session start", "session end", "first time", "retention", "buy"};
    logInfo("Analytics", KindNames[int(report.kind)], " ", report.name);
    reported.emit(report);
}

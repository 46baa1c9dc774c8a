/*
 * Turns rows of the buff sheet into dated events and tells, by the server's clock, which of them
 * holds now.
 */
#include "game/player/buffdata.h"
#include "game/base/formatting.h"
#include "game/base/gameinfo.h"

std::optional<BuffData> BuffData::read(GuideRow row)
{
    if (!row) return {};
    return BuffData{
        .index = row.integer(0),
        .resourceId = row.text(2),
        .startTime = TimeStringUtil::trasnTimeStamp(row.text(3)),
        .endTime = TimeStringUtil::trasnTimeStamp(row.text(4)),
        .value = row.integer(5),
        .desc = engine::replaceFirst(row.text(6), "{Value}", concat(row.integer(5))),
    };
}

Ref<const BuffData> BuffDataManager::getBuffDataToCode(int code) const
{
    const auto buff = find(code);
    // The clock is read on each call, so a buff lapses without anyone removing it.
    return buff && buff->activeAt(gameInfo().getGameServerTime()) ? buff : nullptr;
}

// Unlike `activeAt`, this takes a start of 0 as long past, not as unreadable.
bool BuffDataManager::checkBuffTime(double startTime, double endTime)
{
    const double now = gameInfo().getGameServerTime();
    return startTime <= now && now <= endTime;
}

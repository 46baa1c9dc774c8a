/*
 * Enters the two movie views in the resource loader's class table by name, and has a recall's end
 * cancel that chapter's local reminder.
 */
#include "game/services/registration.h"
#include "game/api/userdataserver.h"
#include "game/resources/resourceloader.h"
#include "game/services/localpushmanager.h"
#include "game/services/movieplayer.h"
#include "game/services/subtitleview.h"

void registerServices()
{
    auto& views = ResourceLoader::getInstance().libClasses;
    views["MoviePlayer"] = make<MoviePlayer>;
    views["SubtitleViewMc"] = make<SubtitleView>;
    api().recallEnded.on(&LocalPushManager::getInstance(), &LocalPushManager::cancelLocalPush);
}

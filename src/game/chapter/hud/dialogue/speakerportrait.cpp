/*
 * Fetches a speaker's picture and stands it at the edge of the stage. The constructor only looks
 * up what the loader already holds, so load() has to have answered before a portrait is made.
 */
#include "game/chapter/hud/dialogue/speakerportrait.h"
#include "engine/core/loop.h"
#include "game/base/gameinfo.h"
#include "game/resources/assetcache.h"
#include "game/resources/resourceloader.h"
#include "game/server/tsmanager.h"

void SpeakerPortrait::load(const std::string& speaker, Callback<> done)
{
    if (!AssetCache::exists(fileOf(speaker))) return engine::later(done); // many a speaker is only a voice
    const auto arrived = [done](const Resource& loaded) {
        if (!loaded.isSuccess) transport().log("SpeakerPortrait", "조사 - 스크립트의 캐릭터 이미지 생성도중 오류가 발생했습니다.");
        // Called after a failure too, so a damaged picture does not hold up whoever waits.
        done();
    };
    ResourceLoader& loader = ResourceLoader::getInstance();
    loader.loadResource(fileOf(speaker), {&loader, arrived});
}

SpeakerPortrait::SpeakerPortrait(const std::string& speaker, Side side)
{
    touchable = false;
    if (const auto loaded = ResourceLoader::getInstance().getResource(fileOf(speaker))) texture = loaded->picture;

    y = GameInfo::GAME_HEIGHT - height();
    if (side != Left) x = GameInfo::GAME_WIDTH - (side == Right ? width() : 0);
    // Flipped about its left edge, the picture reaches leftwards from x, which is why the line
    // above leaves x at the full stage width for this side.
    if (side == RightMirrored) scaleX = -1;
}

/*
 * Covers the screen with a random banner during a load, with a gauge and a status line on top.
 * `show` picks the banner and requests its picture, `putUp` builds the display once that arrives,
 * and the callback runs last. `text`, `value` and `maxValue` do nothing while their part is
 * absent, so a caller need not know whether a banner is up.
 */
#include "game/services/advertisementmanager.h"
#include "engine/core/random.h"
#include "engine/display/stage.h"
#include "game/api/loginnews.h"
#include "game/base/gameinfo.h"
#include "game/base/layers.h"
#include "game/resources/assetcache.h"
#include "game/resources/resourceloader.h"
#include "game/ui/loadingprograssbar.h"

namespace {

constexpr Rect GaugeBox{80, 663, 1120, 20}, StatusBox{0, 630, GameInfo::GAME_WIDTH, 23};
constexpr double GaugeMaximum = 100;

} // namespace

// It must not stay above the title when the session ends in the middle of a load.
AdvertisementManager::AdvertisementManager() { Account::getInstance().reset.on(this, &AdvertisementManager::remove); }

void AdvertisementManager::show(double autoTime, bool progressVisible, Callback<> callback)
{
    loading_.renew();
    discard(status_);
    const auto& banners = loginNews().LoadingData;
    // Without banners the caller still gets its callback, though not from within this call.
    if (banners.empty()) return engine::later({&loading_, callback});

    // Made before the picture arrives, so that text set meanwhile is kept; `putUp` puts it on the
    // layer.
    status_ = at(StatusBox, make<Text>(TextStyle{.size = 20, .html = true}));
    const Json& chosen = banners[engine::randomBelow(int(banners.size()))];
    const std::string file = AssetCache::localizedPicture("advertisement/" + json::text(chosen, "image"));
    const auto arrived = [=, this](const Resource& resource) {
        ResourceLoader::getInstance().removeResource(file);
        putUp(resource.picture, autoTime, progressVisible);
        callback();
    };
    ResourceLoader::getInstance().loadResource(file, {&loading_, arrived});
}

void AdvertisementManager::putUp(Texture texture, double autoTime, bool progressVisible)
{
    Container& layer = *layers().popupSprite;
    picture_ = layer.add(picture_ ? picture_ : engine::covering(make<Image>(texture))); // one that is still up stays

    discard(gauge_);
    gauge_ = layer.add(at(GaugeBox.x, GaugeBox.y, untouchable(make<LoadingPrograssBar>(GaugeBox.width, GaugeBox.height))));
    gauge_->setMaxValue(GaugeMaximum);
    gauge_->visible = progressVisible;
    if (autoTime > 0)
        gauge_->onFrame({this, [this, autoTime](double seconds) { //
                             // Adds this frame's share of the maximum: at 100 and an `autoTime` of
                             // 4, half a second adds 12.5.
                             gauge_->setValue(gauge_->getValue() + gauge_->getMaxValue() * seconds / autoTime);
                         }});
    layer.add(status_);
}

void AdvertisementManager::remove()
{
    // Lets go of a picture still being loaded, which would otherwise put the banner up again after
    // its removal.
    loading_.renew();
    discard(status_);
    discard(gauge_);
    discard(picture_);
}

void AdvertisementManager::text(const std::string& html)
{
    if (status_) status_->text(html);
}

void AdvertisementManager::value(int progress)
{
    if (gauge_) gauge_->setValue(progress);
}

void AdvertisementManager::maxValue(int maximum)
{
    if (gauge_) gauge_->setMaxValue(maximum);
}

/*
 * Queues the notices that are due, loads their pictures one by one and shows them in turn. Loading
 * may begin before there is a layer: restartNoti() fills the queue, and show() supplies the layer
 * and a spinner until the pictures are there. OK records the front notice as seen and moves on,
 * and an empty queue ends the round and calls back.
 */
#include "game/services/notimanager.h"
#include "engine/system/device.h"
#include "game/api/loginnews.h"
#include "game/base/formatting.h"
#include "game/base/gameinfo.h"
#include "game/base/localmemory.h"
#include "game/resources/resourceloader.h"
#include "game/server/spinner.h"
#include "game/ui/basebutton.h"

namespace {

constexpr Rect PictureBox{2, 2, 1280, 620}, OkBox{964, 628, 304, 84};

// Only ever compared with another of its kind. Stored records count the days of a month from 2.
std::string serverDay()
{
    // The 31st of March 2024 gives "2024-3-32"; no calendar date is meant.
    const std::tm date = localDate(gameInfo().getGameServerTime());
    return concat(date.tm_year + 1900, "-", date.tm_mon + 1, "-", date.tm_mday + 1);
}

} // namespace

void NotiManager::restartNoti(bool force)
{
    remove();
    if (force)
        reset();
    else
        day_ = serverDay();
    if (viewed_) return;

    for (const Json& entry : loginNews().noticeData) {
        // The body is part of the key, so a notice whose body changes counts as unseen.
        const std::string body = json::text(entry, "body"), key = json::text(entry, "noticeNo") + body;
        // A body of "sale.jpg" gives "noticeImgs/sale.png"; one without a dot is used whole.
        if (force || json::text(LocalRecord(key).load(), "date") != day_)
            due_.push_back({key, concat("noticeImgs/", body.substr(0, body.find('.')), ".png"), json::text(entry, "url")});
    }
    loadNext();
}

// A notice whose picture cannot be had is left out.
void NotiManager::loadNext()
{
    const auto next = std::ranges::find(due_, nullptr, &Notice::picture);
    if (next == due_.end()) return showFirst();

    // The iterator stays valid because the queue is left alone during a load: nextNoti() waits
    // until the pictures are there, and remove() cancels the load before it clears.
    const auto arrived = [this, next](const Resource& resource) {
        ResourceLoader::getInstance().removeResource(next->file);
        next->picture = resource.picture;
        if (!next->picture) due_.erase(next);
        loadNext();
    };
    ResourceLoader::getInstance().loadResource(next->file, {&loading_, arrived});
}

void NotiManager::show(Container& layer, Callback<> done)
{
    if (due_.empty()) {
        viewed_ = true;
        // Deferred, so that the callback does not run inside the caller's own call.
        return engine::later(std::move(done));
    }
    done_ = std::move(done);
    discard(overlay_);
    overlay_ = layer.add(make<Container>());
    overlay_->add(darkSheet(1));
    Account::getInstance().reset.on(overlay_.get(), &Container::remove);
    page_ = overlay_->add(make<Spinner>());
    if (isLoaded()) showFirst();
}

void NotiManager::showFirst()
{
    // Loading can finish before show() was called, which then shows the first notice itself.
    if (!overlay_) return;
    if (due_.empty()) return finish();

    discard(page_);
    page_ = overlay_->add(make<Container>());
    Image* picture = page_->add(at(PictureBox, make<Image>(due_.front().picture))).get();
    picture->touched.on(picture, [picture, url = due_.front().url](const Touch& touch) {
        if (touch.phase == Touch::Ended && touch.over(*picture) && !url.empty()) engine::Device::getInstance().openBrowser(url);
    });
    page_->add(at(OkBox, make<BaseButton>(OKButton)))->button_click.on(this, &NotiManager::nextNoti);
}

void NotiManager::nextNoti()
{
    // The order matters: isLoaded() looks at the last notice and needs a queue that is not empty.
    if (!overlay_ || !needToShow() || !isLoaded()) return;
    LocalRecord(due_.front().key).save({{"date", day_}});
    due_.pop_front();
    showFirst();
}

void NotiManager::finish()
{
    viewed_ = true;
    remove();
    // The callback is taken out before it runs, so it may call show() with a new one.
    std::exchange(done_, {})();
}

void NotiManager::remove()
{
    loading_.renew();
    due_.clear();
    discard(page_);
    discard(overlay_);
}

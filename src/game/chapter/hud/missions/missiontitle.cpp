/*
 * Drops a mission banner in, lets it rest and fades it out, each step started by the end of the
 * one before. The caller's callback comes last, when the overlay is already closed.
 */
#include "game/chapter/hud/missions/missiontitle.h"
#include "engine/core/scheduler.h"
#include "game/resources/pictures.h"

namespace {

constexpr Rect Band{0, 86, 1280, 152}, Title{317.5, 84, 645, 212}; // where they come from
constexpr double BandY = 284, TitleY = 254;
constexpr double InSeconds = 0.3, HoldSeconds = 0.5, OutSeconds = 0.4;

} // namespace

void MissionTitle::start(int type, Callback<> done)
{
    open("mission_bg");
    done_ = std::move(done);
    banner_ = sheet_->add(make<Container>());
    banner_->alpha = 0;
    const auto band = banner_->add(at(Band, image("mission_title_bg")));
    const auto title = banner_->add(at(Title, image(type == NewMission ? "mission_title1" : "mission_title2")));

    // Tied to the banner, so the wait does not outlive it.
    const auto rest = [this] { engine::after(HoldSeconds, {banner_.get(), [this] { leave(); }}); };
    tween(*banner_, InSeconds, {{banner_->alpha, 1}, {band->y, BandY}, {title->y, TitleY}}, {.ease = Ease::In, .done = {this, rest}});
}

void MissionTitle::leave()
{
    const auto gone = [this] {
        close();
        // Emptied before the call, so that the callback may start the next banner with a callback
        // of its own and not have it wiped afterwards.
        std::exchange(done_, {})();
    };
    tween(*banner_, OutSeconds, {{banner_->alpha, 0}}, {.ease = Ease::InOut, .done = {this, gone}});
}

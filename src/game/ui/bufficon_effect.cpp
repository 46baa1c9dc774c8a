/*
 * Plays an icon animation as a chain: the end of the fade-in calls `rest`, a timer calls `burst`,
 * and the end of that fade calls `finish`.
 */
#include "game/ui/bufficon_effect.h"
#include "engine/core/scheduler.h"
#include "game/base/gameinfo.h"
#include "game/player/skilldata.h"
#include "game/resources/pictures.h"

namespace {

constexpr Rect WholeStage{0, 0, GameInfo::GAME_WIDTH, GameInfo::GAME_HEIGHT};
constexpr double FadeSeconds = 0.3, RestSeconds = 0.2;
// The icon shrinks from 5 to 3.9, jumps to 4 for its rest, then swells to 8 as it fades.
constexpr double FirstScale = 5, LandingScale = 3.9, RestingScale = 4, LastScale = 8;

} // namespace

void BuffIcon_effect::play(int skillCode, Callback<> done)
{
    removeChildren();
    done_ = std::move(done);
    const std::string& picture = SkillDataManager::getInstance()[skillCode].resourceid;
    glow_ = add(at(WholeStage, image("skill_glow_2")));
    // Without the texture an empty image stands in, so the chain still runs to its callback.
    icon_ = add(at(WholeStage.centre(), centred(hasTexture(picture) ? image(picture) : make<Image>())));
    icon_->scale(FirstScale);
    glow_->alpha = icon_->alpha = 0;
    tween(*glow_, FadeSeconds, {{glow_->alpha, 1}});
    tween(*icon_, FadeSeconds, {{icon_->scaleX, LandingScale}, {icon_->scaleY, LandingScale}, {icon_->alpha, 1}},
          {.ease = Ease::In, .done = {this, &BuffIcon_effect::rest}});
}

void BuffIcon_effect::rest()
{
    icon_->scale(RestingScale);
    // The timer is tied to the icon, which a new `play` replaces, and not to this longer-lived
    // container.
    engine::after(RestSeconds, {icon_.get(), [this] { burst(); }});
}

void BuffIcon_effect::burst()
{
    tween(*glow_, FadeSeconds, {{glow_->alpha, 0}});
    tween(*icon_, FadeSeconds, {{icon_->scaleX, LastScale}, {icon_->scaleY, LastScale}, {icon_->alpha, 0}},
          {.ease = Ease::In, .done = {this, &BuffIcon_effect::finish}});
}

void BuffIcon_effect::finish()
{
    discard(glow_);
    discard(icon_);
    // Emptied before the call, so a callback that starts another `play` doesn't lose the new one.
    std::exchange(done_, {})();
}

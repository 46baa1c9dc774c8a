/*
 * Shows how far a recall has come, with a bar, a percentage and either the time left or an end
 * mark. The pictures come from `resources().recall`, so `loadRecall` must be done before this is
 * built. The constructor does not choose between time and mark; the first call of `value` does.
 */
#include "game/result/recall/arecallprogress.h"
#include "game/base/formatting.h"
#include "game/guide/texts.h"
#include "game/progress/recallmanager.h"
#include "game/resources/resourcemanager.h"
#include "game/ui/look.h"

namespace {

constexpr MenuText Recalled{414};

constexpr Skin Track{"menu_value_profile_bg", {2, 2, 46, 4}}, Fill{"menu_value_profile_01", {2, 2, 46, 4}};
const TextStyle Label{.width = 115, .height = 20, .size = 18, .colour = Palette::Text};
const TextStyle Percent{.width = 100, .height = 40, .size = 36, .colour = Palette::Amber};
const TextStyle TimeLeft{.width = 121, .height = 26, .size = 24, .colour = Palette::Text};

} // namespace

aRecallProgress::aRecallProgress()
{
    touchable = false;
    add(at(114, 13, make<Image>(resources().recall.getTexture("img_pvp_myranking_bg"))));
    endMark_ = add(at(640, 23, make<Image>(resources().recall.getTexture("txt_recollectend"))));
    gauge_ = add(at(Rect{311, 61, 778, 12}, make<engine::ProgressBar>(scale9(Track), scale9(Fill))));
    gauge_->range(0, 100);
    add(at(154, 20, make<Text>(Label, Recalled())));
    percent_ = add(at(165, 39, make<Text>(Percent)));
    timeLeft_ = add(at(639, 27, make<Text>(TimeLeft)));
}

void aRecallProgress::value(int percent)
{
    gauge_->value(percent);
    // Read back from the gauge, so that the number agrees with the bar.
    percent_->text(concat(gauge_->value(), '%'));
    timeLeft_->text(getTimeStringConvert("type1", recallSecondsLeft()));
    // The time and the mark stand at nearly the same spot, so only one may show: 99 shows the
    // time, 100 the mark.
    timeLeft_->visible = percent < 100;
    endMark_->visible = percent >= 100;
}

/*
 * Counts a stat from its old value up to its new one while an arrow beside it stretches and
 * shrinks. The constructor shows the old value and hooks `count` to every frame, where it returns
 * at once unless the row is counting. The list builds one row per stat, starts them together and
 * reports the end when none is in motion.
 */
#include "game/growth/results/sfstatusbar.h"
#include "game/guide/stattexts.h"
#include "game/resources/pictures.h"

namespace {

constexpr Point Places[] = {{0, 0}, {0, 134}, {339, 0}, {339, 134}}; // by stat
constexpr double ValueBesideGain = 133;
constexpr Point ArrowFoot{170, 98}, GainPlace{203, 66};
const TextStyle Gain{.width = 56, .height = 32, .size = 26, .colour = 0x8FDC9B, .align = Align::Left};

constexpr double Steps = 30, FirstPhase = 0.05, PhaseStep = 0.15;

} // namespace

// `step_` is worked out from `target_`, so the class has to declare `target_` first. From 100 to
// 160 the step is 2, and any gain takes about 30 frames.
SFStatusBar::SFStatusBar(int stat, int before, int after, bool isSuccess)
    : StatusBar(stat, before), shown_(before), phase_(FirstPhase), target_(after), step_((target_ - before) / Steps)
{
    touchable = false; // its tooltip would open beneath the dialog
    arrow_ = add(at(ArrowFoot, image("stat_up_arrow")));
    arrow_->alignPivot(0, 1);
    arrow_->visible = isSuccess;
    name_->text(StatInfo::getstatName(stat)); // one word in Korean, too, which a card's own page sets apart
    if (isSuccess) {
        value_->x = ValueBesideGain;
        add(at(GainPlace, make<Text>(Gain, concat(target_ - before))));
    }
    onFrame({this, &SFStatusBar::count});
}

void SFStatusBar::count()
{
    if (!counting_) return;
    // A target that is not above the shown value ends the counting in its first frame and leaves
    // the number as it is.
    counting_ = shown_ < target_;
    // Swings between a third and full height, starting near 0.68, and returns to 1 at the end.
    arrow_->scaleY = counting_ ? (std::sin(phase_) + 2) / 3 : 1;
    if (!counting_) return;
    phase_ += PhaseStep;
    // The minimum keeps rounding from carrying the last step past the target.
    shown_ = std::min(shown_ + step_, target_);
    value_->show_num(shownValue());
}

SFStatusBarList::SFStatusBarList(const StatData& before, const StatData& after, bool isSuccess)
{
    for (int stat = 0; stat < StatData::COUNT; ++stat)
        rows_[stat] = add(at(Places[stat], make<SFStatusBar>(stat, before[stat], after[stat], isSuccess)));
}

void SFStatusBarList::start()
{
    for (const auto& row : rows_) row->start();
}

bool SFStatusBarList::isEndMotion() const { return std::ranges::none_of(rows_, &SFStatusBar::isMotion); }

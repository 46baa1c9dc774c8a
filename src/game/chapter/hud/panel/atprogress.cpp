/*
 * Draws a gauge of points that runs down visibly when some are lost. The setters change the points
 * or the maximum, target() says where the bar belongs, and shown_ is what it shows at the moment.
 * A loss lets stepLoss() bring shown_ to the target frame by frame, with a flash, a spark and a
 * rising number; gains appear at once. Every change ends in redraw(), which also tells whether the
 * points are low.
 */
#include "game/chapter/hud/panel/atprogress.h"
#include "game/base/events.h"
#include "game/resources/pictures.h"
#include "game/ui/look.h"

using engine::ProgressBar;

namespace {

constexpr Rect Bar{0, 0, 313, 8}, Cover{-4, -4, 321, 16}, LabelBox{163, 12, 150, 28};
constexpr Skin Fill{"ivt_gauge1", {2, 2, 309, 4}}, LowFill{"ivt_gauge2", {2, 2, 6, 6}};
constexpr double SparkY = -15, LossY = -18, LossRisenY = -36;
constexpr double LowPercent = 20, Pace = 0.1, FaintFlash = 0.1;
const TextStyle Label{.size = 22, .colour = Palette::Amber, .align = Align::Right};

// Goes a tenth of the remaining way on each call: from 100 towards 50 it gives 95, then 90.5.
template <class Number> void approach(Number& value, double goal) { value += Pace * (goal - value); }

} // namespace

AtProgress::AtProgress(int maxValue) : value_(maxValue), maxValue_(maxValue), shown_(maxValue)
{
    touchable = false;
    add(at(Cover, image("ivt_gauge_cover")));
    bar_ = add(at(Bar, make<ProgressBar>(image("ivt_gauge_bg"), scale9(Fill))));
    lowBar_ = add(at(Bar, make<ProgressBar>(image("ivt_gauge_bg"), scale9(LowFill))));
    label_ = add(at(LabelBox, make<Text>(Label)));
    flash_ = add(image("deduction_effect2"));
    spark_ = add(at(0, SparkY, image("deduction_effect")));
    spark_->alignPivot(0.5, 0);
    loss_ = add(at(Bar.right(), LossY, make<InvestigationGageNum>()));
    endLoss();
    redraw();
}

void AtProgress::value(int points)
{
    value_ = std::min(points, maxValueTotal());
    // Compared with what is drawn, not with the former points. If a second loss comes while the
    // bar still stands at 80 and the target is now 60, the number says -20.
    if (shown_ > target())
        startLoss();
    else
        shown_ = target();
    redraw();
}

void AtProgress::initValue(int points)
{
    value_ = std::min(points, maxValueTotal());
    shown_ = target();
    redraw();
}

void AtProgress::valuePlus(int points)
{
    valuePlus_ = points;
    // A bonus is shown without the effect of a loss. One that is running finds itself at the
    // target on its next step and ends.
    shown_ = target();
    redraw();
}

void AtProgress::maxValue(int points)
{
    maxValue_ = points;
    redraw();
}

void AtProgress::maxValuePlus(int points)
{
    maxValuePlus_ = points;
    redraw();
}

// The lower bound is applied last, so even a negative maximum gives 0.
double AtProgress::target() const { return std::max(std::min(valueTotal(), maxValueTotal()), 0); }

void AtProgress::startLoss()
{
    loss_->setNum(concat("-", int(shown_ - target())));
    loss_->y = LossY;
    flash_->alpha = spark_->alpha = loss_->alpha = 1;
    flash_->visible = spark_->visible = loss_->visible = true;
    // Stops the steps of a former loss, or both would run in each frame and the bar would fall too
    // fast.
    losing_.renew();
    onFrame({&losing_, [this] { stepLoss(); }});
}

void AtProgress::stepLoss()
{
    approach(shown_, target());
    approach(flash_->alpha, FaintFlash);
    approach(spark_->alpha, 0);
    approach(loss_->alpha, 0);
    approach(loss_->y, LossRisenY);
    // Steps of a tenth never quite arrive, so the last point is jumped. A loss of 20 ends after 29
    // frames.
    if (std::abs(target() - shown_) < 1) {
        shown_ = target();
        endLoss();
    }
    redraw();
}

void AtProgress::endLoss()
{
    losing_.renew();
    flash_->visible = spark_->visible = loss_->visible = false;
}

void AtProgress::redraw()
{
    const int maximum = maxValueTotal();
    // A fifth of the maximum counts as low, itself included: 30 of 150. It goes by the real
    // points, so the colour changes at once while the bar is still running down.
    const bool isLow = maximum * LowPercent / 100 >= valueTotal();
    // Pulls the bar back when the maximum has shrunk below it.
    shown_ = std::max(std::min<double>(shown_, maximum), 0.);
    for (const auto& bar : {bar_, lowBar_}) {
        bar->range(0, maximum);
        bar->value(shown_);
    }
    bar_->visible = !isLow;
    lowBar_->visible = isLow;
    label_->text(concat(int(shown_), "/", maximum));
    flash_->scaleX = maximum > 0 ? shown_ / maximum : 0;
    spark_->x = Bar.width * flash_->scaleX;
    // Said at each redraw, even if nothing has changed, and so in every frame of a loss; listeners
    // have to bear repeats.
    InvestigationEvent::getInstance().BloodMode.emit(isLow);
}

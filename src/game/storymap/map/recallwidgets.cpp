/*
 * Shows a running recall in two ways, as a camera with turning reels and as an upright gauge on
 * the chapter's node. Both ask recallProgress on every second frame and treat exactly 1 as the
 * end. The camera also sets hasEndedRecall in the shared run state and takes the tap that leads to
 * the recall. The gauge just displays, with two bars of which one is visible at a time.
 */
#include "game/storymap/map/recallwidgets.h"
#include "game/menu/movetochapterstart.h"
#include "game/player/chapterrun.h"
#include "game/resources/pictures.h"
#include "game/storymap/chapterrules.h"
#include <numbers>

namespace {

constexpr int FramesAStep = 2;

constexpr Point ReelCentres[] = {{40, 34}, {80, 34}};
constexpr double ReelTurn = 10 * std::numbers::pi / 180;

constexpr double CoverWidth = 40, BarLength = 66;
constexpr Point BlinkCentre{20, 47}, HeadCentre{20, -16}, PercentPlace{2, -29};
const TextStyle Percent{.width = 36, .height = 26, .size = 20};
constexpr uint32_t DoneColour = 0xFFE400;
constexpr int BlinkSteps = 10; // each way

// Turned so that its length runs down the middle of the cover.
Ref<Image> upright(Ref<Image> picture, double top)
{
    picture->alignPivot(0, 0.5);
    // The pivot is at the middle of the left end, so a quarter turn makes the picture hang down
    // from `top`.
    picture->rotation = std::numbers::pi / 2;
    return at(CoverWidth / 2, top, picture);
}

// Not `width`, which measures what has been turned.
void setLength(Image& bar, double length) { bar.scaleX = bar.texture ? length / bar.contentBounds().width : 0; }

} // namespace

RecallNotice::RecallNotice()
{
    add(image("img_recall_06"));
    for (int i = 0; i < 2; ++i) reels_[i] = add(at(ReelCentres[i], centred(image("img_recall_07"))));
    // The wait may be over before the camera appears, so the flag doesn't wait for the first
    // update.
    if (recallProgress() == 1) run().hasEndedRecall = true;
    onFrame({this, &RecallNotice::update});
    touched.on(this, [this](const Touch& touch) {
        touch.stopPropagation(); // a node may lie beneath it
        if (!touch.lifted()) return;
        moveToChapterStart(run().nowRecallChapterInfo);
        remove();
    });
}

void RecallNotice::update()
{
    if (++frames_ % FramesAStep) return;
    if (recallProgress() == 1) {
        run().hasEndedRecall = true;
        // Leaving before the rotation is what stops the reels.
        return;
    }
    reels_[0]->rotation += ReelTurn;
    reels_[1]->rotation -= ReelTurn;
}

Recall_ing_Panel::Recall_ing_Panel(int type)
{
    // Taps go through to the node underneath.
    touchable = false;
    add(upright(image(concat("img_recall_0", type, "_bg")), 0));
    blink_ = add(at(BlinkCentre, centred(image("img_recall_03"))));
    bar_ = add(image("img_recall_04"));
    fullBar_ = add(image("img_recall_04_complete"));
    // The height is measured before upright turns the bar, so it is the thickness of the picture
    // as it lies.
    for (const auto& bar : {bar_, fullBar_}) upright(bar, bar->height());
    setLength(*bar_, BarLength * recallProgress());
    // The full bar gets its length once, as it is shown at the end alone.
    setLength(*fullBar_, BarLength);
    fullBar_->visible = false;
    add(at(HeadCentre, centred(image(concat("img_recall_0", type, "_head")))));
    percent_ = add(at(PercentPlace, make<Text>(Percent, "0")));
    onFrame({this, &Recall_ing_Panel::update});
}

void Recall_ing_Panel::update()
{
    if (++frames_ % FramesAStep) return;
    const double progress = recallProgress();
    fullBar_->visible = progress == 1;
    bar_->visible = !fullBar_->visible;
    if (fullBar_->visible) percent_->style.colour = DoneColour;
    setLength(*bar_, BarLength * progress);
    // The number is cut, so 0.999 still reads 99.
    percent_->text(concat(engine::toInt(progress * 100)));
    // The step runs through 20 values: 1 gives 0.9, 10 gives 0 and 20 gives 1 again. At two frames
    // a step, a blink takes 40 frames.
    blink_->alpha = std::abs(++blinkSteps_ % (2 * BlinkSteps) - BlinkSteps) / double(BlinkSteps);
}

/*
 * Draws a chapter's plate in layers and plays the two ways in which it unlocks. NodePlate swaps
 * whole layers: locked it has a ground and a lock, open it has a title and a completion line.
 * MainChapterPanel wraps a plate in a button and runs lockToOpen, flash, reveal and finish as a
 * chain, in which each step starts the next by a timer or a tween. SubChapterPanel is a plate
 * itself; it waits for its dialog, then lifts the lock and drops the title in, without a
 * completion line.
 */
#include "game/storymap/map/chapterpanels.h"
#include "engine/core/scheduler.h"
#include "game/resources/pictures.h"
#include "game/storymap/map/noderules.h"
#include "game/ui/askpopupwrapper.h"

namespace {

constexpr MenuText SideStoryOpened{413};

// From back to front: the light lies beneath the plate and the lock covers it.
enum Layer { Highlight, Ground, Title, Completion, Lock };

constexpr Point Centre{NodePlate::Width / 2, NodePlate::Height / 2};
constexpr Point DivisionPlace{12, 33}, TitlePlace{96, 12}, TitleAlone{96, 30}, DividerPlace{96, 53};
constexpr Point GaugePlace{100, 68}, PercentPlace{270, 59}, ClearCentre{210, 73}, KeyPlace{306, -14};
const TextStyle Division{.width = 72, .height = 32, .size = 22, .colour = Palette::Cream};
const TextStyle TitleStyle{.width = 230, .height = 38, .size = 22};
const TextStyle Percent{.width = 54, .height = 28, .size = 20, .align = Align::Right};

constexpr double PulseStep = 0.05, PulseLow = 0.5;

constexpr int FlashWaitFrames = 33;
constexpr Point FlashSize{324, 211};
constexpr double FlashAlpha = 0.8, FlashIn = 0.4, FlashHold = 0.3, FlashOut = 0.5;
constexpr double LockSeconds = 0.667, TitleWait = 0.8, TitleSeconds = 0.3, TitleScale = 1.5;

constexpr auto Silent = ButtonLook{.skin = {"storyMap_sub_shine"}, .sound = ""}.sized(NodePlate::Width, NodePlate::Height);

} // namespace

NodePlate::NodePlate(Chapter chapter) : chapter_(std::move(chapter)) { lockState(); }

// A type that has no pictures looks like an ordinary side story.
std::string NodePlate::look() const { return chapter_->type == "1" || chapter_->type == "3" ? chapter_->type : "2"; }

Ref<Container> NodePlate::makeGround() const
{
    const auto ground = make<Container>();
    ground->add(image("img_nav_bg_" + look()));
    ground->add(at(DivisionPlace, make<Text>(Division, chapter_->division)));
    return ground;
}

void NodePlate::lockState()
{
    // An open plate can be locked again, so whatever openState and setActiveChapter have put there
    // must go first.
    for (const Layer layer : {Highlight, Title, Completion}) drop(layer);
    put(Ground, makeGround());
    put(Lock, image("img_nav_lock_bg_" + look()));
}

void NodePlate::removeLock() { drop(Lock); }

Ref<Container> NodePlate::showTitle(Point place)
{
    // The title's face has a ground and number of its own. The bare ground keeps the plate visible
    // while that face fades in, and doesn't show the number twice.
    put(Ground, image("img_nav_bg_" + look())); // the number comes with the title
    const auto face = put(Title, makeGround());
    face->add(at(place, make<Text>(TitleStyle, chapter_->title)))->style.colour = titleColourOf(*chapter_);
    return face;
}

void NodePlate::openState(double rate)
{
    removeLock();
    showTitle(TitlePlace);
    // Here the face is opaque from the start, so the ground beneath it isn't needed.
    drop(Ground);
    showCompletion(rate);
}

void NodePlate::showCompletion(double rate)
{
    const auto line = put(Completion, make<Container>());
    line->add(at(DividerPlace, image(concat("img_nav_bg_", look(), "_line"))));
    // A finished chapter shows the clear mark in place of gauge, percentage and key.
    if (rate >= 1) {
        line->add(at(ClearCentre, centred(image("img_nav_clear"))));
        return;
    }
    if (NodeRules::needsKey(*chapter_)) line->add(at(KeyPlace, image("icon_map_key")));
    const double length = line->add(at(GaugePlace, image("img_nav_gauge_bg")))->width();
    // The fill is a share of the empty gauge's measured width, so 0.4 covers 40 percent of it. At
    // zero a side story keeps a sliver one unit wide, while a main chapter shows none.
    line->add(at(GaugePlace, image("img_nav_gauge")))->width(rate == 0 && !chapter_->isMainChapter() ? 1 : length * rate);
    line->add(at(PercentPlace, make<Text>(Percent, concat(percentOf(rate), "%"))));
}

void NodePlate::setActiveChapter()
{
    const auto picture = chapter_->isMainChapter() ? image("img_nav_ing") : image("img_nav_ing2");
    // The handler holds a plain pointer, since a Ref kept inside the picture's own handler would
    // keep the picture alive.
    Image* light = put(Highlight, at(Centre, centred(untouchable(picture)))).get();
    light->onFrame({light, [light, step = PulseStep](double) mutable {
                        light->alpha += step;
                        if (light->alpha <= PulseLow || light->alpha >= 1) step = -step;
                    }});
}

MainChapterPanel::MainChapterPanel(Chapter chapter) : BaseButton(Silent), plate(add(make<NodePlate>(std::move(chapter))))
{
    // At rest the button's own skin is invisible, and the plate alone is seen.
    upSkin()->alpha = 0;
}

void MainChapterPanel::lockToOpen(Callback<> onComplete)
{
    // A second call ends here, and its callback is dropped without being run.
    if (std::exchange(unlocked_, true)) return;
    onComplete_ = std::move(onComplete);
    // The plate may already be drawn open, and the flash needs a locked one to start from.
    plate->lockState();
    engine::afterFrames(FlashWaitFrames, {this, &MainChapterPanel::flash});
}

void MainChapterPanel::flash()
{
    flash_ = add(at(Centre, sized(FlashSize.x, FlashSize.y, centred(image("img_nav_bg")))));
    // The tween starts from the current alpha, so this must be zero before it begins.
    flash_->alpha = 0;
    tween(*flash_, FlashIn, {{flash_->alpha, FlashAlpha}}, {.done = {this, &MainChapterPanel::reveal}});
}

void MainChapterPanel::reveal()
{
    // The plate changes while the flash is at its strongest, which covers the swap. It opens at a
    // rate of 0. The flash takes 0.4 seconds to come, holds for 0.3 and fades in 0.5.
    plate->openState(0);
    engine::after(FlashHold, {this, [this] {
                                  tween(*flash_, FlashOut, {{flash_->alpha, 0}}, {.done = {this, &MainChapterPanel::finish}});
                              }});
}

void MainChapterPanel::finish()
{
    discard(flash_);
    plate->setActiveChapter();
    // The callback comes last, when the flash is gone and the light is on.
    onComplete_();
}

void SubChapterPanel::lockToOpen() { askPopup(SideStoryOpened(chapter_->title), {this, &SubChapterPanel::unlock}, false); }

void SubChapterPanel::unlock()
{
    // Both timers start together: the lock goes at 0.667 seconds, the title starts at 0.8 and has
    // landed at 1.1.
    engine::after(LockSeconds, {this, [this] { removeLock(); }});
    engine::after(TitleWait, {this, &SubChapterPanel::dropTitleIn});
}

void SubChapterPanel::dropTitleIn()
{
    // The title sits lower than in openState, as no gauge follows below it. Centring makes it
    // shrink from 1.5 towards its middle, not its corner.
    const auto face = at(Centre, centred(showTitle(TitleAlone)));
    face->alpha = 0;
    face->scale(TitleScale);
    tween(*face, TitleSeconds, {{face->alpha, 1}, {face->scaleX, 1}, {face->scaleY, 1}});
}

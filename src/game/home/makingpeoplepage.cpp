/*
 * Rolls the credits over changing pictures, then shows a logo and leaves. `init` loads the
 * pictures and `start` sets off the roll and the picture changes, both bound to `rolling_`, so
 * that `fadeOut` can stop them together before `showLogo`. `remove` undoes the frame rate and the
 * loaded pictures at whatever point the player leaves.
 */
#include "game/home/makingpeoplepage.h"
#include "game/base/gameinfo.h"
#include "game/home/introreplaypage.h"
#include "game/menu/backmenubutton.h"
#include "game/menu/menupagecontroller.h"
#include "game/resources/pictures.h"
#include "game/resources/resourcemanager.h"
#include "game/server/spinner.h"
#include "game/ui/buttonmanager.h"

namespace {

constexpr Point Centre{GameInfo::GAME_WIDTH / 2, GameInfo::GAME_HEIGHT / 2};
constexpr int Places = 10, Sheets = 8;
constexpr double UsualFrameRate = 30, WordsStart = 820;
constexpr double Slowest = 50, Fastest = 300, SpeedStep = 5; // the step is a frame's
constexpr double CrossFadeSeconds = 2, HoldSeconds = 5, LogoFadeSeconds = 1;

} // namespace

void MakingPeoplePage::init()
{
    add(darkSheet(1));
    // Any phase but the end counts as holding, so a moving finger keeps the text fast.
    touched.on(this, [this](const Touch& touch) { held_ = touch.phase != Touch::Ended; });
    const Callback<> loaded{this, [this, spinner = add(make<Spinner>())] {
                                spinner->remove();
                                start();
                            }};
    // Pictures that arrive after the player has left are let go again.
    resources().loadMaking({&resources(), [loaded] {
                                if (menu().currentMenuPageId() != MenuPageInfo::MAKING_PEOPLE) resources().removeMaking();
                                loaded();
                            }});
}

void MakingPeoplePage::start()
{
    places_ = add(make<Container>());
    words_ = add(at(0, WordsStart, make<Container>()));
    // Each sheet is placed at the height reached so far, which sets it right below the one before.
    for (int number = 1; number <= Sheets; ++number)
        words_->add(at(Centre.x, words_->height(), image(concat("making_txt", number))))->alignPivot(0.5, 0);
    backButton_ = add(onBus(make<BaseButton>(BackMenuButton)));
    fadeInPlace(1);
    onFrame({&rolling_, [this](double seconds) { roll(seconds); }});
    engine::Loop::getInstance().frameRate = FrameRate;
}

// The first place is shown only once.
void MakingPeoplePage::fadeInPlace(int number)
{
    for (const auto& former : places_->children())
        tween(*former, CrossFadeSeconds, {{former->alpha, 0}}, {.done = {former.get(), &DisplayObject::remove}});
    const auto place = places_->add(image(concat("making_img_", number)));
    place->alpha = 0;
    tween(*place, CrossFadeSeconds, {{place->alpha, 1}});
    // The next change comes after 2 + 5 = 7 seconds. Number 10 is followed by 2.
    engine::after(CrossFadeSeconds + HoldSeconds, {&rolling_, [this, number] { fadeInPlace(number < Places ? number + 1 : 2); }});
}

void MakingPeoplePage::roll(double seconds)
{
    // From 50 to 300 takes 50 frames of holding, and as many to slow down again.
    speed_ = std::clamp(speed_ + (held_ ? SpeedStep : -SpeedStep), Slowest, Fastest);
    words_->y -= speed_ * seconds;
    // The text is through when its lower edge passes the top: at a height of 4000, once `y` is
    // -4000.
    if (words_->y <= -words_->height()) fadeOut();
}

void MakingPeoplePage::fadeOut()
{
    // Without this `roll` would call `fadeOut` again on the next frame.
    rolling_.end();
    tween(*this, CrossFadeSeconds, {{places_->alpha, 0}, {backButton_->alpha, 0}}, {.done = {this, &MakingPeoplePage::showLogo}});
}

void MakingPeoplePage::showLogo()
{
    backButton_->visible = false;
    const auto logo = add(at(Centre, centred(image("making_logo"))));
    logo->alpha = 0;
    tween(*logo, LogoFadeSeconds, {{logo->alpha, 1}});
    const Callback<> leave{this, [this] { leaveMenuPage(*this); }};
    // Counted from the start of the fade-in: 1 second to appear, 5 to stay, then 1 to vanish
    // before the page asks to leave.
    engine::after(LogoFadeSeconds + HoldSeconds, {this, [=] { tween(*logo, LogoFadeSeconds, {{logo->alpha, 0}}, {.done = leave}); }});
}

void MakingPeoplePage::remove()
{
    if (ended()) return;
    rolling_.end();
    engine::Loop::getInstance().frameRate = UsualFrameRate;
    resources().removeMaking();
    BaseMenuPage::remove();
}

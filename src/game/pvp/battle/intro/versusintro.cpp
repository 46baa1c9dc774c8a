/*
 * Loads the two leaders' pictures and the background side by side, then builds and runs the
 * introduction. The pictures chain through loadPicture() and a timer; whichever of the two loads
 * ends last lets loaded() call build() and start advance() on each frame. A derived class enters
 * its parts through addLeader(), appearAt() and fadeIn(), and advance() works through those lists.
 */
#include "game/pvp/battle/intro/versusintro.h"
#include "engine/core/scheduler.h"
#include "game/base/gameinfo.h"
#include "game/resources/resourcemanager.h"

namespace {

constexpr Rect Leader{0, 0, 489, 727};
constexpr double Rush = 46, Creep = 0.69, PlateFade = 0.011; // a frame

} // namespace

VersusIntro::VersusIntro(BattleSides sides, double pause, Callback<> done) : sides_(std::move(sides)), pause_(pause), done_(std::move(done))
{
    loadPicture(0);
    resources().initPvpBg({this, &VersusIntro::loaded});
}

// One after the other, so that no frame has to take both.
void VersusIntro::loadPicture(int index)
{
    if (index == std::ssize(pictures_)) return loaded();
    // Even a side without a card waits for the timer, so loaded() cannot reach build(), which is
    // pure virtual here, while the constructor is still running.
    const Callback<> goOn{this, [=, this] { engine::setTimer(pause_, {this, [=, this] { loadPicture(index + 1); }}); }};
    const Card lead = side(index).team.getMainCharData();
    if (!lead) return goOn();
    pictures_[index] = make<CharBigImage_PVP_VS>(lead->charInfo(), goOn);
}

void VersusIntro::loaded()
{
    if (--loadsLeft_ > 0) return;
    build();
    onFrame({this, &VersusIntro::advance});
}

Ref<Container> VersusIntro::addLeader(int index, double y)
{
    const auto leader = leaders_[index] = add(at(index == 0 ? -Leader.width : GameInfo::GAME_WIDTH + Leader.width, y, make<Container>()));
    leader->scaleX = inward(index);
    appearAt(LeadersEnter, leader);
    if (const auto& picture = pictures_[index]; picture && picture->texture) leader->add(at(Leader, picture));
    return leader;
}

void VersusIntro::appearAt(int frame, const Ref<DisplayObject>& part)
{
    part->visible = false;
    entrances_.emplace(frame, part);
}

void VersusIntro::fadeIn(const Ref<DisplayObject>& part, double drift)
{
    part->alpha = 0;
    appearAt(PlatesAppear, part);
    drifting_.emplace_back(part, drift);
}

void VersusIntro::advance()
{
    if (++frame_ == LastFrame) {
        visible = false;
        done_();
        return remove();
    }
    for (const auto& [frame, part] : entrances_)
        if (frame == frame_) part->visible = true;
    // From frame 10 both leaders are moved, so build() must have called addLeader() for each side.
    // The rush covers 8 * 46 = 368 before the creep begins.
    for (int index = 0; index < std::ssize(leaders_) && frame_ >= LeadersEnter; ++index)
        leaders_[index]->x += inward(index) * (frame_ < LeadersSlowDown ? Rush : Creep);
    for (const auto& [part, drift] : drifting_) {
        if (frame_ < PlatesAppear) break;
        part->alpha += PlateFade;
        part->x += drift;
    }
    showFrame(frame_);
}

/*
 * Carries frames, drawing and touches to the two planes. A finger is given a chain of objects when
 * it comes down, and all its later touches go along that chain from the innermost object to the
 * plane, wherever the finger has moved since. Each touch passes through `dispatch`, cancelled ones
 * as an `Ended`, so that an object that heard a touch begin can also hear it end.
 */
#include "engine/display/stage.h"
#include "engine/core/scheduler.h"
#include "engine/display/painter.h"
#include "engine/graphics/renderer.h"
#include "engine/system/lifecycle.h"

namespace engine {

Stage::Stage() : root(make<Container>()), overlay(make<Container>())
{
    root->isPlane_ = overlay->isPlane_ = true;
    Scheduler::getInstance().tick.on(this, [this](double seconds) { sendFrame(*root, seconds); });
    Loop::getInstance().frame.on(this, [this](double seconds) { sendFrame(*overlay, seconds); });
    Lifecycle::getInstance().deactivate.on(this, &Stage::cancelTouches);
}

void Stage::sendFrame(DisplayObject& plane, double seconds)
{
    // Gathered beforehand, so that handlers may change the tree. An object that an earlier handler
    // took off the stage is passed over.
    DisplayObject::ObjectList listening;
    plane.gatherObjects(listening, [](const DisplayObject& object) { return object.needsFrames_; });
    for (const auto& object : listening)
        if (object->onStage()) object->frame_.emit(seconds);
}

Transform Stage::fitting() const
{
    // A screen of 1920 x 1200 gives min(1.5, 1.67) = 1.5, and bars of (1200 - 1080) / 2 = 60
    // pixels above and below. The offsets are rounded so that the plane starts on a whole pixel.
    const double scale = std::min(screenSize_.x / Width, screenSize_.y / Height);
    return {scale, 0, 0, scale, std::round((screenSize_.x - Width * scale) / 2), std::round((screenSize_.y - Height * scale) / 2)};
}

Rect Stage::viewport() const { return fitting()(Rect{0, 0, Width, Height}).rounded(); }

void Stage::resize(Point screenSize)
{
    if (screenSize.x < 1 || screenSize.y < 1 || screenSize == screenSize_) return;
    screenSize_ = screenSize;
    resized.emit();
}

void Stage::paint(Renderer& renderer) const
{
    renderer.begin(screenSize_);
    if (!hideRoot.held()) Painter(renderer, fitting(), viewport()).draw(*root);
    Painter(renderer, {}, {0, 0, screenSize_.x, screenSize_.y}).draw(*overlay);
}

void Stage::touch(int id, Touch::Phase phase, Point screen)
{
    if (phase == Touch::Began) press(id, screen);
    const auto finger = fingers_.find(id);
    if (finger == fingers_.end()) return;

    // The chain ends in its plane, which tells whose units the finger is in.
    const bool onRoot = finger->second->chain.back() == root;
    if (onRoot && hideRoot.held()) return cancel(id);
    dispatch({.phase = phase, .id = id, .stage = onRoot ? fitting().inverse()(screen) : screen});
}

// Finds what a new finger is on. One that comes down on a black bar is on nothing at all.
void Stage::press(int id, Point screen)
{
    // An id that comes down again without having lifted first ends its old touch.
    cancel(id);
    Point place = screen;
    DisplayObject* target = overlay->hitTest(overlay->toLocal(place));
    if (!target) {
        if (hideRoot.held() || !viewport().contains(screen)) return;
        place = fitting().inverse()(screen);
        target = root->hitTest(root->toLocal(place));
    }
    const auto finger = fingers_[id] = make<Finger>(Finger{.place = place});
    // Where nothing was hit, the chain is the root alone. The references keep the objects alive
    // until the finger is gone.
    for (DisplayObject* link = target ? target : root.get(); link; link = link->parent()) finger->chain.push_back(link->shared_from_this());
}

void Stage::cancel(int id)
{
    if (fingers_.contains(id)) dispatch({.phase = Touch::Ended, .id = id, .stage = fingers_[id]->place, .cancelled = true});
}

void Stage::cancelTouches()
{
    while (!fingers_.empty()) cancel(fingers_.begin()->first);
}

void Stage::cancelBeneath(const DisplayObject& sheet)
{
    if (fingers_.empty()) return;
    DisplayObject::ObjectList drawn;
    for (DisplayObject* plane : {root.get(), overlay.get()}) plane->gatherObjects(drawn, [](const DisplayObject&) { return true; });
    // Leaves what comes before the sheet in the list; the sheet, its children and all that follows
    // keep their touches.
    drawn.erase(std::ranges::find(drawn, &sheet, &Ref<DisplayObject>::get), drawn.end());
    // Goes through a copy, as `cancel` erases from the map.
    for (const auto& [id, finger] : std::map(fingers_))
        if (std::ranges::count(drawn, finger->chain.front())) cancel(id);
}

void Stage::dispatch(Touch touch)
{
    // Held here because the map's entry may go while the handlers run.
    const Ref<Finger> finger = fingers_.at(touch.id);
    touch.previous = std::exchange(finger->place, touch.stage);
    touch.target = finger->chain.front().get();
    // Erased before anyone hears of it: a handler that cancels this finger then finds nothing, and
    // the end is not sent twice.
    if (touch.phase == Touch::Ended) fingers_.erase(touch.id);

    for (const auto& object : finger->chain) {
        if (!object->removed_) object->touched.emit(touch);
        // If a handler cancelled the finger, the whole chain has already heard the end; the
        // parents must not get this older touch after it.
        const bool cancelledMeanwhile = touch.phase != Touch::Ended && !fingers_.contains(touch.id);
        if (touch.stopped || cancelledMeanwhile) break;
    }
}

} // namespace engine

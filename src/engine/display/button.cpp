/*
 * Turns touches into presses and keeps two skins at the button's size. The touched signal drives
 * touch(), which changes the state through changeState(), and that leads to showSkins(). A finger
 * is remembered from its first touch until letGo() forgets it.
 */
#include "engine/display/button.h"

namespace engine {
namespace {

enum Layer { UpSkin = -1000, DownSkin };

} // namespace

Button::Button(Ref<DisplayObject> upSkin, Ref<DisplayObject> downSkin)
{
    skins(std::move(upSkin), std::move(downSkin));
    touched.on(this, &Button::touch);
    // Otherwise a button taken off the stage in mid-press would come back still down.
    removedFromStage.on(this, &Button::letGo);
}

void Button::skins(Ref<DisplayObject> up, Ref<DisplayObject> down)
{
    for (const auto& [layer, skin] : {std::pair(UpSkin, up), std::pair(DownSkin, down)}) {
        if (!skin)
            drop(layer);
        else if (skin.get() != inLayer(layer))
            put(layer, skin);
    }
    showSkins();
}

DisplayObject* Button::upSkin() const { return inLayer(UpSkin); }
DisplayObject* Button::downSkin() const { return inLayer(DownSkin); }

void Button::width(double width)
{
    width_ = width;
    showSkins();
}

void Button::height(double height)
{
    height_ = height;
    showSkins();
}

Rect Button::contentBounds() const
{
    // With both sizes set the children no longer count, so a badge that sticks out does not widen
    // the touch area.
    if (width_ && height_) return {0, 0, *width_, *height_};
    const Rect natural = upSkin() ? upSkin()->boundsIn(this) : Container::contentBounds();
    return {natural.x, natural.y, width_.value_or(natural.width), height_.value_or(natural.height)};
}

void Button::changeState(State state)
{
    state_ = state;
    showSkins();
}

void Button::showSkins()
{
    DisplayObject* const showing = state_ == State::Down && downSkin() ? downSkin() : upSkin();
    for (DisplayObject* skin : {upSkin(), downSkin()}) {
        if (!skin) continue;
        skin->visible = skin == showing;
        if (width_) skin->width(*width_);
        if (height_) skin->height(*height_);
    }
}

void Button::touch(const Touch& touch)
{
    if (touch.phase == Touch::Began && !finger_) finger_ = touch.id;
    // An empty finger_ differs from any id, so moves that did not begin here are dropped, and so
    // is a second finger while the first is held.
    if (finger_ != touch.id) return;
    if (!reachable()) return letGo();

    const bool over = touch.over(*this);
    if (touch.phase == Touch::Ended) {
        // Let go before the signal, so listeners find the button up.
        letGo();
        if (over) triggered.emit();
    } else if (const State state = over ? State::Down : State::Up; state != state_) {
        changeState(state);
    }
}

void Button::letGo()
{
    finger_.reset();
    if (state_ != State::Up) changeState(State::Up);
}

} // namespace engine

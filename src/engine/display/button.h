#pragma once
#include "engine/display/container.h"

namespace engine {

// Down while the finger that began on it is over it; triggered when that finger is lifted there, even after a trip outside.
// A press does not count if the button or a parent has become untouchable or hidden meanwhile: that is how a list takes over a drag.
// Labels and badges are its children; the whole of its rectangle takes the touches.
class Button : public Container {
public:
    enum class State { Up, Down };

    explicit Button(Ref<DisplayObject> upSkin = {}, Ref<DisplayObject> downSkin = {});

    Signal<> triggered;
    State state() const { return state_; }

    // Beneath all other children, in place of the former ones. Without a down skin the up skin stays.
    void skins(Ref<DisplayObject> up, Ref<DisplayObject> down = {});
    DisplayObject* upSkin() const;
    DisplayObject* downSkin() const;

    // Setting them stretches the skins and leaves the scale alone. Until then it is as large as its up skin, or else its children.
    using DisplayObject::height, DisplayObject::width;
    void width(double) override;
    void height(double) override;
    Rect contentBounds() const override;
    DisplayObject* hitTest(Point local) override { return DisplayObject::hitTest(local); }

protected:
    // Override it for a look of your own, and call this one.
    virtual void changeState(State);

private:
    void touch(const Touch&);
    void letGo();
    void showSkins();

    State state_ = State::Up;
    std::optional<int> finger_;
    std::optional<double> width_, height_;
};

} // namespace engine

#pragma once
#include "game/base/display.h"
#include "game/guide/menurecords.h"

// What one step of a tutorial is shown with. The tutorial textures must be loaded.

// Dims the stage around a hole, which shrinks onto what the step is about. It is `ready` after a second.
class SpotLight : public Container {
public:
    SpotLight(const TutorialModel&, Callback<> ready);
    void centerTouchable(bool on) { hole_->touchable = on; }

private:
    void dimAround();

    std::array<Ref<Quad>, 4> shades_;
    Ref<Image> hole_;
};

// The step's words in a frame, with a tail on one side. Touches go through it.
struct TextBox : Container {
    explicit TextBox(const TutorialModel&);
};

// A speaker and their words on the dimmed stage. It is `ready` once the picture has come, or has not.
class CharBox : public Container {
public:
    CharBox(const TutorialModel&, Callback<> ready);

private:
    void show(const TutorialModel&, const Texture& speaker);
};

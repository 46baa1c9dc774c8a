/*
 * Holds the one field that receives typing and passes text and keys on to it. Each change of focus
 * runs through focus(), whether it comes from a touch elsewhere, the Enter key or the check at
 * each step.
 */
#include "engine/display/keyboard.h"
#include "engine/core/loop.h"
#include "engine/display/stage.h"
#include "engine/display/textinput.h"

namespace engine {

Keyboard::Keyboard()
{
    stage().root->touched.on(this, [this](const Touch& touch) {
        if (touch.phase == Touch::Began && touch.target != focused()) focus(nullptr);
    });
    Loop::getInstance().frame.on(this, [this] {
        if (!focused()) focus(nullptr);
    });
}

TextInput* Keyboard::focused() const { return field_ && field_->shown() ? field_.get() : nullptr; }

void Keyboard::focus(TextInput* field)
{
    // The check at each step ends here while no field is held, so restart is not sent again and
    // again.
    if (field == field_.get()) return;
    // The new field is in place before either one is told, so both find the same answer in
    // focused().
    const auto former = std::exchange(field_, field ? std::static_pointer_cast<TextInput>(field->shared_from_this()) : nullptr);
    if (field) field->focus(true);
    if (former && !former->ended()) former->focus(false);
    restart.emit();
}

std::optional<Rect> Keyboard::wanted() const
{
    if (!focused()) return {};
    const Rect box = field_->boundsIn(nullptr), view = stage().viewport();
    // With a viewport at x = 40, twice as wide as the stage, a box at x = 100 stands at 240. The
    // same scale serves the height.
    const double scale = view.width / Stage::Width;
    return Rect{view.x + box.x * scale, view.y + box.y * scale, box.width * scale, box.height * scale};
}

void Keyboard::type(std::string_view text)
{
    if (TextInput* field = focused()) field->type(text);
}

void Keyboard::compose(std::string_view text)
{
    if (TextInput* field = focused()) field->compose(text);
}

void Keyboard::press(EditKey key, bool shift)
{
    if (key == EditKey::Enter) return focus(nullptr);
    if (TextInput* field = focused()) field->press(key, shift);
}

} // namespace engine

#pragma once
#include "engine/core/geometry.h"
#include "engine/core/services.h"
#include "engine/core/signal.h"
#include <optional>
#include <string_view>

namespace engine {

class TextInput;

enum class EditKey { Left, Right, Home, End, Backspace, Delete, Enter, SelectAll, Copy, Cut, Paste };

// Leads what the player types to the field that has the focus; without one it is dropped. A touch on a field gives it the focus;
// Enter, a touch anywhere else or the field's leaving the screen takes it away.
class Keyboard : public Service<Keyboard> {
public:
    Keyboard();

    TextInput* focused() const;
    void focus(TextInput*); // or none
    Signal<> restart;       // the input method has to start afresh: what it was composing is in the field now, or was refused

    // Where text input is wanted, in the screen's pixels; none while no field has the focus.
    std::optional<Rect> wanted() const;

    void type(std::string_view text);
    void compose(std::string_view text); // the unfinished syllable or word of an input method, in place of the one before
    void press(EditKey, bool shift = false);

private:
    Ref<TextInput> field_; // let go at the next step once it has left the screen
};

} // namespace engine

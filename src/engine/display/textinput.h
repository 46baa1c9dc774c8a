#pragma once
#include "engine/display/container.h"
#include "engine/display/image.h"
#include "engine/display/keyboard.h"
#include "engine/display/text.h"

namespace engine {

// `{.allowed = "A-z0-9ㄱ-힣@.", .maxLength = 64}`
struct InputOptions {
    std::string allowed;  // letters and ranges of code points; empty allows all that can be printed
    size_t maxLength = 0; // in letters; 0 is no limit
    bool masked = false;  // shown as stars, and never copied
    std::string prompt;   // shown while it is empty and does not have the focus
    double padding = 0;   // on the left and on the right
    double promptSize = 20;
    uint32_t promptColour = 0x808080;
};

// One line that the player types into, as large as its style's box. What is too long slides to keep the caret in view.
class TextInput : public Container {
public:
    // The background, if any, is stretched over the box.
    explicit TextInput(TextStyle, InputOptions = {}, Ref<DisplayObject> background = {});

    Signal<> changed;            // by the player or by the program
    std::string text() const;    // with as much of what is still being composed as the options allow
    void text(std::string_view); // taken as it is: the options bind only the player

    Rect contentBounds() const override { return box_; }
    DisplayObject* hitTest(Point local) override { return DisplayObject::hitTest(local); }

private:
    friend class Keyboard;
    void focus(bool);
    void type(std::string_view);
    void compose(std::string_view);
    void press(EditKey, bool shift);

    void touch(const Touch&);
    void moveCaret(size_t to, bool selecting);
    std::u32string admitted(std::u32string) const;
    void replaceSelection(std::u32string_view);
    void show();
    void slide(double lineWidth, double caretX);
    size_t selectionBegin() const { return std::min(caret_, anchor_); }
    size_t selectionEnd() const { return std::max(caret_, anchor_); }

    const InputOptions options_;
    const Rect box_;
    const TextStyle style_;
    std::u32string letters_, composition_;
    size_t caret_ = 0, anchor_ = 0; // the selection lies between them
    bool focused_ = false;
    Owner blinking_;

    Ref<Container> line_;
    Ref<Text> label_;
    Ref<Quad> highlight_, caretMark_;
};

} // namespace engine

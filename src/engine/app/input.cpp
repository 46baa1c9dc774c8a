/*
 * Sorts SDL events into touches for the stage and edits for the keyboard. Presses and lifts go to
 * the stage at once, while moves wait in a map that keeps the latest place of each finger until
 * the next step, press or lift. The mouse and the wheel take the same path as fingers with
 * negative numbers. The caller runs beforeStep, the step and afterStep in that order, so that the
 * step sees fresh places and the text input follows the focus which the step left behind.
 */
#include "engine/app/input.h"
#include "engine/display/keyboard.h"
#include "engine/display/stage.h"
#include "engine/graphics/window.h"
#include "engine/system/lifecycle.h"
#include <SDL.h>

namespace engine {

// Real fingers count from 0.
enum : int { Mouse = -1, Mirrored = -2, PinchLeft = -3, PinchRight = -4 };

constexpr double PinchReach = 40;      // pixels from the pointer to each finger at first
constexpr double PinchPerNotch = 1.15; // how much they spread
constexpr int PinchSteps = 6;          // how long they stay down after the wheel has stopped

struct KeyMeaning {
    SDL_Keycode code;
    EditKey key;
    bool withControl = false;
};
constexpr KeyMeaning EditKeys[] = {
    {SDLK_LEFT, EditKey::Left},           {SDLK_RIGHT, EditKey::Right},   {SDLK_HOME, EditKey::Home},    {SDLK_END, EditKey::End},
    {SDLK_BACKSPACE, EditKey::Backspace}, {SDLK_DELETE, EditKey::Delete}, {SDLK_RETURN, EditKey::Enter}, {SDLK_KP_ENTER, EditKey::Enter},
    {SDLK_a, EditKey::SelectAll, true},   {SDLK_c, EditKey::Copy, true},  {SDLK_x, EditKey::Cut, true},  {SDLK_v, EditKey::Paste, true},
};

Input::Input(const Window& window) : window_(window)
{
    // SDL would otherwise make mouse events out of fingers and fingers out of the mouse, and one
    // press would arrive twice.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1"); // else a composition of more than ten kana comes in pieces
    SDL_StopTextInput();
    // With the box forgotten, the next afterStep sees a change and starts the text input anew,
    // even if the same field is still wanted.
    Keyboard::getInstance().restart.on(this, [this] {
        SDL_StopTextInput();
        typingAt_.reset();
    });
}

void Input::handle(const SDL_Event& event)
{
    const auto finger = [&](Touch::Phase phase) {
        // SDL gives a finger's place as a fraction of the window: 0.5 on a screen 1280 wide is
        // 640. The mask keeps the number from being negative, where it could meet those of the
        // mouse and the pinch.
        const Point size = stage().screenSize();
        touch(int(event.tfinger.fingerId & INT_MAX), phase, {event.tfinger.x * size.x, event.tfinger.y * size.y});
    };
    switch (event.type) {
    case SDL_FINGERDOWN: return finger(Touch::Began);
    case SDL_FINGERMOTION: return finger(Touch::Moved);
    case SDL_FINGERUP: return finger(Touch::Ended);
    case SDL_MOUSEMOTION: return mouse(Touch::Moved, event.motion.x, event.motion.y);
    case SDL_MOUSEWHEEL: return wheel(event.wheel.preciseY);
    case SDL_KEYDOWN: return key(event.key);
    case SDL_TEXTINPUT: return Keyboard::getInstance().type(event.text.text);
    case SDL_TEXTEDITING: return Keyboard::getInstance().compose(event.edit.text);
    // SDL hands over ownership of the extended text, so it is freed here, after the keyboard has
    // had it.
    case SDL_TEXTEDITING_EXT: Keyboard::getInstance().compose(event.editExt.text); return SDL_free(event.editExt.text);
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT)
            mouse(event.type == SDL_MOUSEBUTTONDOWN ? Touch::Began : Touch::Ended, event.button.x, event.button.y);
    }
}

void Input::touch(int id, Touch::Phase phase, Point place)
{
    if (phase == Touch::Moved) {
        moves_[id] = place;
        return;
    }
    // Waiting moves go first, so that a finger is pressed or lifted after the moves reported
    // before it.
    sendMoves();
    stage().touch(id, phase, place);
}

void Input::sendMoves()
{
    // The map is emptied before the stage hears of the moves, so a move noted meanwhile lands in
    // the new map, not in the one being walked.
    for (const auto& [id, place] : std::exchange(moves_, {})) stage().touch(id, Touch::Moved, place);
}

// The stage pays no heed to the moves of a finger that is not down.
void Input::mouse(Touch::Phase phase, int x, int y)
{
    pointer_ = {x * density(), y * density()};
    if (phase == Touch::Began) endPinch();
    touch(Mouse, phase, pointer_);
    // Only the press asks for Ctrl. Moves and lifts are sent regardless, so letting go of Ctrl
    // early cannot leave the second finger down. On a screen of 1280 by 720, (300, 200) is
    // mirrored to (980, 520).
    if (phase != Touch::Began || SDL_GetModState() & KMOD_CTRL) touch(Mirrored, phase, stage().screenSize() - pointer_);
}

void Input::wheel(double notches)
{
    if (notches == 0) return;
    const auto spread = [this](Touch::Phase phase) {
        touch(PinchLeft, phase, pinch_->centre - Point{pinch_->reach, 0});
        touch(PinchRight, phase, pinch_->centre + Point{pinch_->reach, 0});
    };
    if (!pinch_) {
        pinch_ = {pointer_, PinchReach};
        spread(Touch::Began);
    }
    // Two notches up take the reach from 40 to 46 and then 52.9; one notch down from 40 gives
    // about 34.8. The centre stays where the pinch began.
    pinch_->reach *= std::pow(PinchPerNotch, notches);
    pinch_->idleSteps = 0;
    spread(Touch::Moved);
}

// Cancelled, not lifted: the wheel must not press a button that lies under the pointer.
void Input::endPinch()
{
    pinch_.reset();
    stage().cancel(PinchLeft);
    stage().cancel(PinchRight);
}

void Input::key(const SDL_KeyboardEvent& event)
{
    const SDL_Keysym pressed = event.keysym;
    if (pressed.sym == SDLK_ESCAPE || pressed.sym == SDLK_AC_BACK) {
        if (!event.repeat) Lifecycle::getInstance().keyDown.emit(Lifecycle::BackKey);
        return;
    }
    const bool control = pressed.mod & (KMOD_CTRL | KMOD_GUI);
    const auto meaning = std::ranges::find(EditKeys, pressed.sym, &KeyMeaning::code);
    // Without Ctrl or Command, the letters in the table are left to arrive as typed text.
    if (meaning != std::end(EditKeys) && (control || !meaning->withControl))
        Keyboard::getInstance().press(meaning->key, pressed.mod & KMOD_SHIFT);
}

void Input::beforeStep()
{
    sendMoves();
    // A wheel event sets the count to 0, so the fingers outlast six steps and are cancelled before
    // the seventh.
    if (pinch_ && ++pinch_->idleSteps > PinchSteps) endPinch();
}

void Input::afterStep()
{
    const auto wanted = Keyboard::getInstance().wanted();
    if (wanted == typingAt_) return;
    const bool wasTyping = std::exchange(typingAt_, wanted).has_value();
    if (!wanted) return SDL_StopTextInput();

    const auto units = [this](double pixels) { return int(pixels / density()); };
    const SDL_Rect box{units(wanted->x), units(wanted->y), units(wanted->width), units(wanted->height)};
    SDL_SetTextInputRect(&box);
    // Going from one field to another only moves the box; the text input starts only when there
    // was none.
    if (!wasTyping) SDL_StartTextInput();
}

// The lower bound of 1 avoids a division by zero for a window without width. 2560 pixels over 1280
// units give 2.
double Input::density() const { return window_.pixelSize().x / std::max(window_.size().x, 1.); }

} // namespace engine

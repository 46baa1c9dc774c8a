/*
 * Drives the real main loop with SDL events and checks what the game hears of them: touches, keys,
 * text and changes between foreground and background. Most tests hand play a script of events,
 * which it pushes into SDL's queue step by step, while the fixture writes down each touch that
 * reaches the stage's root. The tests about timing call app.run themselves and measure how long it
 * takes. In both cases run returns only after something has ended the game.
 */
#include "engine/app/application.h"
#include "engine/core/scheduler.h"
#include "engine/display/image.h"
#include "engine/display/keyboard.h"
#include "engine/display/stage.h"
#include "engine/display/textinput.h"
#include "engine/system/lifecycle.h"
#include <SDL.h>
#include <csignal>
#include <gmock/gmock.h>
#include <thread>

using namespace engine;
using namespace std::chrono_literals;
using testing::ElementsAre;

namespace {

SDL_Event button(Uint32 type, int x, int y, Uint8 which = SDL_BUTTON_LEFT)
{
    return {.button{.type = type, .button = which, .x = x, .y = y}};
}
SDL_Event motion(int x, int y) { return {.motion{.type = SDL_MOUSEMOTION, .x = x, .y = y}}; }
// Positions are fractions of the window, as SDL reports fingers, while mouse events use pixels. On
// this 1280 by 720 stage 0.5, 0.5 is 640, 360.
SDL_Event finger(Uint32 type, int id, float x, float y) { return {.tfinger{.type = type, .fingerId = id, .x = x, .y = y}}; }
SDL_Event window(Uint8 what) { return {.window{.type = SDL_WINDOWEVENT, .event = what}}; }
SDL_Event key(SDL_Keycode code, Uint16 modifiers = 0, Uint8 repeat = 0)
{
    return {.key{.type = SDL_KEYDOWN, .repeat = repeat, .keysym{.sym = code, .mod = modifiers}}};
}
SDL_Event text(const char* typed)
{
    SDL_Event event{.type = SDL_TEXTINPUT};
    SDL_strlcpy(event.text.text, typed, sizeof event.text.text);
    return event;
}
// SDL copies the event into its queue, so a local will do. Pushing is also allowed from another
// thread, which the background test relies on.
void send(SDL_Event event) { SDL_PushEvent(&event); }

class MainLoop : public testing::Test, public Owner {
protected:
    MainLoop()
    {
        // SDL's queue is shared by the whole process, so events left by an earlier test would
        // otherwise turn up in this one.
        SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
        stage().root->touched.on(this, [this](const Touch& touch) {
            const char* phase = touch.cancelled ? "cancelled" : std::array{"began", "moved", "ended"}[touch.phase];
            heard.push_back(concat(phase, " ", int(touch.stage.x), " ", int(touch.stage.y)));
        });
    }

    // Runs the game with one list of events after each step, and ten steps more.
    void play(const std::vector<std::vector<SDL_Event>>& script)
    {
        loop.useSteppedClock();
        // The counter lives inside the listener and goes up once a frame. A script of two lists
        // ends the game in step 12, which leaves time for the last events to arrive.
        loop.frame.on(this, [&, step = size_t()]() mutable {
            if (step < script.size()) std::ranges::for_each(script[step], send);
            if (++step == script.size() + 10) exitGame();
        });
        app.run();
    }

    Services services;
    Loop& loop = Loop::getInstance();
    Lifecycle& lifecycle = Lifecycle::getInstance();
    Application& app = Application::getInstance();
    std::vector<std::string> heard;
};

TEST_F(MainLoop, StepsThirtyTimesASecondAndEndsWithTheCode)
{
    int steps = 0;
    // Sixteen steps have fifteen gaps of a thirtieth of a second between them, 500 ms in all. The
    // lower bound of 499 allows for rounding.
    loop.frame.on(this, [&] {
        if (++steps == 16) exitGame(3);
    });
    const double start = now();
    EXPECT_EQ(app.run(), 3);
    EXPECT_GE(now() - start, 499);
    EXPECT_LT(now() - start, 3000);
}

TEST_F(MainLoop, SleepsInTheBackgroundAndWakesAtOnce)
{
    int asleep = 0;
    std::jthread player;
    lifecycle.deactivate.on(this, [&] {
        // One step now takes ten seconds. The window is restored after 300 ms, so ending before
        // 8000 with no step counted as asleep shows that the event itself broke the wait.
        loop.frameRate = 0.1;
        loop.frame.on(this, [&] { loop.frameRate < 1 ? void(++asleep) : exitGame(); });
        player = std::jthread([] {
            std::this_thread::sleep_for(300ms);
            send(window(SDL_WINDOWEVENT_RESTORED));
        });
    });
    lifecycle.activate.on(this, [&] { loop.frameRate = 30; });
    send(window(SDL_WINDOWEVENT_MINIMIZED));
    app.run();
    EXPECT_EQ(asleep, 0);
    EXPECT_LT(now(), 8000);
}

TEST_F(MainLoop, OnlyMinimisingIsTheBackground)
{
    lifecycle.activate.on(this, [this] { heard.push_back("activate"); });
    lifecycle.deactivate.on(this, [this] { heard.push_back("deactivate"); });
    lifecycle.contextCreated.on(this, [this] { heard.push_back("context"); });
    // Losing focus and maximising leave no trace. Minimising cancels the held touch before
    // deactivate is heard, the second background event adds nothing, and the late button release
    // finds no touch to end.
    play({{window(SDL_WINDOWEVENT_FOCUS_LOST), window(SDL_WINDOWEVENT_MAXIMIZED), button(SDL_MOUSEBUTTONDOWN, 5, 5)},
          {window(SDL_WINDOWEVENT_MINIMIZED), {.type = SDL_APP_WILLENTERBACKGROUND}},
          {{.type = SDL_RENDER_DEVICE_RESET}, window(SDL_WINDOWEVENT_RESTORED), button(SDL_MOUSEBUTTONUP, 5, 5)}});
    EXPECT_THAT(heard, ElementsAre("began 5 5", "cancelled 5 5", "deactivate", "context", "activate"));
}

TEST_F(MainLoop, ClosingTheWindowEndsTheGame)
{
    send({.type = SDL_QUIT});
    EXPECT_EQ(app.run(), 0);
}

TEST_F(MainLoop, ASignalEndsTheGameEvenInTheBackground)
{
    // With ten seconds to a step, finishing before 8000 means that the signal cut the wait short.
    loop.frameRate = 0.1;
    later({this, [] { std::raise(SIGTERM); }});
    EXPECT_EQ(app.run(), 0);
    EXPECT_LT(now(), 8000);
}

TEST_F(MainLoop, TheLeftButtonIsAFingerThatMovesOnceAStep)
{
    // The right button and moves with nothing pressed are ignored. Two moves in one step become
    // one, at 15, but a move still waiting at the release is delivered before the touch ends.
    play({{motion(1, 1), button(SDL_MOUSEBUTTONDOWN, 2, 2, SDL_BUTTON_RIGHT), button(SDL_MOUSEBUTTONDOWN, 10, 20)},
          {motion(11, 20), motion(15, 20)},
          {motion(30, 20), button(SDL_MOUSEBUTTONUP, 30, 20), motion(40, 40)}});
    EXPECT_THAT(heard, ElementsAre("began 10 20", "moved 15 20", "moved 30 20", "ended 30 20"));
}

TEST_F(MainLoop, RealFingersKeepApart)
{
    // Finger 7 has been lifted, so its later motion is dropped. Finger 8 goes on to 0.75 of 1280,
    // which is 960.
    play({{finger(SDL_FINGERDOWN, 7, 0.5, 0.5), finger(SDL_FINGERDOWN, 8, 0.25, 0.25), finger(SDL_FINGERUP, 7, 0.5, 0.5)},
          {finger(SDL_FINGERMOTION, 7, 0, 0), finger(SDL_FINGERMOTION, 8, 0.75, 0.25)}});
    EXPECT_THAT(heard, ElementsAre("began 640 360", "began 320 180", "ended 640 360", "moved 960 180"));
}

TEST_F(MainLoop, ControlAddsAMirroredFinger)
{
    // The second finger mirrors the first through the centre at 640, 360, so 600, 300 gives 680,
    // 420. The modifier state is global to SDL and must be cleared again for later tests.
    SDL_SetModState(KMOD_LCTRL);
    play({{button(SDL_MOUSEBUTTONDOWN, 600, 300), button(SDL_MOUSEBUTTONUP, 500, 300)}});
    SDL_SetModState(KMOD_NONE);
    EXPECT_THAT(heard, ElementsAre("began 600 300", "began 680 420", "ended 500 300", "ended 780 420"));
}

TEST_F(MainLoop, TheWheelPinchesAndPressesNothing)
{
    // Two fingers start 40 to either side of the pointer and move apart. Positions are cut to
    // whole numbers, hence 552 and 447. They end as cancelled, so nothing counts as pressed.
    play({{motion(500, 300), {.wheel{.type = SDL_MOUSEWHEEL, .preciseY = 2}}}});
    EXPECT_THAT(heard,
                ElementsAre("began 460 300", "began 540 300", "moved 552 300", "moved 447 300", "cancelled 447 300", "cancelled 552 300"));
}

TEST_F(MainLoop, KeysReachTheFieldAndEscapeIsTheBackKey)
{
    std::vector<int> keys;
    lifecycle.keyDown.on(this, [&](int code) { keys.push_back(code); });
    const auto field = stage().root->add(make<TextInput>(TextStyle{.width = 300, .height = 40}));
    Keyboard::getInstance().focus(field.get());
    // Control+A selects "old", so "lampx" replaces it. The plain A key adds nothing because
    // letters arrive as text events, and Backspace takes the x. The repeated Escape isn't passed
    // on, which leaves two back keys.
    play({{text("old"), key(SDLK_a, KMOD_LCTRL), text("lampx"), key(SDLK_a), key(SDLK_BACKSPACE)},
          {key(SDLK_ESCAPE), key(SDLK_ESCAPE, 0, 1), key(SDLK_AC_BACK)}});
    EXPECT_EQ(field->text(), "lamp");
    EXPECT_TRUE(SDL_IsTextInputActive());
    EXPECT_THAT(keys, ElementsAre(Lifecycle::BackKey, Lifecycle::BackKey));
}

TEST_F(MainLoop, ALongCompositionArrivesWhole)
{
    constexpr char Words[] = "あかりをともすひとのなまえ";
    const auto field = stage().root->add(make<TextInput>(TextStyle{.width = 300, .height = 40}));
    Keyboard::getInstance().focus(field.get());
    // The thirteen kana take 39 bytes in UTF-8, more than the 32 of SDL's ordinary editing event.
    // The extended event carries a pointer that its receiver must free with SDL_free, hence the
    // SDL_strdup.
    play({{{.editExt{.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup(Words)}}, key(SDLK_RETURN)}});
    EXPECT_EQ(field->text(), Words);
}

} // namespace

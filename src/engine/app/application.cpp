#include "engine/app/application.h"
#include "engine/app/input.h"
#include "engine/core/loop.h"
#include "engine/display/stage.h"
#include "engine/graphics/texturefile.h"
#include "engine/graphics/window.h"
#include "engine/system/lifecycle.h"
#include <SDL.h>
#include <atomic>
#include <csignal>

namespace engine {

// A signal that another thread receives wakes nobody, so it is looked for this often, in milliseconds.
constexpr double LongestSleep = 250;

namespace {

// While it lives, Ctrl+C and a plain `kill` end the game in good order. A second one ends it at once.
class Interruption {
public:
    Interruption()
    {
        came = false;
        for (const int signal : Signals) std::signal(signal, note);
    }
    ~Interruption()
    {
        for (const int signal : Signals) std::signal(signal, SIG_DFL);
    }

    static inline std::atomic<bool> came;

private:
    static constexpr int Signals[] = {SIGINT, SIGTERM};
    static void note(int signal)
    {
        came = true;
        std::signal(signal, SIG_DFL);
    }
};

} // namespace

Application::Application(WindowOptions options)
    : window_(std::make_unique<Window>(options.title, options.width, options.height)), input_(std::make_unique<Input>(*window_))
{
    Screen::getInstance().isOpen = renderer();
    stage().resize(window_->pixelSize());
}

Application::~Application() = default;

Renderer* Application::renderer() const { return window_->renderer(); }

int Application::run()
{
    const Interruption interruption;
    Loop& loop = Loop::getInstance();
    for (double due = loop.now(); renderer() && !loop.exitCode(); due = awaitStep(due)) {
        input_->beforeStep();
        loop.step();
        input_->afterStep();
        if (active_ && !window_->offscreen()) draw();
    }
    return loop.exitCode().value_or(EXIT_FAILURE);
}

// Handles events until the next step is due, and gives that time. The frame rate may change meanwhile: it does when the window is restored.
double Application::awaitStep(double lastDue)
{
    Loop& loop = Loop::getInstance();
    for (SDL_Event event;;) {
        while (SDL_PollEvent(&event)) handle(event);
        if (Interruption::came) loop.exit(0);

        const double period = 1000 / loop.frameRate, left = lastDue + period - loop.now();
        if (loop.exitCode() || loop.stepped() || left < -period) return loop.now(); // steps that were missed are not made up for
        if (left <= 0) return lastDue + period;
        const int sleep = int(std::ceil(std::min(left, LongestSleep)));
        if (window_->offscreen())
            SDL_Delay(sleep); // there SDL cannot wait for events, and would look for them a thousand times a second
        else
            SDL_WaitEventTimeout(nullptr, sleep);
    }
}

void Application::handle(const SDL_Event& event)
{
    switch (event.type) {
    case SDL_QUIT: return exitGame();
    case SDL_APP_WILLENTERBACKGROUND: return setActive(false);
    case SDL_APP_DIDENTERFOREGROUND: return setActive(true);
    case SDL_RENDER_DEVICE_RESET: return recreateContext();
    case SDL_WINDOWEVENT: break;
    default: return input_->handle(event);
    }

    switch (event.window.event) {
    case SDL_WINDOWEVENT_MINIMIZED: return setActive(false);
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_MAXIMIZED: return setActive(true);
    case SDL_WINDOWEVENT_SIZE_CHANGED: return stage().resize(window_->pixelSize());
    case SDL_WINDOWEVENT_EXPOSED: exposed_ = true;
    }
}

void Application::setActive(bool active)
{
    if (std::exchange(active_, active) == active) return;
    exposed_ = true;
    Lifecycle& lifecycle = Lifecycle::getInstance();
    (active ? lifecycle.activate : lifecycle.deactivate).emit();
}

bool Application::draw()
{
    if (!renderer()) return false;
    stage().paint(*renderer());
    const bool isNew = std::exchange(exposed_, false) || renderer()->changed();
    if (isNew) {
        renderer()->submit();
        window_->show();
    }
    renderer()->uploadAhead();
    return isNew;
}

Bitmap Application::picture()
{
    if (!renderer()) return {};
    stage().paint(*renderer());
    renderer()->submit();
    exposed_ = true; // the window has not shown this frame
    return renderer()->read();
}

void Application::recreateContext()
{
    window_->recreateContext();
    if (renderer()) Lifecycle::getInstance().contextCreated.emit();
}

} // namespace engine

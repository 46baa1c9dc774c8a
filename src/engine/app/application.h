#pragma once
#include "engine/core/services.h"
#include "engine/graphics/bitmap.h"

union SDL_Event;

namespace engine {

class Renderer;

struct WindowOptions {
    std::string title;
    int width = 1280, height = 720;
};

// The window and the main loop: hands input to the stage, steps the game and draws what has changed.
// Made on first use, so a test that never asks for a picture never opens a GPU context.
class Application : public Service<Application> {
public:
    explicit Application(WindowOptions = {});
    ~Application() override;

    // Plays on the real clock until the game is ended; gives the exit code.
    int run();
    // What the screen shows now.
    Bitmap picture();
    // Shows the stage, unless it looks as it did the last time; tells whether it drew. Off screen, `run` leaves this out.
    bool draw();
    // What happens when the system has taken the GPU context away; `Lifecycle::contextCreated` tells of it.
    void recreateContext();

    Renderer* renderer() const; // none if no window could be opened

private:
    double awaitStep(double lastDue);
    void handle(const SDL_Event&);
    void setActive(bool);

    std::unique_ptr<class Window> window_;
    std::unique_ptr<class Input> input_;
    bool active_ = true;
    bool exposed_ = true; // the window has lost what it showed
};

} // namespace engine

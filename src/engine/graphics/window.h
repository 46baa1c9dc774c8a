#pragma once
#include "engine/graphics/renderer.h"

struct SDL_Window;

namespace engine {

// A window, or its likeness off screen, with a GPU context and the renderer that draws into it.
class Window {
public:
    Window(const std::string& title, int width, int height);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    Renderer* renderer() const { return renderer_.get(); } // none if the window could not be opened; the log says why
    bool offscreen() const;
    Point size() const;      // in the units of the mouse
    Point pixelSize() const; // more than that on a dense screen
    void show();             // what the renderer has submitted
    void recreateContext();

private:
    void dropContext();

    SDL_Window* window_ = nullptr;
    void* context_ = nullptr;
    std::unique_ptr<Renderer> renderer_;
};

} // namespace engine

#include "engine/graphics/window.h"
#include "engine/core/log.h"
#include <SDL.h>

extern "C" [[gnu::weak]] void __lsan_do_leak_check(); // there only in a build with the sanitizers

namespace engine {

// The graphics driver stays loaded until the program ends. Once it is unloaded, all that it has kept for itself looks like a leak,
// so the search for leaks comes first.
static bool startVideo()
{
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"); // until the game asks to keep the screen awake
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    std::atexit([] {
        if (__lsan_do_leak_check) __lsan_do_leak_check();
        SDL_Quit();
    });
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    for (const auto channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE}) SDL_GL_SetAttribute(channel, 8);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    return SDL_GL_LoadLibrary(nullptr) == 0;
}

Window::Window(const std::string& title, int width, int height)
{
    static const bool started = startVideo();
    constexpr auto Flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    if (started) window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, Flags);
    recreateContext();
}

Window::~Window()
{
    dropContext();
    if (window_) SDL_DestroyWindow(window_);
}

void Window::dropContext()
{
    renderer_ = nullptr;
    if (context_) SDL_GL_DeleteContext(std::exchange(context_, nullptr));
}

void Window::recreateContext()
{
    dropContext();
    if (window_) context_ = SDL_GL_CreateContext(window_);
    if (!context_) return logError("Window", "cannot draw with OpenGL ES 3.0: ", SDL_GetError());
    SDL_GL_SetSwapInterval(1);
    renderer_ = std::make_unique<Renderer>();
}

bool Window::offscreen() const { return SDL_GetCurrentVideoDriver() == std::string_view("offscreen"); }

Point Window::size() const
{
    int width = 0, height = 0;
    SDL_GetWindowSize(window_, &width, &height);
    return Point(width, height);
}

Point Window::pixelSize() const
{
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window_, &width, &height);
    return Point(width, height);
}

void Window::show() { SDL_GL_SwapWindow(window_); }

} // namespace engine

#pragma once
#include "engine/core/services.h"
#include "engine/core/signal.h"

namespace engine {

// What happens to the program as a whole. The window tells it in play; tests and scenarios call it themselves.
class Lifecycle : public Service<Lifecycle> {
public:
    static constexpr int BackKey = 0x1000016; // the phone's back key; Escape on a desktop

    Lifecycle()
    {
        activate.on(this, [this] { active_ = true; });
        deactivate.on(this, [this] { active_ = false; });
    }

    bool active() const { return active_; } // in the foreground

    Signal<> activate, deactivate; // the background is a minimised window, not one that has merely lost the focus
    Signal<int> keyDown;
    Signal<> contextCreated; // the GPU context was lost and has been created anew; every texture is right again

private:
    bool active_ = true;
};

} // namespace engine

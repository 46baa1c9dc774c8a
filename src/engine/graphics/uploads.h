#pragma once
#include "engine/core/services.h"
#include <deque>

namespace engine {

class Surface;

// The pictures that were loaded before their screen is shown, in the order in which they go to the GPU.
struct Uploads : Service<Uploads> {
    std::deque<std::weak_ptr<Surface>> waiting;
};

} // namespace engine

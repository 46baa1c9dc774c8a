#pragma once
#include "engine/system/files.h"

namespace engine {

// The name under which FFmpeg knows this system's cameras.
constexpr auto CaptureDriver = "v4l2";

// The machine's first camera. Where it has only ones that the user may not open, the first of those, so that they can be told why.
std::optional<Path> firstCaptureDevice();

} // namespace engine

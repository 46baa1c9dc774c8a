#pragma once
#include "engine/graphics/bitmap.h"
#include "engine/system/files.h"
#include "game/base/prelude.h"
#include <chrono>
#include <stop_token>

// The game's side of the second program, "FaceDetectorWorker". Each search starts one and ends it; src/facefinder tells what they say.
struct FaceFinder {
    engine::Path program;
    std::stop_token giveUp;
    std::chrono::milliseconds timeLimit{10'000};

    // One of the faces, in the photo's pixels. None also if the program is missing, dies or stays silent. It blocks until then.
    std::optional<Rect> find(const engine::Bitmap& photo) const;
};

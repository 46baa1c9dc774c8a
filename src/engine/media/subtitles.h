#pragma once
#include "engine/core/strings.h"

namespace engine {

struct SubtitleCue {
    double start = 0, end = 0; // seconds
    std::string text;          // lines are separated by "\n"
    bool operator==(const SubtitleCue&) const = default;
};

// The cues of an SRT file, in the file's order. What is not a cue is passed over.
std::vector<SubtitleCue> parseSubtitles(std::string_view srt);

} // namespace engine

#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

bool isKana(char32_t);

// How well a letter begins a line.
enum class LineBreak : uint8_t { Never, InWord, Good };

// For each letter. Korean breaks only after spaces. Japanese breaks between phrases, and by the strict rules within one that is longer
// than the line. No paragraph leaves a single letter for its last line.
std::vector<LineBreak> lineBreaks(std::u32string_view, bool japanese);

} // namespace engine

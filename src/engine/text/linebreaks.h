#pragma once
#include <string_view>
#include <vector>

namespace engine {

bool isKana(char32_t);

// For each letter, whether a line may begin with it. Japanese follows the strict rules; Korean breaks only after spaces.
std::vector<bool> lineBreaks(std::u32string_view, bool japanese);

} // namespace engine

/*
 * Keeps the carried tools in a vector whose positions are the slots, so taking one out closes the
 * gap and renumbers those behind it.
 */
#include "game/chapter/rules/toolbag.h"

#include <algorithm>

bool ToolBag::hasTool(const std::string& code) const { return std::ranges::find(tools, code) != tools.end(); }

void ToolBag::addTool(const std::string& code)
{
    if (!code.empty() && tools.size() < SLOT_COUNT) tools.push_back(code);
}

int ToolBag::removeTool(const std::string& code)
{
    const auto found = std::ranges::find(tools, code);
    if (found == tools.end()) return -1;
    // Worked out before the erase, which makes `found` invalid.
    const int slot = int(found - tools.begin());
    tools.erase(found);
    return slot;
}

std::optional<std::string> ToolBag::checkMix(size_t first, size_t second, const Recipes& recipes) const
{
    // A tool cannot be mixed with itself, and testing the larger slot covers both.
    if (first == second || std::max(first, second) >= tools.size()) return {};
    const std::string &one = tools[first], &other = tools[second];
    std::optional<std::string> result;
    for (const ToolsMixModel& recipe : recipes)
        if ((recipe.Code1 == one && recipe.Code2 == other) || (recipe.Code1 == other && recipe.Code2 == one)) result = recipe.Result;
    return result;
}

bool ToolBag::mix(size_t first, size_t second, const Recipes& recipes)
{
    const auto result = checkMix(first, second, recipes);
    if (!result) return false;
    // The two go first, so that a full bag has room for what they make.
    tools.erase(tools.begin() + std::max(first, second));
    // The higher slot went first, so this index is still right: with slots 2 and 5, erasing 2
    // first would have moved 5 to 4.
    tools.erase(tools.begin() + std::min(first, second));
    addTool(*result);
    return true;
}

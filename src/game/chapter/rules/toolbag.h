#pragma once
#include "game/guide/chapterrecords.h"

// What the player carries through a case: up to fifteen tools, without gaps, in the order in which they came.
struct ToolBag {
    static constexpr size_t SLOT_COUNT = 15;
    using Recipes = std::vector<ToolsMixModel>;

    std::vector<std::string> tools; // their codes, by slot

    bool hasTool(const std::string& code) const;
    void addTool(const std::string& code);   // a full bag takes nothing
    int removeTool(const std::string& code); // takes the first copy and tells its slot, or -1; the others move up

    // What the tools in two slots make together, in either order. The last recipe that fits holds.
    std::optional<std::string> checkMix(size_t first, size_t second, const Recipes&) const;
    // Takes both and puts what they make behind the rest; false, and no change, if they make nothing.
    bool mix(size_t first, size_t second, const Recipes&);

    bool operator==(const ToolBag&) const = default;
};

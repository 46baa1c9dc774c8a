/*
 * Finds the effect and sounds of a skill by looking for its id in a table of inclusive ranges. Ids
 * 9 to 36 must stay in groups of four, because the rule engine works out a lucky skill's
 * replacement from them by arithmetic, and it takes the rank from the `first` of the lucky row.
 */
#include "game/chapter/rules/skilltable.h"

using enum SkillUse::Kind;
using enum SkillUse::Raises;

// Sounds for the click. Rows that leave theirs out get the empty default and stay silent.
constexpr auto Refilled = "Sound_48", Healed = "Sound_57", Shielded = "Sound_58", Wary = "Sound_59", Readied = "Sound_61",
               Strengthened = "Sound_62";

// clang-format off
constexpr SkillUse Skills[] = {
    {0,   0,   Refill, Nothing,      Refilled},
    {1,   1,   None,   Nothing,      "",           "Sound_49"},
    {2,   2,   None,   Nothing,      "",           "Sound_50"},
    {3,   3,   Buff,   AllStats,     Strengthened, "Sound_51"},
    {4,   4,   None,   Nothing,      "",           "Sound_52"},
    {5,   5,   None,   Nothing,      "",           "Sound_53"},
    {6,   6,   None,   Nothing,      "",           "Sound_54"},
    {7,   7,   None,   Nothing,      "",           "Sound_55"},
    {8,   8,   None,   Nothing,      "",           "Sound_56"},
    {9,   12,  Vigour, Action,       Strengthened},
    {13,  16,  Buff,   Pointer,      Strengthened},
    {17,  20,  Buff,   Sense,        Strengthened},
    {21,  24,  Buff,   Conversation, Strengthened},
    {25,  28,  Heal,   Action,       Healed},
    {29,  32,  Buff,   Defense,      Shielded},
    {33,  36,  Buff,   TrapDefense,  Wary},
    {41,  44,  Ready,  Nothing,      Readied},
    {45,  48,  Buff,   Defense},
    {49,  52,  Buff,   Action},
    {53,  56,  Buff,   Pointer},
    {57,  60,  Buff,   Sense},
    {61,  64,  Buff,   Conversation},
    {85,  88,  Lucky},
    {89,  92,  Buff}, // these revive
    {105, 107, Refill, Nothing,      Refilled},
    {108, 110, None,   Nothing,      "",           "Sound_49"},
    {111, 113, None,   Nothing,      "",           "Sound_50"},
    {114, 116, Buff,   AllStats,     Strengthened, "Sound_51"},
    {117, 119, None,   Nothing,      "",           "Sound_52"},
    {120, 122, None,   Nothing,      "",           "Sound_53"},
    {123, 125, None,   Nothing,      "",           "Sound_54"},
    {126, 128, None,   Nothing,      "",           "Sound_55"},
    {129, 131, None,   Nothing,      "",           "Sound_56"},
};
// clang-format on

SkillUse SkillUse::of(int skillCode)
{
    // The ranges do not overlap, so the order of the rows does not matter. Id 18 falls into 17 to
    // 20 and is a buff on `Sense`.
    for (const SkillUse& use : Skills)
        if (use.first <= skillCode && skillCode <= use.last) return use;
    // An id in a gap, such as 37, gets kind `None`, on which `clickSkill` does nothing.
    return {};
}

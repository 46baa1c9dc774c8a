// The overlay that explains the game.
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "tests/drive/scenario.h"

namespace {

// The first command takes a number, the other two take a word, and the forced one goes to an
// object of its own. The condition asks isShown again at each check.
const Topic Tutorials{
    {
        {"teach", [](Scenario&, Words& words) { tutorials().systemShow(words.integer(), {}, true); }},
        {"teach step", [](Scenario&, Words& words) { tutorials().show(words.word()); }},
        {"teach forced", [](Scenario&, Words& words) { forcedTutorial().force(words.word()); }},
    },
    {{"tutorial", [](Game&, Words&) -> Condition { return [] { return tutorials().isShown(); }; }}},
};

} // namespace

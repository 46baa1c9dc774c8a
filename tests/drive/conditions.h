#pragma once
#include "tests/drive/game.h"
#include "tests/drive/words.h"

// What `expect` and `until` ask about: `text "Story"`, `no popup`, `scene 1`.
using Condition = std::function<bool()>;
Condition readCondition(Game&, Words&);

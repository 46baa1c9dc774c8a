#pragma once
#include "engine/app/application.h"
#include "engine/graphics/renderer.h"
#include "tests/drive/game.h"

inline void drawToTheEnd()
{
    engine::Application::getInstance().draw();
    engine::Application::getInstance().renderer()->finish();
}

// As in a window. A scenario draws nothing by itself, and the first frame that is timed would pay for all the screens before it.
inline void drawEveryFrame(Game& game)
{
    game.frame = [] {
        engine::Loop::getInstance().step();
        drawToTheEnd();
    };
}

#include "game/base/scenes.h"

void changeScreen(SceneChangeParams params)
{
    auto& navigation = Navigation::getInstance();
    engine::betweenFrames({&navigation, [&navigation, params = std::move(params)] { navigation.changeScreen.emit(params); }});
}

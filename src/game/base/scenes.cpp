#include "game/base/scenes.h"
#include "engine/display/stage.h"
#include "game/base/gameinfo.h"
#include "game/base/layers.h"

void changeScreen(SceneChangeParams params)
{
    auto& navigation = Navigation::getInstance();
    // The screen that is about to go answers no more touches, or what they open would lie over the next one.
    const auto sheet = layers().spinnerSprite->add(engine::covering(make<Quad>(GameInfo::GAME_WIDTH, GameInfo::GAME_HEIGHT, 0, 0)));
    engine::betweenFrames({&navigation, [&navigation, sheet, params = std::move(params)] {
                               sheet->remove();
                               navigation.changeScreen.emit(params);
                           }});
}

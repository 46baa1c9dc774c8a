#pragma once
#include "game/base/scenes.h"

// Keeps the one scene that is live. Others ask for a change with `changeScreen`.
class SceneManager : public Service<SceneManager> {
public:
    // Ends the live scene and starts the one asked for. For an id without a scene, the live one stays.
    void changeScene(const SceneChangeParams&);
    void removeScene(); // with its dialogs; the current id stays until the next scene starts

    int getCurrentSceneId() const { return Navigation::getInstance().currentSceneId; }
    const Ref<IScene>& getCurrentScene() const { return scene_; }

    // The game goes to the background, and comes back.
    void stop();
    void resume();

private:
    Ref<IScene> scene_;
};

/*
 * Swaps scenes by clearing the old one with its dialogs and tutorial layer, then building,
 * initialising and starting the next, which joins the display last.
 */
#include "game/shell/scenemanager.h"
#include "game/base/layers.h"
#include "game/ui/popupmanager.h"

void SceneManager::changeScene(const SceneChangeParams& params)
{
    if (!scenes().knows(params.id)) return logWarning("SceneManager", "there is no scene ", params.id);
    removeScene();

    auto& navigation = Navigation::getInstance();
    scene_ = scenes().getScene(params.id);
    scene_->init();
    if (params.id == SceneInfo::SCENE_TITLE) ++navigation.titleCount;
    scene_->start(params);
    logDebug("SceneManager", "scene ", params.id, " has started");
    // Written after `start`, so a scene that reads the current id during its own `init` or `start`
    // still finds the previous one.
    navigation.currentSceneId = params.id;
    layers().sceneSprite->add(scene_);
}

void SceneManager::removeScene()
{
    discard(scene_);
    popups().leaveScene();
    layers().tutorialSprite->removeChildren();
}

void SceneManager::stop()
{
    if (scene_) scene_->gameStop();
}

void SceneManager::resume()
{
    if (scene_) scene_->resume();
}

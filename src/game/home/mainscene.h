#pragma once
#include "game/base/events.h"
#include "game/base/scenes.h"

class MenuDescription;

// The main menu, where the player arrives after the login and after every game: one page at a time in the frame of the bars.
class MainScene : public IScene {
public:
    void init() override;
    void start(const SceneChangeParams&) override;
    int currentSceneId() const override { return SceneInfo::SCENE_MAIN; }
    void backKeyPress() override;
    void resume() override;
    void remove() override;

private:
    void startMenuPage(int page);
    void showNews();
    void advance();
    void describe(const MenuDescriptionRequest&);

    Ref<MenuDescription> menuDescription_;
    double lastFrame_ = 0; // milliseconds
};

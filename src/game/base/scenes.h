#pragma once
#include "game/base/display.h"
#include "game/base/factory.h"

namespace SceneInfo {
constexpr int SCENE_NONE = -1, SCENE_TITLE = 0, SCENE_MAIN = 1, SCENE_SHOP = 2, SCENE_GAMENAVI = 3, SCENE_STORYMODE = 4;
constexpr int SCENE_BONUSGAME = 5, SCENE_CHAPTER_RESULT = 6, SCENE_CHAPTER_GAME = 7, SCENE_BONUSGAME_RESULT = 8;
constexpr int SCENE_RESTART = 9; // no scene: the common textures are loaded anew, then the title starts
} // namespace SceneInfo

struct MenuPageData;

// Which scene comes next, and what it starts with.
struct SceneChangeParams {
    int id = SceneInfo::SCENE_NONE;
    int menuPage = 0;                 // the main menu opens this page
    Ref<MenuPageData> menuPageData{}; // and hands it this
    Json param{};                     // the reply that a result scene shows
    bool bonusGame = false;
    int bonusGameType = 0;
    double score = 0, time = 0;
    bool bRefresh = false; // start the scene anew even if it is the live one
};

// Asks for another scene. The change is made between frames, in the order asked, so a scene may ask from its own handlers.
void changeScreen(SceneChangeParams);

// What fills the screen: the title, the main menu, a chapter, a battle or a result. Each visit makes a new one; `remove` ends it.
class IScene : public Container {
public:
    virtual void init() = 0;
    virtual void start(const SceneChangeParams&) { } // after `init`, with what the change was asked with
    virtual int currentSceneId() const = 0;
    void changeScene(int id) { changeScreen({.id = id}); }

    virtual void backKeyPress() { }
    virtual void gameStop() { } // the game goes to the background
    virtual void resume() { }   // and has come back
};

// Makes a scene by its id. Each room adds its own: `scenes().add<Title>(SceneInfo::SCENE_TITLE)`.
class SceneFactory : public Factory<IScene> {
public:
    Ref<IScene> getScene(int id) const { return create(id); }
};

// What the scene manager hears of the rooms below it, and what they may know of it.
struct Navigation : Service<Navigation> {
    Signal<const SceneChangeParams&> changeScreen; // sent between frames
    SceneFactory factory;

    int currentSceneId = SceneInfo::SCENE_NONE;
    int titleCount = 0;      // title scenes started so far; counted after the title's `init`
    bool induceJoin = false; // a guest has agreed to make an account: the next title opens its join page
};

inline SceneFactory& scenes() { return Navigation::getInstance().factory; }

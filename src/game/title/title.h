#pragma once
#include "game/base/scenes.h"
#include "game/title/loginchain.h"

// The first scene, and the one to which every end of a login leads back. On the first visit of a run it downloads and loads behind
// changing pictures. Then it shows the terms until they are accepted, and its pages: start, e-mail login and joining.
class Title : public IScene {
public:
    void init() override;
    int currentSceneId() const override { return SceneInfo::SCENE_TITLE; }
    void backKeyPress() override;
    void remove() override;

private:
    using Page = TitleSceneEvent::Page;

    void downloaded();
    void ready();
    void showPage(Page, bool withSavedId = false);
    void movePage(Page, bool withSavedId);
    void firstPage();
    void popupJoin(TitleSceneEvent::Purpose);

    LoginChain login_;
    std::vector<Page> pageStack_; // the last is on the screen
    Ref<DisplayObject> logo_;
};

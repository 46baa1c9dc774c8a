#pragma once
#include "game/base/scenes.h"

class ChapterLoader;
class InvestigationController;
struct IvtRuleFile;

// The chosen chapter: the loading banner while its files are fetched and read, and then the case. For the chapter whose recall is
// running it shows the recall instead.
class StoryModeScene : public IScene {
public:
    void init() override;
    int currentSceneId() const override { return SceneInfo::SCENE_STORYMODE; }
    void backKeyPress() override;
    void remove() override;

    const Ref<InvestigationController>& controller() const { return controller_; } // none until its files are loaded

private:
    void download();
    void loadTextures();
    void loadChapter();
    void ivtLoadComplete(const std::optional<IvtRuleFile>&);
    void loadRecall();
    void showRecall();
    void cannotPlay();
    void releaseInvestigation();

    bool isRecall_ = false, isBackkeyAble_ = false;
    Ref<ChapterLoader> loader_;
    Ref<InvestigationController> controller_;
};

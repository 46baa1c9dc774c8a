#pragma once
#include "game/base/display.h"

class BaseGpuPopup;
struct ButtonClickData;
struct Entrance;
class InvestigationUi;
class RuleEngine;
class Tools;
namespace engine {
struct Skeleton;
}

// Minds the HUD of a running chapter: it steps aside for a dialogue, opens the bag and the scene picker when it is the player's turn,
// and runs the pause menu.
class UiController : public Owner {
public:
    UiController(Ref<InvestigationUi>, RuleEngine&, std::string chapterCode); // the engine outlives it
    void init();                                                              // once the chapter's files are loaded

    const Ref<Tools>& tools() const { return tools_; }
    const std::string& selectCode() const { return selectCode_; } // the tool that was used last

    bool isPause() const { return isPause_; } // also behind the options
    void gameStop();

    void checkSceneBtnVisible(); // the move button shows only where there is somewhere to go
    void showEffect();           // the gauge is filled up again

private:
    void showParts(bool);
    std::vector<Entrance> waysOut() const;
    void openPicker();
    void openBag();
    void closeTools(const std::string& code);
    void toggleSecondEye();

    void togglePause();
    void openPauseMenu();
    void pauseMenuClicked(const ButtonClickData&);
    void resume();
    void openOptions();
    void leave(const char* event, int menuPage);

    const Ref<InvestigationUi> ui_;
    RuleEngine& engine_;
    const std::string chapterCode_;
    Ref<Tools> tools_;
    Ref<const engine::Skeleton> effects_;
    Ref<BaseGpuPopup> pauseMenu_;
    std::string selectCode_;
    bool isPause_ = false;
};

#pragma once
#include "game/base/display.h"
#include "game/guide/menurecords.h"
#include "game/player/account.h"
#include <set>

// The one overlay that explains the game, above scenes and dialogs: a screen's book of pages, or a step that leads the player's hand.
// It goes without a word when its scene ends. Callbacks come a step later, and once.
class TutorialManager : public AccountRecord<TutorialManager> {
public:
    // The pages of that type, unless the player has read them. Forced, they are shown all the same and not recorded.
    void systemShow(int type, Callback<> removeCallback = {}, bool force = false);
    // One step. If it links on to another, its callback is dropped.
    void show(const std::string& code, Callback<> removeCallback = {});
    // Ends what is shown, unrecorded, and goes on with a linked step. The callback stands in for the stored one.
    void remove(Callback<> removeCallback = {});
    Callback<> removeCallBackUI;

    bool isShown() const { return view_ && !view_->ended(); }
    bool isTutorial() const { return isShown() && holdsScreen_; }
    std::string targetObject() const { return step_ ? step_->object_code : ""; }
    bool ingameTutorial = false; // in a bonus game every book is forced

    // What has been completed. The main tutorials are the server's own to record.
    static bool isClearTutorial(const std::string& code);
    static bool checkTutorialList(const std::string& code); // whether it is a main one
    static void saveTutorial(const std::string& code, Callback<> done = {});
    static void saveServerTutorial(const std::string& code, Callback<> done = {});
    static void resetTutorial();
    static void allClear();

    // Whether that forced tutorial is under way, and not at its last step.
    static bool checkChapterRestart();
    static bool checkChapterRecall();

private:
    void newView();
    void showViews();
    void endOnTap(DisplayObject&);
    static bool stepsAreDone();

    Ref<Container> view_;
    std::optional<TutorialModel> step_;
    std::set<std::string> skipped_; // since a step was last shown, so that a ring of links ends
    bool holdsScreen_ = false, texturesLoaded_ = false;
};

inline TutorialManager& tutorials() { return TutorialManager::getInstance(); }

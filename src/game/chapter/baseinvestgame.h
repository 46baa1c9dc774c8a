#pragma once
#include "game/api/userdataserver.h"
#include "game/base/display.h"

struct ButtonClickData;

// What a small game inside a chapter would derive from. There is none yet.
class BaseInvestGame : public Container {
public:
    // The game calls `started` once it is ready to be played, and `ended` with its outcome.
    void startGame(Callback<> started, Callback<const UserDataServer::ChapterEnd&> ended);
    virtual void update(double seconds) { elapsed_ = seconds; }
    virtual void loadGameData(const Json&) { }
    virtual void gameEnd() { }
    virtual void resetGame() { }

    void gameStop();          // the back key, the pause button, or the way to the background
    virtual void resume() { } // back from there
    void resumeGame();        // the pause menu's first button

    void saveKey(std::string key) { key_ = std::move(key); }
    double getScore() const { return score_; }

protected:
    virtual void createObject() { }
    virtual void initGame() { }
    virtual void initStop() { isStopped_ = true; }
    virtual void removeStop() { isStopped_ = false; }
    virtual void initResumeReady() { isResumeReady_ = true; }
    virtual void removeResumeReady() { isResumeReady_ = false; }

    virtual void createChapterGameHelp() { }
    virtual void onChapterGameHelpComplete() { }
    void removeChapterGameHelp();

    Callback<> started_;
    Callback<const UserDataServer::ChapterEnd&> ended_;
    double elapsed_ = 0, score_ = 0;
    bool isStopped_ = false, isResumeReady_ = false;
    std::string key_;
    int level_ = 0; // the chapter's

    int helpType_ = 0;
    bool isHelpSeen_ = false;
    Ref<DisplayObject> help_;

private:
    void onGameMenuHandler(const ButtonClickData&);
};

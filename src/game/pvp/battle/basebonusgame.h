#pragma once
#include "game/base/display.h"
#include "game/base/events.h"

class ChapterGameHelp;

// What the bonus-game scene runs. It keeps the score, and stops behind the pause menu once it has said that its play has begun.
class BaseBonusGame : public Container {
public:
    // Both may come before the start.
    virtual void loadGameData(const Json& /* battleData */) { }
    void saveKey(std::string key) { szKey_ = std::move(key); }

    // `started` comes once, when it is ready for `update`; `ended` once, with what the server is to hear of it.
    void startGame(Callback<> started, Callback<Json> ended);
    virtual void update(double /* seconds */) { }

    int getScore() const;
    void gameStop();          // opens the pause menu, unless it is stopped already
    virtual void resume() { } // the application is back from the background
    void remove() override;   // releases the textures of the bonus games

protected:
    explicit BaseBonusGame(int helpType = 0) : helpType_(helpType) { }

    virtual void initGame() = 0;
    void gameEnd(Json report = Json::object()) { std::exchange(ended_, {})(std::move(report)); }
    void score(int); // without its sign

    bool isStopped() const { return stopped_; } // as it is at first
    void removeStop() { stopped_ = false; }
    virtual void resumed() { } // from the pause menu

    bool wasHelpViewed() const { return helpViewed_; } // before this start, or since
    void createChapterGameHelp(Callback<> closed);     // above the game, until the player closes it
    void removeChapterGameHelp();

    std::string szKey_;

private:
    void onGameMenuHandler(const ButtonClickData&);
    void resumeGame();
    void openPauseMenu();

    const int helpType_;
    Callback<Json> ended_;
    std::vector<int> digits_{0}; // of the score, the units first
    bool stopped_ = true, resumeDone_ = false, helpViewed_ = false;
    Ref<ChapterGameHelp> help_;
};

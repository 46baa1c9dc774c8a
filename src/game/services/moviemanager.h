#pragma once
#include "engine/media/subtitles.h"
#include "game/base/display.h"

class MovieControllerv;
class MoviePlayer;
class SubtitleView;

// Plays a chapter's movie over the whole screen, with subtitles in the player's language; a tap brings up its controls.
// Meanwhile the game beneath is hidden and stands still. Silencing the music is the caller's business.
class MovieManager : public Service<MovieManager> {
public:
    // It has ended, was skipped or cannot be played, and the game runs again.
    Signal<> completeMovie;

    void init(const std::string& videoFileName); // a storage name, "video/prologue.mp4"; in place of the one that is playing
    void reset();                                // ends it without a word
    bool isPlay() const { return bool(screen_); }
    const Ref<MovieControllerv>& movieController() const { return player_; }

    void openPlayer(); // the controls
    void closePlayer();
    bool isOpenPlayer() const;

private:
    void addControls();
    void loadSubtitles(const std::string& videoFileName);
    void fit();
    void update();

    void pause(bool);
    void jumpBack();
    void jumpAhead();
    void skip();
    void close();

    Ref<Container> screen_; // owns all that one movie waits for
    Ref<Quad> backdrop_;
    Ref<MovieControllerv> player_;
    Ref<MoviePlayer> controls_;
    Ref<SubtitleView> subtitles_;
    std::vector<engine::SubtitleCue> cues_;
    std::vector<Hold> holds_;
    double usedAt_ = 0; // the position at which the controls were last used
};

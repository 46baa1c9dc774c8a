#pragma once
#include "engine/system/files.h"
#include "game/base/display.h"
#include <deque>

namespace engine {
class Video;
}

// A video file as a picture at its own size, with its sound. It plays on either plane of the stage until it is removed.
// Times are seconds, and 0 while they are not known.
class MovieControllerv : public Image {
public:
    Signal<> finished;            // it has paused at its end; at once if the file is missing or damaged
    std::deque<double> cuePoints; // rising times, at each of which it pauses once

    // In place of what is playing. Without `bOption` it keeps to 16:9, whatever size the player has chosen for movies.
    virtual void initPlayVideo(engine::Path, bool bOption = true);
    void playVideo(engine::Path); // another file, as loud and as large as this one
    void remove() override;

    Rect screenArea() const; // where it belongs on the upper plane

    double getTime() const;
    double getDuration() const;

    void pauseVideo();
    void resumeVideo();
    bool isPuase() const;
    void seekingVideo(double time); // it plays on from there, also if it was paused
    bool isSeekComplete() const;
    void beginVideo();   // from the start
    void restartVideo(); // opens the file anew and goes on where it was

    void checkSound(); // as the player's option says; until then it is heard
    void soundon();    // unless that option is off
    void mute();

protected:
    engine::Path file_;
    bool mayFillScreen_ = true;

private:
    void stop();
    void watchTime();
    void finish();

    Ref<engine::Video> video_;
    bool over_ = false;
};

// The player of the opening movie: it shows nothing of the first half second, and starts over if no picture has come after two.
class MovieController : public MovieControllerv {
public:
    static engine::Path openingMovie(); // installed with the program

    void initPlayVideo(engine::Path, bool bOption = true) override;

private:
    void reveal();
    void retry();

    Owner attempt_;
};

#pragma once
#include "engine/system/files.h"
#include "game/base/display.h"

namespace engine {
class Video;
}

// A video file as a picture at its own size, with its sound. It plays on either plane of the stage until it is removed.
// Times are seconds, and 0 while they are not known.
class MovieControllerv : public Image {
public:
    Signal<> finished; // it has paused at its end; at once if the file is missing or damaged

    virtual void initPlayVideo(engine::Path); // in place of what is playing
    void remove() override;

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

private:
    void stop();
    void watchForEnd();
    void finish();

    Ref<engine::Video> video_;
    bool over_ = false;
};

// The player of the opening movie: it shows nothing of the first half second, and starts over if no picture has come after two.
class MovieController : public MovieControllerv {
public:
    static engine::Path openingMovie(); // installed with the program

    void initPlayVideo(engine::Path) override;

private:
    void reveal();
    void retry();

    Owner attempt_;
};

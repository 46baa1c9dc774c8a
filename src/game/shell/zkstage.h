#pragma once
#include "engine/core/scheduler.h"
#include "game/base/scenes.h"

// The root of the game. It starts the services behind the splash, carries out scene changes and restarts, hands the back key to the
// live scene, and hides and silences everything while the game is in the background.
class ZKStage : public Service<ZKStage> {
public:
    void start();
    // Ways to the title that the game does not take at present.
    void startWithIntro();   // through the opening movie, unless this build has shown it
    void startWithLoading(); // through the boot loading

private:
    void startChangeScene();
    void onChangeScreen(const SceneChangeParams&);
    void onKeyDown(int key);
    void checkNetworkState();

    void onDeactivate();
    void onActivate();
    void onFrame();
    void resume();

    bool restarting_ = false;
    Hold stopped_;            // the scheduler, while the game is in the background
    engine::Agenda resuming_; // what waits behind the waiting image,
    int frames_ = 0;          // by the frames in the foreground
    Ref<Image> BMStartBg;
};

#pragma once
#include "game/menu/basemenupage.h"

class BaseButton;

// The credits: words roll over places that fade into each other, faster under a finger, and the logo closes them.
class MakingPeoplePage : public BaseMenuPage {
public:
    static constexpr double FrameRate = 60;

    void init() override;
    void remove() override;

private:
    void start();
    void fadeInPlace(int number);
    void roll(double seconds);
    void fadeOut();
    void showLogo();

    Ref<Container> places_, words_;
    Ref<BaseButton> backButton_;
    Owner rolling_;
    double speed_ = 0;
    bool held_ = false;
};

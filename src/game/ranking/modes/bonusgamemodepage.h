#pragma once
#include "game/menu/basemenupage.h"

// A blank panel of the carousel. It glides to the place that it has been given, turning and fading on the way.
class BonusGamePanel : public Quad {
public:
    explicit BonusGamePanel(int position);
    void moveOn(); // one place to the left, and from the first to the last
    void step();

private:
    int position_;
};

// A carousel of seven panels, which move on every three seconds.
class BonusGameModePage : public BaseMenuPage {
public:
    void init() override;
    void update(double milliseconds) override;

private:
    std::vector<Ref<BonusGamePanel>> panels_;
    double waited_ = 0;
};

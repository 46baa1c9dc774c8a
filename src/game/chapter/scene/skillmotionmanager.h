#pragma once
#include "game/base/display.h"

// The three short motions that mark what came of a tap: a flash of success, the pop of a wrong answer and the shake of an empty object.
// The scene takes no touches while one of them plays.
class SkillMotionManager : public Service<SkillMotionManager> {
public:
    enum Kind { SKILL_SUCCESS, SKILL_FAIL, EMPTY_OBJECT };

    void init(Ref<Container> view); // they play on top of all that is in it
    void remove();

    // Without a view nothing happens. One that is running starts anew, and its former `onComplete` is dropped.
    void start(Kind, Point, Callback<> onComplete = {});
    bool isWorking() const { return working_; } // until the frame after the last row

private:
    struct Motion {
        Ref<Image> picture;
        Point place;
        std::optional<int> nextRow; // while it runs
        Callback<> onComplete;
    };

    void update();
    void step(Kind);

    Ref<Container> view_;
    std::array<Motion, 3> motions_;
    Owner frames_;
    bool working_ = false;
};

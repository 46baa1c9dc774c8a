#pragma once
#include "game/base/prelude.h"

// How each kind of reward (a value of `RewardInfo`, as the guide tables give it) is named and drawn. An empty texture is no picture.
struct RewardKind {
    struct Picture {
        const char* texture = "";
        double scale = 1;
    };

    int kind = -1;
    int nameId = -1;              // in MenuScript
    const char* listPicture = ""; // in the lists of level-up, rank and storybook rewards
    Picture tag{}, attendance{};
    int attendanceId = -1;       // in PopupScript; without one the calendar shows the name
    Point attendanceAside{4, 2}; // how far the picture lies from the middle there

    static const RewardKind& of(int kind); // an unknown one has neither name nor pictures
    std::string name() const;
    std::string attendanceText(int amount) const;
};

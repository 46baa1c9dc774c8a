#pragma once
#include "engine/display/progressbar.h"
#include "game/base/display.h"

// The player's way to the next level, as a bar and in percent. A touch tells it in numbers, wherever the finger is lifted.
class UserLevelInfo : public Container {
public:
    UserLevelInfo();

private:
    void show();
    void describe(const Touch&) const;

    Ref<engine::ProgressBar> bar_;
    Ref<Text> percent_;
    std::string desc_;
};

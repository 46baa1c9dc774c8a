#pragma once
#include "engine/display/button.h"
#include "game/base/display.h"

// A bonus game to choose: its track number, its picture and its name. Covered and deaf while it is locked, or above the player's level.
class MiniGameSelectSlot : public engine::Button {
public:
    struct Data {
        int bonusType = 0;
        std::string imageName, name;
        bool locked = false;
        int track = 0, level = 7;
    };

    explicit MiniGameSelectSlot(const Data&);

private:
    void close(uint32_t colour, double opacity, const std::string& why);
    void open(int bonusType);
};

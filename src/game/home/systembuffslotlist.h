#pragma once
#include "game/base/display.h"

// The icons of the events that are running, in the order in which they were found to have begun. A tap tells what one brings.
class SystemBuffSlotList : public Container {
public:
    SystemBuffSlotList();

private:
    class SystemBuffSlot;
    void countFrame();
    void check();

    std::vector<Ref<SystemBuffSlot>> slots_;
    int frames_ = 0;
};

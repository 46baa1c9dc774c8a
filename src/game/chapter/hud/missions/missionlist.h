#pragma once
#include "game/ui/basebutton.h"

// The mission button in the lower left corner, from behind which a tap slides out what is to be done next.
class MissionList : public Container {
public:
    MissionList();

    // In place of the former one, with the marker that its row names. It opens for so many seconds, if any.
    void addMission(const std::string& missionCode, int closeTime = 0);
    void delMission();
    void loadMisstion(const std::string& missionCode); // only its text; none for the empty code
    bool isOpen() const { return isOpen_; }

private:
    void slide(bool open);
    void addNewMark();
    void addPointer();
    void pulse(double alpha);
    void bob();

    bool isOpen_ = false;
    Owner countdown_;
    Ref<BaseButton> button_;
    Ref<Image> box_, marker_;
    Ref<Text> text_;
};

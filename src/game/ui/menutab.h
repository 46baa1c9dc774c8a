#pragma once
#include "game/ui/menupagetab.h"

// The tab of the menu's framed pages and of the mailbox, 172 x 61. It lights up under the finger, and can wear the badge for something new.
class MenuTab : public LabelTab {
public:
    static constexpr double Width = 172, Height = 61;

    explicit MenuTab(const std::string& label);

    void newMark(bool shown);

private:
    Ref<Image> mark_;
};

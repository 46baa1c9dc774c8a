#pragma once
#include "game/menu/tabbedpage.h"

// The missions: daily, weekly and lasting ones. A tab wears the badge while it has a reward to claim.
class StoryBookPage : public TabbedPage {
public:
    void init() override;

private:
    void loaded();
    void markTabs();
};

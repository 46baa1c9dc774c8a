#pragma once
#include "game/menu/tabbedpage.h"

// The friends page: the player's friends on one tab, and on the other those who might become friends.
class FriendMgrPage : public TabbedPage {
public:
    void init() override;

private:
    void loaded();
};

// The friends, ranked by how far they have come, with the player among them.
class GameFriendContent : public MenuPageContent {
public:
    GameFriendContent();
    void viewOn() override;

private:
    void updateSlate();

    Ref<Text> counter_;
};

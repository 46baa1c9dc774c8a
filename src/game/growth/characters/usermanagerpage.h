#pragma once
#include "game/growth/lists/inventorypage.h"
#include "game/player/chardata.h"

// All the player's characters: the main one first, then one that is away on a recall. A tap leads to a character's own page.
class UserManagerPage : public InventoryPage {
public:
    void init() override;

private:
    void loadPicture();
    void build();
    void order();
    void leaveLineUp(const Card&);

    void open(const Owned&) override;
    bool maySell(const Owned&) override;
    void sell(const std::vector<Owned>&) override;
    void sortPicked(int) override;
    void inventoryChanged(bool dropped) override;
};

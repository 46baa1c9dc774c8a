#pragma once
#include "game/growth/lists/listpage.h"
#include "game/growth/lists/menuselldisplay.h"

// A whole inventory beside a character's picture. The player can buy more room, and in sell mode pick up to ten things for a sale.
class InventoryPage : public ListPage {
protected:
    void addPicture(const CharData&, Callback<> arrived);
    void addInventory(Ref<PossessionGrid>, int criterion, int order);
    virtual void enterSellMode();
    void resetSellMode();

private:
    virtual void open(const Owned&) = 0; // a tap outside sell mode
    virtual bool maySell(const Owned&) { return true; }
    virtual void sell(const std::vector<Owned>&) = 0;

    void tapped(const Owned&) override;
    void pick(const Owned&);
    void showSellMode(bool on);

    std::vector<Owned> picks_; // in the order of picking
    Ref<BaseButton> selectButton_, cancelButton_;
    Ref<MenuSellDisplay> sellBar_;
};

#pragma once
#include "game/menu/basemenupage.h"
#include "game/shop/shopitemslotlist.h"
#include "game/ui/menupagecontent.h"
#include "game/ui/menupagecontentmgr.h"
#include "game/ui/menupagetab.h"

// A tab of the shop, whose name turns to gold while it is chosen.
class ShopMenuTab : public LabelTab {
public:
    explicit ShopMenuTab(const std::string& name);
    void disable() override;

private:
    void light(bool) override;
};

// What one tab shows: the products of its shop type. Their stars rise only while they are seen.
class ShopContent : public MenuPageContent {
public:
    explicit ShopContent(int shopType);

    const int shopType;
    const Ref<ShopItemSlotList> list;

    void viewOn() override;
    void viewOff() override;
};

// The shop: draws, cubic, tickets and gold, a tab each. Its cards keep the prices that held when it was opened.
class ShopPage : public BaseMenuPage {
public:
    void init() override;
    void selectTab(int shopType) override { tabs_.selectContent(shopType); }
    int selectedTab() const override { return tabs_.currentSelectIndex; }

private:
    MenuPageContentMgr tabs_;
};

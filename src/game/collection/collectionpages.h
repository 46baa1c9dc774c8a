#pragma once
#include "game/menu/tabbedpage.h"

// Opens a page of albums on the tab that was shown last, or on its first if it has no such tab.
class CollectionContentMgr : public MenuPageContentMgr {
public:
    void selectContent(int index) override;
};

// The album of characters and that of keycuts, under two tabs.
class CollectionPage : public TabbedPage {
public:
    CollectionPage() : TabbedPage(make<CollectionContentMgr>()) { }
    void init() override;
};

// The album of keycuts alone, before a hanging.
class HiddenCollectionPage : public BaseMenuPage {
public:
    void init() override;

private:
    void addHanging();

    CollectionContentMgr contents_;
};

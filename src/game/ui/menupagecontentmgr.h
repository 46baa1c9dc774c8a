#pragma once
#include "game/ui/menupagecontent.h"
#include "game/ui/menupagetab.h"

// Pairs tabs with contents and shows the content whose tab was tapped. A member of the page, which places both and removes them.
class MenuPageContentMgr : public Owner {
public:
    // Tab i and content i belong together. Numbers the tabs, hides the contents and selects the first.
    void init(std::vector<Ref<MenuPageTab>>, std::vector<Ref<MenuPageContent>>);
    void remove(); // lets go of both

    virtual void selectContent(int index); // also reports the visit to analytics
    int currentSelectIndex = -1;           // writing it switches nothing
    Ref<MenuPageContent> currentContent() const { return has(currentSelectIndex) ? contentList_[currentSelectIndex] : nullptr; }

protected:
    void switchTo(int index); // without the report
    bool has(int index) const { return index >= 0 && index < int(std::min(tabList_.size(), contentList_.size())); }

    std::vector<Ref<MenuPageTab>> tabList_;
    std::vector<Ref<MenuPageContent>> contentList_;
};

/*
 * Lays out a framed page and its tab row, then hands tabs and contents to the manager. `addTabs`
 * goes before `showContents`, which passes on the tabs made so far.
 */
#include "game/menu/tabbedpage.h"

constexpr Point FirstTab{48, 113};

TabbedPage::TabbedPage(Ref<MenuPageContentMgr> manager) : menuContentMgr_(std::move(manager)) { add(at(Frame, scale9(FrameSkin))); }

void TabbedPage::addTabs(std::initializer_list<std::string> labels)
{
    // Each tab's place follows from the number before it, so a second call continues the row.
    for (const std::string& label : labels)
        tabs_.push_back(add(at(FirstTab.x + tabs_.size() * MenuTab::Width, FirstTab.y, make<MenuTab>(label))));
}

void TabbedPage::showContents(const std::vector<Ref<MenuPageContent>>& contents)
{
    for (const auto& content : contents) add(content);
    menuContentMgr_->init({tabs_.begin(), tabs_.end()}, contents);
}

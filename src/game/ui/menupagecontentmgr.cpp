/*
 * Switches between paired tabs and contents by index. A tapped tab signals `selectContent`, which
 * reports the visit and leaves the change to `switchTo`. `init` ends by selecting index 0, so
 * opening a page reports a visit too.
 */
#include "game/ui/menupagecontentmgr.h"
#include "game/base/adbrixmanager.h"

namespace {

// Named after the storybook's tabs, and sent for those of every page.
constexpr const char* Visits[] = {"playbook_day_enter", "playbook_week_enter", "playbook_continue_enter"};

} // namespace

void MenuPageContentMgr::init(std::vector<Ref<MenuPageTab>> tabs, std::vector<Ref<MenuPageContent>> contents)
{
    // Also resets the index to -1, without which selecting 0 could pass for no change.
    remove();
    tabList_ = std::move(tabs);
    contentList_ = std::move(contents);
    // Stops at the shorter list: of four tabs with three contents, the last is neither numbered
    // nor connected.
    for (int index = 0; has(index); ++index) {
        tabList_[index]->tabIndex = index;
        tabList_[index]->select_ui_panel.on(this, &MenuPageContentMgr::selectContent);
        contentList_[index]->visible = false;
    }
    selectContent(0);
}

void MenuPageContentMgr::remove()
{
    for (const auto& tab : tabList_) tab->select_ui_panel.off(this);
    tabList_.clear();
    contentList_.clear();
    currentSelectIndex = -1;
}

void MenuPageContentMgr::selectContent(int index)
{
    if (index != currentSelectIndex && has(index) && index < std::ssize(Visits)) retention(Visits[index]);
    switchTo(index);
}

void MenuPageContentMgr::switchTo(int index)
{
    if (index == currentSelectIndex || !has(index)) return;
    if (const auto former = currentContent()) {
        tabList_[currentSelectIndex]->deselect();
        former->viewOff();
    }
    // Set before the calls below, so that they already find the new content current.
    currentSelectIndex = index;
    tabList_[index]->select();
    contentList_[index]->viewOn();
}

/*
 * Stacks the background, the page area and the bars of the main menu, fits them to each page, and
 * limits them during a tutorial until `removeTutorialUi` releases them.
 */
#include "game/home/homeframe.h"
#include "game/base/constants.h"

namespace {

// Where each tutorial leads the player's hand.
constexpr struct Lead {
    std::string_view code;
    void (MenuBottomUI::*bottomBar)();
    // Unless a row names something else, the top bar is disabled as a whole.
    void (MenuTopUI::*topBar)() = &MenuTopUI::allDisable;
} Leads[] = {
    {"itemManager", &MenuBottomUI::tutorialManager},
    {"charUpgrade", &MenuBottomUI::tutorialManager},
    {"charEquip", &MenuBottomUI::tutorialManager},
    {"Gacha", &MenuBottomUI::tutorialManager},
    {"PlayBook", &MenuBottomUI::tutorialStory},
    {"chapter2", &MenuBottomUI::tutorialStory},
    {"chapterRestart2", &MenuBottomUI::tutorialStory},
    {"recallStart", &MenuBottomUI::tutorialStory},
    {"minigameCommand", &MenuBottomUI::tutorialBonus},
    {"minigameVs", &MenuBottomUI::tutorialBonus},
    {"viewmMilPopup", &MenuBottomUI::allDisable, &MenuTopUI::tutorialMail},
};

} // namespace

HomeFrame::HomeFrame()
{
    // The order sets the depth: the background goes in first, to lie behind the page and the bars.
    add(background);
    add(pageArea);
    add(topBar);
    add(bottomBar);
    add(sideBar);
}

void HomeFrame::layOut(const PageLayout& layout)
{
    topBar->layOut(layout);
    background->setBg(layout.background);
    bottomBar->visible = sideBar->visible = layout.page == MenuPageInfo::USER_INFO;
    sideBar->close();
}

void HomeFrame::tutorialUiControll(std::string_view code)
{
    // Comes before the lookup, so the side bar is blocked even for a code without a row, which
    // leaves the other two bars as they are.
    sideBar->touchable = false;
    const Lead* lead = std::ranges::find(Leads, code, &Lead::code);
    if (lead == std::end(Leads)) return;
    std::invoke(lead->bottomBar, bottomBar);
    std::invoke(lead->topBar, topBar);
}

void HomeFrame::removeTutorialUi()
{
    topBar->allAble();
    bottomBar->allAble();
    sideBar->touchable = true;
}

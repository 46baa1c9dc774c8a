/*
 * Shows the missions in three tabs. `init` makes the tabs and asks for the data; `loaded` builds
 * the scrolling lists when it arrives, so until then the tabs have no content. From there on the
 * manager holds `markTabs` as its update function.
 */
#include "game/storybook/storybookpage.h"
#include "game/guide/texts.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/progress/storybookmanager.h"
#include "game/resources/pictures.h"
#include "game/storybook/storybookslot.h"
#include "game/ui/scrollview.h"

namespace {

constexpr MenuText Daily{36}, Weekly{37}, Lasting{38};
constexpr int Tutorial = 9;
constexpr Point LinePlace{29, 185}, ListPlace{43, 203};
// Six rows of 77, gap included, take 462 of the 487, so the edge of a seventh shows that there is
// more.
constexpr ScrollLayout Rows{.viewWidth = 1195, .viewHeight = 487, .slotWidth = 1195, .slotHeight = 71, .rowSpace = 6};

// The order must match the tabs that `init` adds, since contents and marks are paired with them by
// index.
std::array<StoryBookMissionList*, 3> lists()
{
    auto& book = StoryBookManager::getInstance();
    return {&book.getDailyMissionList(), &book.getWeeklyMissionList(), &book.getContinueMissionList()};
}

} // namespace

void StoryBookPage::init()
{
    add(at(LinePlace, untouchable(image("common_line_deco4"))));
    addTabs({Daily(), Weekly(), Lasting()});
    StoryBookManager::getInstance().loadMissionData({this, &StoryBookPage::loaded});
    tutorials().systemShow(Tutorial);
}

void StoryBookPage::loaded()
{
    std::vector<Ref<MenuPageContent>> contents;
    for (const StoryBookMissionList* missions : lists()) {
        std::vector<Ref<StoryBookSlot>> rows;
        for (int i = 0; i < missions->getLength(); ++i) rows.push_back(make<StoryBookSlot>(missions->getMissionData(i)));
        contents.emplace_back(make<MenuPageContent>())->add(at(ListPlace, make<ScrollView>(Rows)))->setScrollItemList(rows);
    }
    showContents(contents);
    markTabs();
    StoryBookManager::getInstance().setUpdateFunction({this, &StoryBookPage::markTabs});
}

void StoryBookPage::markTabs()
{
    for (size_t tab = 0; tab < tabs_.size(); ++tab) tabs_[tab]->newMark(lists()[tab]->isClearMission());
}

/*
 * Builds the rows of an objectives list inside a scroll view, and fits a tab with its label. The
 * content keeps the objectives whose category equals its own `categoryType`, so that field has to
 * be set before `setObjectiveList` runs. A row takes its look from its objective once, when it is
 * made; later progress shows after the list is set again.
 */
#include "game/storymap/start/objectivestab.h"
#include "game/resources/pictures.h"
#include "game/ui/scrollview.h"

namespace {

constexpr Rect TabBox{0, 0, 100, 40};
constexpr uint32_t LitName = 0x9ECDDA, DimName = 0x515C5E;

// Four rows of 45 need 180 of the 200 in view; a fifth makes 225 and has to scroll.
constexpr ScrollLayout List{.viewWidth = 662, .viewHeight = 200, .slotWidth = 660, .slotHeight = 45};
const TextStyle Description{.width = 520, .height = List.slotHeight, .size = 24, .colour = 0x6E6659, .align = Align::Left, .bold = true};
const TextStyle Count{.width = 110, .height = List.slotHeight, .size = 24, .colour = Palette::Red, .align = Align::Right};
constexpr uint32_t Achieved = 0xE0AE57;
constexpr double Margin = 9;

struct SelectChapterSlot : ScrollItem {
    explicit SelectChapterSlot(const ChapterObjectiveData& objective)
    {
        const auto description = add(at(Margin, 0, make<Text>(Description, objective.contentDesc)));
        const double right = List.slotWidth - Margin;
        if (objective.currentValue != objective.obValue) {
            add(at(right - Count.width, 0, make<Text>(Count, concat(objective.currentValue, "/", objective.obValue))));
            return;
        }
        description->style.colour = Achieved;
        add(at(right, List.slotHeight / 2, image("txt_purpose_clear")))->alignPivot(1, 0.5);
    }
};

} // namespace

SelectChapterMenuTab::SelectChapterMenuTab(const std::string& name)
    : LabelTab(name, TabBox.width, TabBox.height, {{"common_btn_off2"}, {"common_btn_dropbox"}, DimName, LitName, 18, true})
{
    at(TabBox, label_);
}

void SelectChapterContent::setObjectiveList(const ChapterInfoManager::Objectives& objectives)
{
    std::vector<Ref<ScrollItem>> rows;
    for (const auto& objective : objectives)
        if (objective->category == categoryType) rows.push_back(make<SelectChapterSlot>(*objective));
    // The old view goes first, so a second call replaces the list instead of covering it.
    removeChildren();
    add(make<ScrollView>(List))->setScrollItemList(rows);
}

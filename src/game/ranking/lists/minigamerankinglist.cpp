/*
 * Shows a ranking under two tabs, total and friends, and loads a tab's list when it is selected.
 * selectContent switches the tab at once and passes the load a callback; loaded then decides
 * whether the rows must be built again. Both lists are looked up by the player's current bonusType
 * at each use.
 */
#include "game/ranking/lists/minigamerankinglist.h"
#include "game/guide/texts.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/rankingdatamanager.h"
#include "game/ranking/lists/rankingslot.h"
#include "game/resources/pictures.h"
#include "game/ui/scrollview.h"

namespace {

constexpr MenuText TotalTab{156}, FriendsTab{157};
constexpr Point FirstTab{79, 120}, RowsPlace{41, 178};
constexpr Rect Line{461, 175, 190, 1}, TabLabel{18, 9, 156, 38};
constexpr double TabWidth = 191, TabHeight = 56;
constexpr Skin TabOff{"common_btn_tab_off3", {16, 16, 16, 16}}, TabOn{"common_btn_tab_on", {16, 16, 16, 16}};
constexpr ScrollLayout Rows{.viewWidth = RankingSlot::Width, .viewHeight = 550, .slotWidth = RankingSlot::Width, .slotHeight = 112};

// It lights up under the finger, and is as before when that slides off.
struct RankingMenuTab : LabelTab {
    explicit RankingMenuTab(const std::string& name)
        : LabelTab(name, TabWidth, TabHeight, {TabOff, TabOn, 0x446371, Palette::White, 25, true})
    {
        at(TabLabel, label_);
    }
};

// Rows cost nothing until they come into view, so each fill makes its own.
template <class Slot> void fill(MenuPageContent& content, const RankingDataList& ranking)
{
    const auto& entries = ranking.getRankingList();
    std::vector<Ref<Slot>> rows;
    // The last entry is told by its address, so the loop must go by reference, not by copy. Three
    // entries pass true, true, false.
    for (const auto& entry : entries) rows.push_back(make<Slot>(entry, &entry != &entries.back()));
    // The former list goes first, or the new one would lie on top of it.
    content.removeChildren();
    content.add(at(RowsPlace, make<ScrollView>(Rows)))->setScrollItemList(rows);
}

TotalRankingDataList* totalRanking() { return rankings().getTotalRankList(player().bonusType); }
FriendRankingDataList* friendRanking() { return rankings().getFriendRankList(player().bonusType); }

} // namespace

void RankingContentMgr::selectContent(int index)
{
    if (index == currentSelectIndex) return;
    switchTo(index);
    // Without a ranking for this bonusType the tab still switches, but nothing is loaded into it.
    if (!totalRanking()) return;

    // The index is captured, as the player may have changed tabs before the reply; the rows still
    // go to the tab that asked.
    const Callback<bool> done{this, [this, index](bool fetched) { loaded(index, fetched); }};
    index == MiniGameRankingList::Total ? totalRanking()->load(done) : friendRanking()->load(done);
}

void RankingContentMgr::loaded(int index, bool fetched)
{
    // In firstLoad_, true means that the tab has been through here before. The first reply fills
    // the rows even if nothing was fetched, later ones only after a fetch. The exchange stands
    // left of the || so that it runs each time; on the right, a fetch would skip it and leave the
    // flag unset.
    if (!std::exchange(firstLoad_[index], true) || fetched) {
        if (index == MiniGameRankingList::Total) {
            fill<MiniGameTotalRankingSlot>(*contentList_[index], *totalRanking());
        } else {
            // Sorted before the fill, which makes the rows in list order.
            friendRanking()->sortRank();
            fill<MiniGameFriendRankingSlot>(*contentList_[index], *friendRanking());
        }
    }
    if (!fetched) rankings().update(); // a fetch has said so itself
}

MiniGameRankingList::MiniGameRankingList()
{
    add(at(Line, image("line_grey")));
    std::vector<Ref<MenuPageTab>> tabs;
    std::vector<Ref<MenuPageContent>> contents;
    for (const MenuText& name : {TotalTab, FriendsTab}) {
        // The size is read before the push, so the tabs stand at x 79 and 270. Their order gives
        // the indices that RankingContentMgr compares with Total.
        tabs.push_back(add(at(FirstTab.x + tabs.size() * TabWidth, FirstTab.y, make<RankingMenuTab>(name()))));
        contents.push_back(add(make<MenuPageContent>()));
    }
    contentMgr_.init(tabs, contents);
}

void MiniGameRankingList::remove()
{
    // Ended while its tabs and contents are still in place, before the container is removed.
    contentMgr_.end();
    Container::remove();
}

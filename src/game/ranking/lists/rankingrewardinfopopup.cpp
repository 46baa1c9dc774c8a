/*
 * Shows the reward rules of the current bonus game as two scrolling pages under tabs. The popup
 * holds its own list of rules, fetched or handed over at construction, and init gives that same
 * list to both pages. Each page picks the rules of its type and makes a slot for each, which turns
 * the rule into bounds, a picture with a name, and an amount.
 */
#include "game/ranking/lists/rankingrewardinfopopup.h"
#include "engine/display/scrollcontainer.h"
#include "engine/text/markup.h"
#include "game/base/constants.h"
#include "game/base/formatting.h"
#include "game/menu/scenestatuspanel.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"
#include "game/ui/menutab.h"
#include "game/ui/rewardkind.h"

using namespace RewardInfo;

namespace {

constexpr PopupText RankTab{44}, GamesTab{45}, GamesUnit{46}, GamesOrMore{47}, PlacesUnit{48};

constexpr Point Size{1194, 664}, ClosePlace{1123, 11}, TitlePlace{25, 48}, FirstTab{42, 105}, ContentPlace{34, 174};
constexpr Rect Shade{3, 77, 1188, 234}, Line{422, 160, 732, 1}, Divider{590, 160, 2, 500};
constexpr double TabStep = 191, ListHeight = 486;

constexpr Point FirstRow{4, 0}, RowStep{570, 111}, DotPlace{30, 32};
constexpr Rect RowDivider{0, 102, 548, 2}, Bounds{65, 28, 200, 50}, Name{330, 23, 226, 26}, Amount{390, 54, 110, 30};
constexpr double IconWidth = 98, IconY = 50;
// An upper bound of exactly this value means that there is none, but only in rules for games
// played. A rank rule is counted in places when its rankType is ByPlaces, and otherwise in
// percent.
constexpr int NoUpperBound = 1'000'000, ByPlaces = 0;

// Found by a rule's rewardList. The x is the centre of the picture, and a colour is given only
// where it differs from the default.
constexpr struct Prize {
    int kind;
    double iconX;
    uint32_t colour = 0x4DE3FF; // of the amount
} Prizes[] = {
    {NORMAL_CHAR, 315},  {SPECIAL_CHAR, 315}, {NORMAL_ITEM, 315},    {SPECIAL_ITEM, 315},  {CUBIC, 350, 0xEFC4FF},
    {TICKET_MAX, 350},   {TICKET, 350},       {GOLD, 350, 0xF6E675}, {S_CHAR_ACTION, 295}, {S_CHAR_POINTER, 295},
    {S_CHAR_SENSE, 295}, {S_CHAR_CON, 295},   {SSS_CHAR, 315},       {SS_CHAR, 315},       {S_CHAR, 315},
};

// The result is markup, so the words from the text table are escaped. Places 1 to 1 give "1" and
// the unit, 2 to 10 in percent give "2 - 10 %", and 50 games with no upper bound give 50 and the
// words for "or more".
std::string boundsOf(const RankRewardData& rule)
{
    const int least = rule.rankValueMin, most = rule.rankValueMax;
    const bool byGames = rule.rewardType == RankingRewardInfoContent::ForGamesPlayed;
    if (byGames && most == NoUpperBound) return concat(least, engine::escapeMarkup(GamesOrMore()));
    const std::string unit = byGames ? GamesUnit() : rule.rankType == ByPlaces ? PlacesUnit() : "%";
    return concat(least, least == most ? "" : concat(" - ", most), " <font color='#0e7a84' size='25'>", engine::escapeMarkup(unit),
                  "</font>");
}

} // namespace

RankingRewardSlot::RankingRewardSlot(const RankRewardData& rule)
{
    add(at(RowDivider, scale9(Skins::Divider)));
    add(at(DotPlace, image("common_dot2")));
    add(label(Bounds, 40, Palette::White, boundsOf(rule), Align::Left))->style.html = true;

    const auto prize = std::ranges::find(Prizes, rule.rewardList, &Prize::kind);
    // A kind that is not in the table gets neither picture nor name, and its amount is written in
    // black. The iterator is then at the end and must not be dereferenced.
    const bool known = prize != std::end(Prizes);
    if (known) {
        const RewardKind& kind = RewardKind::of(prize->kind);
        add(at(prize->iconX, IconY, centred(scaledToWidth(IconWidth, image(kind.listPicture)))));
        add(label(Name, 20, 0x80929A, kind.name()));
    }
    add(label(Amount, 25, known ? prize->colour : 0, insertComma(rule.rewardValue)));
}

RankingRewardInfoContent::RankingRewardInfoContent(const std::vector<RankRewardData>& rules, RewardType rewardType)
{
    const auto list = add(make<engine::ScrollContainer>(Size.x, ListHeight));
    int count = 0;
    for (const RankRewardData& rule : rules) {
        // Skipped rules do not raise the count, so they leave no gaps in the grid.
        if (rule.rewardType != rewardType) continue;
        // Fills the left column, then the right, then the next row: the fourth rule has count 3,
        // so it goes to x 4 + 570 = 574 and y 111.
        list->content->add(at(FirstRow.x + count % 2 * RowStep.x, FirstRow.y + count / 2 * RowStep.y, make<RankingRewardSlot>(rule)));
        ++count;
    }
}

RankingRewardInfoPopup::RankingRewardInfoPopup() : rules_(RankRewardDataManager::getInstance().getRankRewardList(player().bonusType)) { }

void RankingRewardInfoPopup::init()
{
    setBg(Size.x, Size.y);
    Container& frame = *popupContainer_;
    frame.add(at(Shade, untouchable(image("common_bg_gradient"))));
    frame.add(at(Line, image("line_grey")));
    frame.add(at(Divider, image("common_list_divider_v")));
    at(ClosePlace, closeButton_);
    usableCloseButton(true);
    const auto title = frame.add(at(TitlePlace, make<SceneStatusPanel>()));
    title->setMenuToImageName("kr_txt_rankingreward");
    title->alignPivot(0, 0.5);

    std::vector<Ref<MenuPageTab>> tabs;
    std::vector<Ref<MenuPageContent>> contents;
    // The place is worked out before the new tab is in the vector, so the first stands at x 42 and
    // the second at 42 + 191 = 233.
    for (const PopupText& name : {RankTab, GamesTab})
        tabs.push_back(frame.add(at(FirstTab.x + tabs.size() * TabStep, FirstTab.y, make<MailMenuTab>(name()))));
    // In the same order as the tabs above, because the manager gets the two lists side by side.
    for (const auto rewardType : {RankingRewardInfoContent::ForRank, RankingRewardInfoContent::ForGamesPlayed})
        contents.push_back(frame.add(at(ContentPlace, make<RankingRewardInfoContent>(rules_, rewardType))));
    contentMgr_.init(tabs, contents);
}

/*
 * Builds two popups about levels, one for the level just reached and one with a table of them all.
 * For the first, `entriesFor` gathers the entries, each a picture, a name and a value, and
 * `rewardSlot` draws them at places that depend on their number. The second makes one
 * `LevelUpInfoSlot` for each row and hands them to a scroll view with two columns. Both take their
 * rows from `UserLevelDataManager`.
 */
#include "game/mail/userleveluppopups.h"
#include "game/base/formatting.h"
#include "game/base/gameinfo.h"
#include "game/guide/phrases.h"
#include "game/player/playerdatamanager.h"
#include "game/player/userleveldata.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"
#include "game/ui/rewardkind.h"
#include "game/ui/scrollview.h"

using namespace RewardInfo;

namespace {

constexpr MenuText RecallName{117}, BattlesName{118}, TableTitle{397};
constexpr PopupText RewardsComeByMail{55}, NoReward{56}, AGiftHasCome{57};
constexpr int RecallLevel = 3;

constexpr std::pair<const char*, Point> Decorations[] = {{"menu_lvup_eff_1", {3, 8}},      {"menu_lvup_eff_2", {18, 7}},
                                                         {"menu_lvup_eff_3", {3, 8}},      {"menu_lvup_eff_4", {65, 7}},
                                                         {"common_line_deco3", {20, 242}}, {"menu_txt_lvup", {47, 48}}};
// The outer index is the number of entries less one, so three entries stand at 115, 313 and 509.
// `entriesFor` yields one to four; a fifth entry would need another list here.
const std::vector<double> EntryXs[] = {{313}, {191, 435}, {115, 313, 509}, {16, 214, 412, 610}}; // by their number
constexpr double EntriesY = 287, OpenedScale = 0.5;
constexpr double IconWidth = 130; // any wider, and it lies beneath the amount

constexpr uint32_t Brown = 0xBA974C;
constexpr ScrollLayout TableRows{
    .viewWidth = 1128, .viewHeight = 486, .slotWidth = 559, .slotHeight = 89, .col = 2, .colSpace = 20, .rowSpace = 12};

struct Entry {
    std::string icon, name, value;
};

// Of a reward or of what is opened, by the same numbers.
std::string valueOf(int type, int amount)
{
    if (type == TICKET_ALL) return phrase(Phrases::Max);
    // The amount counts only if no word is found for the number: then 12000 reads "12,000".
    return type == 1 || type == 3 ? "OPEN" : insertComma(amount);
}

Entry reward(int kind, int amount)
{
    // Only the first "|" becomes a space; a second one in the name would stay visible.
    return {RewardKind::of(kind).listPicture, engine::replaceFirst(RewardKind::of(kind).name(), "|", " "), valueOf(kind, amount)};
}

Entry opened(int content)
{
    // What is opened has no amount of its own, so 1 is passed and shows only where `valueOf` has
    // no word for the number.
    const std::string value = valueOf(content, 1);
    switch (content) {
    case CONTENT_RECALL: return {"menu_icon_list_recall", RecallName(), value};
    case CONTENT_MINIGAME01: return {"menu_icon_list_recall", BattlesName(), value};
    case CONTENT_MINIGAME02: return {"menu_icon_pvp", BattlesName(), value};
    case CONTENT_MINIGAME03: return {"menu_icon_list_recall", "viv oduv", value};
    // The empty icon makes `rewardSlot` leave out the picture.
    default: return {"", RewardKind::of(content).name(), value};
    }
}

std::vector<Entry> entriesFor(int level)
{
    // The tickets come first and for any level, even one without a row, so the list is never empty
    // and the index into `EntryXs` never falls below zero.
    std::vector entries{reward(TICKET_ALL, 1)};
    const auto row = UserLevelDataManager::getInstance().getUserLevelData(level);
    if (!row) return entries;
    entries.push_back(reward(row->rewardItemInfo, row->rewardItemValue));
    if (row->rewardContentInfo != CONTENT_NONE) entries.push_back(opened(row->rewardContentInfo));
    // Comes on top of what the row itself opens, which is how the entries can reach four.
    if (gameInfo().language == "ko" && level == RecallLevel) entries.push_back(opened(CONTENT_RECALL)); // only there is it offered
    return entries;
}

Ref<Container> rewardSlot(const Entry& entry)
{
    const auto slot = make<Container>();
    const double width = slot->add(image("img_lvup_rewand_bg"))->width();
    if (!entry.icon.empty()) {
        const auto icon = slot->add(at(100, 75, centred(image(entry.icon))));
        // The name decides the size. Pictures starting with "menu_" are halved, and others are
        // brought to a width of 130, so one 260 wide is also scaled by 0.5. The lower bound of 1
        // avoids dividing by zero.
        icon->scale(entry.icon.starts_with("menu_") ? OpenedScale : IconWidth / std::max(icon->width(), 1.));
    }
    slot->add(label({29, 133, 135, 32}, 26, Palette::Amber, entry.value));
    slot->add(label({0, 167, width, 28}, 22, 0xD1C0A5, entry.name));
    return slot;
}

class LevelUpInfoSlot : public ScrollItem {
public:
    explicit LevelUpInfoSlot(Ref<const UserLevelData> row) : row_(std::move(row)) { }

private:
    void build() override
    {
        add(sized(TableRows.slotWidth, TableRows.slotHeight, image("main_login_bg_1")));
        add(at(197, 18, image("menu_bar_line")));
        add(label({56, 39, 45, 24}, 18, Brown, phrase(Phrases::Level)));
        add(label({105, 26, 50, 42}, 34, Brown, concat(row_->level)));
        // The first level shows a fixed text, and the early return keeps the reward fields of its
        // row from being used.
        if (row_->level == 1) {
            add(at(268, 23, image("menu_icon_list_none")));
            add(label({382, 40, 90, 30}, 20, Palette::Text, NoReward()));
            return;
        }
        const RewardKind& kind = RewardKind::of(row_->rewardItemInfo);
        // An empty picture name leaves the space blank, while the name and the amount are still
        // shown.
        if (*kind.listPicture) add(at({251, 3, 76, 81}, image(kind.listPicture)));
        add(label({330, 10, 200, 52}, 20, 0x807B6A, transDesc(kind.name())));
        add(label({330, 39, 200, 60}, 25, Palette::Text, insertComma(row_->rewardItemValue)));
    }

    const Ref<const UserLevelData> row_;
};

} // namespace

void UserLevelUpPopup::init()
{
    setBg(825, 630);
    // This popup sets no title, so both parts of the title bar are dropped.
    discard(titleBG_);
    discard(titleName_);
    for (const auto& [name, place] : Decorations) attachContainer(untouchable(image(name)), place.x, place.y);
    addText({.width = 287, .height = 38, .size = 30, .colour = 0xFFBE5E}, 200, AGiftHasCome());
    // Reads the level at the moment of opening, so the player's data must already hold the new
    // one.
    const auto entries = entriesFor(player().userData.level());
    for (size_t i = 0; i < entries.size(); ++i) attachContainer(rewardSlot(entries[i]), EntryXs[entries.size() - 1][i], EntriesY);
    at(262, 530, addButton(OKButton, Place::Middle, {this, &UserLevelUpPopup::close}));
}

void UserLevelUpInfoPopup::init()
{
    setBg(1241, 681);
    setPopupTitle(TableTitle());
    usableCloseButton(true);
    addText({.width = 1138, .height = 32, .size = 18, .align = Align::Right}, 108, RewardsComeByMail());
    std::vector<Ref<LevelUpInfoSlot>> rows;
    // The rows keep the order of the manager's list, and the first level is included.
    for (const auto& row : UserLevelDataManager::getInstance().getItemLevelDataList()) rows.push_back(make<LevelUpInfoSlot>(row));
    const auto table = attachContainer(make<MenuPageContent>(), 56, 150);
    table->add(make<ScrollView>(TableRows))->setScrollItemList(rows);
    tabs_.init({make<MenuPageTab>()}, {table}); // the only tab, so it is not shown
}

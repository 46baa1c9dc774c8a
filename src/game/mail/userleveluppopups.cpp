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
constexpr PopupText RewardsComeByMail{55}, NoReward{56}, YouHaveRisen{57};
constexpr Phrase Open{"OPEN", "OPEN", "解放"};
constexpr int RecallLevel = 3;

constexpr std::pair<const char*, Point> Decorations[] = {{"menu_lvup_eff_1", {3, 8}},      {"menu_lvup_eff_2", {18, 7}},
                                                         {"menu_lvup_eff_3", {3, 8}},      {"menu_lvup_eff_4", {65, 7}},
                                                         {"common_line_deco3", {20, 242}}, {"menu_txt_lvup", {47, 48}}};
const std::vector<double> EntryXs[] = {{313}, {191, 435}, {115, 313, 509}, {16, 214, 412, 610}}; // by their number
constexpr double EntriesY = 287, IconWidth = 130;

constexpr uint32_t Brown = 0xBA974C;
constexpr ScrollLayout TableRows{
    .viewWidth = 1138, .viewHeight = 486, .slotWidth = 559, .slotHeight = 89, .col = 2, .colSpace = 20, .rowSpace = 12};

struct Entry {
    std::string icon, name, value;
};

Entry reward(int kind, const std::string& value)
{
    return {RewardKind::of(kind).listPicture, engine::replaceFirst(RewardKind::of(kind).name(), "|", " "), value};
}

Entry opened(int content)
{
    switch (content) {
    case CONTENT_RECALL: return {"menu_icon_list_recall", RecallName(), phrase(Open)};
    case CONTENT_MINIGAME01: return {"menu_icon_list_recall", BattlesName(), "1"};
    case CONTENT_MINIGAME02: return {"menu_icon_pvp", BattlesName(), phrase(Open)};
    case CONTENT_MINIGAME03: return {"menu_icon_list_recall", "viv oduv", "1"};
    default: return {"", RewardKind::of(content).name(), "1"};
    }
}

std::vector<Entry> entriesFor(int level)
{
    std::vector entries{reward(TICKET_ALL, phrase(Phrases::Max))};
    const auto row = UserLevelDataManager::getInstance().getUserLevelData(level);
    if (!row) return entries;
    entries.push_back(reward(row->rewardItemInfo, insertComma(row->rewardItemValue)));
    if (row->rewardContentInfo != CONTENT_NONE) entries.push_back(opened(row->rewardContentInfo));
    if (gameInfo().language == "ko" && level == RecallLevel) entries.push_back(opened(CONTENT_RECALL)); // only there is it offered
    return entries;
}

Ref<Container> rewardSlot(const Entry& entry)
{
    const auto slot = make<Container>();
    const double width = slot->add(image("img_lvup_rewand_bg"))->width();
    if (!entry.icon.empty()) {
        const auto icon = slot->add(at(width / 2, 72, centred(image(entry.icon))));
        icon->scale(IconWidth / std::max(icon->width(), 1.));
    }
    slot->add(label({29, 133, width - 58, 32}, 26, Palette::Amber, entry.value));
    slot->add(label({10, 167, width - 20, 48}, 20, 0xD1C0A5, entry.name));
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
        if (row_->level == 1) {
            add(at(268, 23, image("menu_icon_list_none")));
            add(label({330, 30, 200, 30}, 20, Palette::Text, NoReward()));
            return;
        }
        const RewardKind& kind = RewardKind::of(row_->rewardItemInfo);
        if (*kind.listPicture) add(at({251, 3, 76, 81}, image(kind.listPicture)));
        add(label({330, 6, 220, 44}, 20, Palette::Quiet, transDesc(kind.name())));
        add(label({330, 48, 220, 32}, 25, Palette::Text, insertComma(row_->rewardItemValue)));
    }

    const Ref<const UserLevelData> row_;
};

} // namespace

void UserLevelUpPopup::init()
{
    setBg(825, 630);
    discard(titleBG_);
    discard(titleName_);
    for (const auto& [name, place] : Decorations) attachContainer(untouchable(image(name)), place.x, place.y);
    addText({.height = 38, .size = 30, .colour = 0xFFBE5E}, 200, YouHaveRisen());
    const auto entries = entriesFor(player().userData.level());
    for (size_t i = 0; i < entries.size(); ++i) attachContainer(rewardSlot(entries[i]), EntryXs[entries.size() - 1][i], EntriesY);
    addButton(OKButton, Place::Middle, {this, &UserLevelUpPopup::close});
}

void UserLevelUpInfoPopup::init()
{
    setBg(1241, 681);
    setPopupTitle(TableTitle());
    usableCloseButton(true);
    addText({.width = 1138, .height = 32, .size = 18, .align = Align::Right}, 108, RewardsComeByMail());
    std::vector<Ref<LevelUpInfoSlot>> rows;
    for (const auto& row : UserLevelDataManager::getInstance().getItemLevelDataList()) rows.push_back(make<LevelUpInfoSlot>(row));
    attachContainer(make<ScrollView>(TableRows), 52, 150)->setScrollItemList(rows);
}

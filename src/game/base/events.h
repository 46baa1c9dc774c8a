#pragma once
#include "game/base/prelude.h"

// What the parts of the game tell each other without knowing each other. What only one object sends is a signal of that object.

struct ChapterInfoModel;
struct CharData;
struct CollectionCharData;
struct CollectionItemData;
struct FriendData;
struct ItemInvenData;
struct KeycutModel;
struct MailData;
struct MailDataList;
struct SkillData;
namespace engine {
class DisplayObject;
}

// What a click carries: always the button's type, and what some senders add.
struct ButtonClickData {
    std::string buttonType;
    Ref<CharData> charData{}, tCharData{}, mCharData{}; // the card; or the target and the material
    std::vector<Ref<CharData>> charList{};              // cards to sell
    Ref<ItemInvenData> itemInvenData{}, tItemInvenData{}, mItemInvenData{};
    std::vector<Ref<ItemInvenData>> itemInventData{}; // items to sell
    Ref<FriendData> friendData{};
    Ref<MailData> mailData{};
    Ref<MailDataList> mailDataList{};
    Ref<const ChapterInfoModel> chapter{};
    int itemIndex = 0, nSlotType = 0, part = 0;
    double fPrice = 0;
};

// The clicks of the registry's buttons and of panels that act like one. The main menu routes them by their type.
struct ButtonBus : Service<ButtonBus> {
    Signal<const ButtonClickData&> button_click;
};

struct MenuDescriptionRequest {
    int panelType = 0; // a `MenuDescType`
    std::string desc;
    double fX = 0, fY = 0;   // where the bubble points
    std::string dir = "top"; // or "bottom"
};

// Choices made on the menu's pages, most of them heard by the main scene.
struct MenuUIEvent : Service<MenuUIEvent> {
    Signal<Ref<CharData>> select_char;
    Signal<Ref<CollectionCharData>> select_collectionchar;
    Signal<Ref<CollectionItemData>> select_collectionitem;
    Signal<Ref<const KeycutModel>> select_collection_keycut;
    Signal<const std::string& /* panelType */> select_ui_panel;
    Signal<int /* bonusType */> select_minigame;
    Signal<const MenuDescriptionRequest&> select_desc_panel;
    Signal<int /* the entry */, int /* 0: what to sort by, else the order */> select_sort_item;
    Signal<Ref<CharData>, Ref<ItemInvenData>, int /* equipment slot */> equip_item;
    Signal<int /* topUiType */> set_topui_type;
    Signal<int /* a tab of `ShopType` */> open_shop; // the player is short of gold or cubics and wants to buy some
};

// What the parts of a running chapter tell each other.
struct InvestigationEvent : Service<InvestigationEvent> {
    // The scene.
    Signal<> completeSceneShow, clickSecondEye, PnaltyBloodMode;
    Signal<const std::string& /* the object's name */, Point /* on the stage */> clickObject;
    Signal<bool> BloodMode; // with every redraw of the action gauge, changed or not

    // Dialogue and choices, by their codes.
    Signal<> showScript, closeScript, closeMonologue, closePopup, closeTools;
    Signal<const std::string&> showSelectScript, selectScript, SelectTimeOver;

    // Hints.
    Signal<> closeMent;
    Signal<int /* idx */, double /* text_y */> ClickMentBtn;
    Signal<int /* idx */, const std::string& /* text */, double /* text_y */> ShowMentScript;
    Signal<int /* idx */> closeMentScript;

    // Skills.
    Signal<Ref<const SkillData>, bool /* isInit */> clickSkillBtn;
    Signal<engine::DisplayObject& /* skillBtn */, Ref<const SkillData>> pressSkillBtn;
    Signal<engine::DisplayObject& /* skillBtn */> releaseSkillBtn;

    // The run.
    Signal<> pauseGame, resumeGame, clearChapter, continueChapter;
    Signal<int /* failType */> failChapter;
    Signal<> CompleteSeasonDownload, CompleteChapterDownload;
};

struct StorybookEvent : Service<StorybookEvent> {
    // The reward button of a mission's row; the row is told when the server has granted it.
    Signal<int /* myStoryNo */, Callback<> /* makeComplete */> getStorybookReward;
};

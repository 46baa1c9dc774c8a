#pragma once
#include "game/base/events.h"
#include <optional>

class BaseGpuPopup;

// A popup that opens with a page, or for a room that cannot see its class, and what it is to show. It reads this in its `setPopupData`.
struct PopupData {
    std::string popupType;
    Ref<const ChapterInfoModel> chapterInfoModel{};
    int tab = 0;
    std::string charName{}; // who has reached the top level
};

Ref<BaseGpuPopup> openPopup(const PopupData&); // none for a type that no room has added

// What a page is about. One record is shared by the page, which writes into it, and by the back stack, which hands it to the page
// again when the player returns. A card in it may have been sold or used up since.
struct MenuPageData {
    Ref<CharData> charData{}, materialCharData{};
    Ref<ItemInvenData> selectItemInvenData{}, materialItemInvenData{};
    Ref<CollectionCharData> collectionCharData{};
    Ref<CollectionItemData> collectItemData{};
    Ref<const KeycutModel> collectKeyCutData{};
    std::optional<PopupData> popupData{}; // opened once, by the next page that is given this record
    int moveToChapter = 0;                // a chapter that is new on the story map
};

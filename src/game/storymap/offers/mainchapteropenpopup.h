#pragma once
#include "game/storymap/offers/chapterofferpopup.h"
#include "game/ui/popuptype.h"

// Offers to open a main chapter with a key, or for gold if the player has none, and then leads to its start page. A player who goes
// to the shop from here finds it again on the way back.
class MainChapterOpenPopup : public ChapterOfferPopup {
public:
    static constexpr auto type = PopupType::MAINCHAPTER_OPEN_POPUP;
    void init() override;
    void setData(Chapter) override;

    static double goldPriceOf(const ChapterInfoModel&);

private:
    void showKeyButton();
    void showGoldButton();
    void openWithKey();
    void openWithGold();
    void bought() override;
    void offerShop() override;
};

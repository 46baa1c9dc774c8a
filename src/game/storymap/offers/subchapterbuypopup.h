#pragma once
#include "game/storymap/offers/chapterofferpopup.h"
#include "game/ui/popuptype.h"

// Sells a side story for gold or cubic, with a hint, a chapter and a character that lead to it.
class SubChapterBuyPopup : public ChapterOfferPopup {
public:
    static constexpr auto type = PopupType::SUBCHAPTER_BUY_POPUP;
    Signal<> refresh; // it has been bought, and the dialog is about to close

    void init() override;
    void setData(Chapter) override;

private:
    Ref<Text> addHint(int row, MenuText label, const std::string& hint);
    void buy();
    void bought() override { refresh.emit(); }
    void offerShop() override;
};

#pragma once
#include "game/server/reply.h"
#include "game/storymap/chapterrules.h"
#include "game/ui/gpupopuptypea.h"

// A label beside a price in gold or cubic.
class Button_BuySubChapter : public BaseButton {
public:
    Button_BuySubChapter(double price, int priceType);

private:
    void layOut() override;
};

// What the two dialogs that offer a chapter share: its story and how to come by it on the left, its first rewards on the right, and one
// button beneath.
class ChapterOfferPopup : public GpuPopupTypeA {
public:
    virtual void setData(Chapter) = 0; // once; a chapter that is not on offer closes the dialog
    void setPopupData(const PopupData&) override;

protected:
    static constexpr double Left = 48, ColumnWidth = 560, HintsTop = 286;
    static constexpr Rect RewardBoxes[] = {{664, 150, 184, 290}, {860, 150, 184, 290}};

    enum Captions { Plain, Lit };
    void build(double width, double height, Captions = Plain);
    void showChapter(Chapter, const std::string& story);
    void showButton(Ref<BaseButton>, Callback<> clicked); // in place of the one before
    void answered(const Reply&);

    virtual void bought() = 0;
    virtual void offerShop() = 0;

    Chapter chapter_;

private:
    void showReward(const char* itemType, const std::vector<std::string>& ids, Rect box);

    Ref<BaseButton> button_;
};

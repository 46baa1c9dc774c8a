#pragma once
#include "game/pvp/pvpcardface.h"
#include "game/ui/scrollitem.h"

// One of the player's cards in the strip of a team page. It remembers its team and whether it is chosen, seen yet or not.
class PvpInvenCharSlot : public ScrollItem {
public:
    PvpInvenCharSlot(Card, double width);

    const Card charData;

    int selectPosition() const { return position_; } // a `TeamPosition`, or 0 in no team
    bool isSelectSlot() const { return selected_; }
    // `editing` is the team that the page is filling. The duel has none, and leaves the marks alone.
    void selectSlot(int editing);
    void deselectSlot(int editing);

private:
    void build() override;
    void show();

    const double width_;
    int position_;
    bool selected_ = false;
    Ref<PvpCardFace> face_;
    Ref<Image> overlay_;
};

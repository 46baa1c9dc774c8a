#pragma once
#include "game/player/chardata.h"
#include "game/ui/menuuipanel.h"

// The frame around the place that is being filled. Its panel hands it from slot to slot.
struct PvpSelectCursor : Image {
    PvpSelectCursor();
};

// One place of a team: a card, or the picture of an empty place. It only shows; its owner decides what a tap means.
class TeamPlace : public MenuUIPanel {
public:
    enum Kind { Attacker, Defender, Opponent }; // whose empty place it is
    enum Mark { None, Bonus, Penalty };

    const Card& charData() const { return card_; }
    void charData(Card); // badge and cursor stay
    void setBonus(int mark);
    void selectCharSlot(const Ref<PvpSelectCursor>&);

protected:
    struct Plan;
    TeamPlace(const Plan&, int kind);

    const Ref<Container> face_;

private:
    void showCard();

    const Plan& plan_;
    const int kind_;
    const Ref<Container> cursorLayer_;
    Ref<Image> badge_;
    Card card_;

    friend struct PvpCharSlot_Small;
    friend struct PvpCharSlot;
    static const Plan Small, Full;
};

// The head of the card, 80 x 84.
struct PvpCharSlot_Small : TeamPlace {
    explicit PvpCharSlot_Small(int kind = Attacker, Card = nullptr);
    void applyBg(); // the ground of its grade, until another card is shown
};

// The whole card, 172 x 260.
struct PvpCharSlot : TeamPlace {
    PvpCharSlot();
};

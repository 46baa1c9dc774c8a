#pragma once
#include "game/menu/basemenupage.h"
#include "game/player/chardata.h"

// One character in full, and the ways to make them the main one, raise their level, upgrade and evolve them.
// In place of a card that is gone it shows the main character.
class CharInfoPage : public BaseMenuPage {
public:
    void init() override;
    void setData(Ref<MenuPageData>) override;
    const Card& getCharData() const { return card_; }

private:
    void build();
    void addButtons();

    Card card_;
};

#pragma once
#include "game/base/display.h"
#include "game/player/chardata.h"

// The plate beside a character's big picture: grade, upgrade step, level, name, type and the grade that it can evolve to.
// It follows its card; without one it is blank.
class EquipCharInfoSlot : public Container {
public:
    enum Form {
        Long,             // 650 x 120: the home page and a character's own
        Short,            // 505 x 120: the list of characters
        ShortWithoutLevel // the page of items
    };
    EquipCharInfoSlot(Card, Form);

    const Card& getCharData() const { return card_; }
    void setCharData(Card);

private:
    void show();

    const Form form_;
    Point namePlace_;
    Card card_;
};

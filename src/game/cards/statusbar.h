#pragma once
#include "game/cards/numberingimage.h"
#include "game/player/chardata.h"
#include "game/ui/menuuipanel.h"

// A stat's name in its colour, and a value; a tap tells what the stat is good for. Stats are numbered as in `StatInfo`.
class StatLine : public MenuUIPanel {
protected:
    void show(int stat, int value);

    Ref<Text> name_;
    Ref<NumberingImage> value_;

private:
    void complete() override;

    int stat_ = 0;
};

// One stat on a plate of 270 x 116, with its icon.
class StatusBar : public StatLine {
public:
    StatusBar(int stat, int value);
    void setData(int stat, int value);

private:
    Ref<Image> icon_;
};

// A card's four stats, with what it wears, two by two within a frame of 659 x 328. It follows its card.
class StatusBarList : public Container {
public:
    explicit StatusBarList(Card);

private:
    void show();

    const Card card_;
    std::array<Ref<StatusBar>, StatData::COUNT> bars_;
};

// In one column, what a card's four stats would be with that item in that slot.
struct ItemStatusBarList : Container {
    ItemStatusBarList(const CharData&, const ItemInvenData&, int slot);
};

// One stat on the page before a chapter, raised by the bonus that the chapter gives the character's type.
class StartChapterStatusBar : public StatLine {
public:
    StartChapterStatusBar(int stat, int value, double bonusPercent = 0);
    void setData(int stat, int value, double bonusPercent = 0);

private:
    Ref<Container> bonus_;
};

// A yellow arrow, and by how much a stat is raised.
struct StatBonusLabel : Container {
    explicit StatBonusLabel(int bonus);
};

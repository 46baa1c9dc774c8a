#pragma once
#include "game/base/display.h"
#include "game/guide/texts.h"

// The ground of a workshop's left half: a plus between the two places, a price in gold, and a note.
class WorkshopInfoPanel : public Container {
public:
    void setPrice(double gold);

protected:
    WorkshopInfoPanel(GameText note, double priceY, double noteY);

private:
    Ref<Text> price_;
};

// With the chance, what the target's failure points add to it, and those points.
class UpgradePageInfoPanel : public WorkshopInfoPanel {
public:
    UpgradePageInfoPanel();

    void setChance(int percent, int bonusPercent); // side by side; neither is added to the other
    void setPoint(int);

private:
    Ref<Text> chance_, bonus_, points_;
};

// An evolution is free, so its price stays a dash.
struct CharEvolvePageInfoPanel : WorkshopInfoPanel {
    CharEvolvePageInfoPanel();
};

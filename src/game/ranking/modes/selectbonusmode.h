#pragma once
#include "game/menu/basemenupage.h"

// The bonus games to choose from, side by side. At present that is the duel alone.
class SelectBonusMode : public BaseMenuPage {
public:
    void init() override;

protected:
    void addSlot(int bonusType, int track, int level);
    void addLockedSlot(const std::string& name); // for a game that is still to come

private:
    Point nextPlace() const;
};

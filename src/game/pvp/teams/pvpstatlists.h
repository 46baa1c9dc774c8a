#pragma once
#include "game/player/chardata.h"
#include "game/ui/menuuipanel.h"

// A card's four stats with what it wears, in a row of 440 x 56. Without a card they are dashes.
class PvpStatusSlotList : public Container {
public:
    PvpStatusSlotList();
    void setCharData(const Card&);

private:
    std::array<Ref<Text>, StatData::COUNT> values_;
};

// A skill in little, around its origin; a tap describes it.
class PvpSkillSlot : public MenuUIPanel {
public:
    static constexpr int LOCKED = -1, NO_CARD = -2;
    explicit PvpSkillSlot(int skillIndex);

    const int skillIndex;

private:
    void complete() override;
};

// What a team panel tells of the chosen card beneath its name: the stats and, in a build with skills, those.
class PvpCardDetails : public Container {
public:
    PvpCardDetails();
    void setData(const Card&);
    void emptyData() { visible = false; }

private:
    Ref<PvpStatusSlotList> stats_;
    Ref<Container> skills_;
};

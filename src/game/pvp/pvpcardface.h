#pragma once
#include "game/base/display.h"
#include "game/player/chardata.h"

// A card as small as the team strips and the battle show it: portrait, grade, level, upgrade step and frame, and the mark of its team.
class PvpCardFace : public Container {
public:
    static constexpr double Width = 89, Height = 134;

    static int teamOf(const CharData&); // the one that the card says it is in; the attack team if that is both

    explicit PvpCardFace(const CharData&); // marked for that team

    int teamMark() const { return position_; } // a `TeamPosition`, or 0 for none
    void teamMark(int position);

private:
    int position_ = 0;
    Ref<Image> mark_;
};

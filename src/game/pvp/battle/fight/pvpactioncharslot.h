#pragma once
#include "game/base/display.h"
#include "game/player/chardata.h"
#include <span>

class PVP_EffectController;
class PvpCardFace;

// A fighter's card, 100 wide and placed by a point near its centre. It makes one motion at a time, and each ends with its `done`.
class PvpActionCharSlot : public Container {
public:
    PvpActionCharSlot(const CharData&, bool myTeam);

    void attack(Callback<> done);                       // draws back, and lunges at the other side
    void hit(int value, bool isAlive, Callback<> done); // flinches, and shows the damage; after `done` it may be knocked out
    void miss(Callback<> done);                         // steps back, and says so
    void knockOut();

private:
    struct Leg {
        double seconds, forward; // from where it rests
    };
    void move(std::span<const Leg>, Callback<> done);
    void scaleTo(double scale, double seconds, Callback<> done);

    const double ahead_; // 1 or -1
    std::optional<double> restX_;
    Ref<PvpCardFace> face_;
    Ref<Image> wound_;
    Ref<PVP_EffectController> effects_;
};

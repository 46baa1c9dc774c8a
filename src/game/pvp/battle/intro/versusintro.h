#pragma once
#include "game/cards/charbigimage.h"
#include "game/pvp/battle/battleside.h"

// What the introductions of both modes share. Once the two leaders' pictures and the background are there, the leaders slide in from
// the sides, the emblem appears between them and their plates fade in. At frame 131 it calls `done` and removes itself.
class VersusIntro : public Container {
protected:
    static constexpr int LeadersEnter = 10, LeadersSlowDown = 18, EmblemAppears = 21, PlatesAppear = 27, LastFrame = 131;

    // After each picture it leaves the screen a `pause` of so many milliseconds.
    VersusIntro(BattleSides, double pause, Callback<> done);

    virtual void build() = 0;       // what is to appear later is made now, and hidden
    virtual void showFrame(int) { } // from 1, after the shared parts have moved

    const BattleSide& side(int index) const { return index == 0 ? sides_.our : sides_.opt; }
    static double inward(int index) { return index == 0 ? 1 : -1; }
    Ref<Container> addLeader(int index, double y); // empty for a side without a card
    void appearAt(int frame, const Ref<DisplayObject>&);
    void fadeIn(const Ref<DisplayObject>&, double drift); // as the plates do

    std::array<Ref<CharBigImage_PVP_VS>, 2> pictures_; // none for a side without a card

private:
    void loadPicture(int index);
    void loaded();
    void advance();

    const BattleSides sides_;
    const double pause_;
    const Callback<> done_;
    int loadsLeft_ = 2; // the pictures, and the background
    int frame_ = 0;
    std::array<Ref<Container>, 2> leaders_;
    std::multimap<int, Ref<DisplayObject>> entrances_;
    std::vector<std::pair<Ref<DisplayObject>, double>> drifting_;
};

#pragma once
#include "game/cards/tableeffect.h"

// What is drawn over a fighter's card, one row of its table a frame.

// "-123" in red: it pops in, stays and fades, in 24 frames.
struct PVP_DamageEffect : TableEffect {
    explicit PVP_DamageEffect(int damage);
};

// A pale glow over the card and the word for a dodge, for 23 frames.
struct PVP_EvadeEffect : TableEffect {
    PVP_EvadeEffect();
};

// The stamp on a fighter who is out, placed by its centre. It drops in and stays.
struct PVP_ImpossibilityFightEffect : TableEffect {
    PVP_ImpossibilityFightEffect();
};

// The layer that holds a card's effects. `done` comes when the effect has gone, and not if the layer goes first.
class PVP_EffectController : public Container {
public:
    void getDamageEffect(Point, int damage, Callback<> done); // for no damage there is none, and `done` comes at once
    void getEvadeEffect(Point, Callback<> done);
    void getImpossibilityFightEffect(Point);

private:
    void play(Point, const Ref<TableEffect>&, Callback<> done);
};

/*
 * Routes each change through `turn`, which stores the state, shows it and plays the sound; only
 * taps emit `toggled`.
 */
#include "game/ui/toggle.h"
#include "game/resources/gamesound.h"

constexpr auto OnSound = "Sound_74", OffSound = "Sound_75";

void Toggle::setState(bool on)
{
    turn(on);
    sounds_ = true;
}

void Toggle::turn(bool on)
{
    on_ = on;
    show(on);
    if (sounds_) effectSound(on ? OnSound : OffSound);
}

void Toggle::complete()
{
    turn(!on_);
    toggled.emit(on_);
}

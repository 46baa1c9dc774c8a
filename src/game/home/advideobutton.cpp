/*
 * Switches a reward button between a countdown and a ready look, driven by the events of its own
 * timer.
 */
#include "game/home/advideobutton.h"
#include "game/resources/pictures.h"

AdVideoButton::AdVideoButton() : BaseButton({.type = type, .labelSize = 20})
{
    timer_.timeChanged.on(this, &AdVideoButton::showTime);
    timer_.timeComplete.on(this, [this] { setReady(true); });
}

void AdVideoButton::setTimer(int seconds)
{
    timer_.resetTime(seconds);
    if (seconds == 0) return;
    timer_.startTimer();
    setReady(false);
}

void AdVideoButton::showTime()
{
    const HHMMSS& left = *timer_.hhmmss;
    // Hours of "00" are left out, so the text shrinks to minutes and seconds in the last hour.
    setText(concat(left.hour == "00" ? "" : left.hour + ":", left.min, ":", left.sec));
}

void AdVideoButton::setReady(bool ready)
{
    touchable = ready;
    setImage(ready ? texture("menu_icon_ad") : texture("menu_icon_ad_time"));
    setText("");
}

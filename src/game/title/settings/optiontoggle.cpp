/*
 * Draws a fixed plate with one text on it, and show() swaps that text's phrase and colour for
 * those of the current state.
 */
#include "game/title/settings/optiontoggle.h"
#include "game/resources/pictures.h"

OptionToggle::OptionToggle(const Look& look) : look_(look)
{
    const auto skin = add(image("login_bt1"));
    label_ = add(make<Text>(TextStyle{.width = skin->width(), .height = skin->height(), .size = 28}));
    // The label has to exist by now, since show() writes to it.
    on();
}

void OptionToggle::show(bool on)
{
    const Face& face = on ? look_.on : look_.off;
    label_->text(phrase(face.label));
    label_->style.colour = face.colour;
}

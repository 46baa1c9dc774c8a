/*
 * Draws a small button that is either usable or greyed out. Both able and disable end in show, so
 * touch, skin and word colour change together.
 */
#include "game/ranking/lists/rankingdescbutton.h"

namespace {

constexpr ButtonText ViewRewards{12};
constexpr Rect Grid{16, 16, 16, 16};
constexpr Skin Normal{"common_btn_dropbox", Grid}, Pressed{"common_btn_dropbox_on", Grid}, Off{"common_btn_off", Grid};
constexpr double Width = 146, Height = 56;
// Centres the words: (146 - 90) / 2 leaves 28 on either side.
constexpr Rect Label{(Width - 90) / 2, 10, 90, 26};

} // namespace

RankingDescButton::RankingDescButton()
    : BaseButton(ButtonLook{.skin = Normal, .downSkin = Pressed.texture}.sized(Width, Height).labelled(ViewRewards, 18))
{
    show(true);
}

void RankingDescButton::show(bool usable)
{
    touchable = usable;
    skins(scale9(usable ? Normal : Off), scale9(Pressed));
    label_->style.colour = usable ? Palette::White : 0x65787A;
    layOut();
}

void RankingDescButton::layOut() { at(Label, label_); }

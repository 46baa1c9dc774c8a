/*
 * A toggle that keeps one flag and takes its pictures and label from one of two looks.
 */
#include "game/chapter/hud/skills/btn_secondeye.h"
#include "game/resources/pictures.h"

namespace {

constexpr ButtonText SecondEye{75}, Back{78};
constexpr ButtonLook Silent{.type = ButtonType::IVT_UI_CHANGE_SCENE, .sound = ""};

constexpr auto Off = Silent.skinned({"btn_lookinfo_off"}).with(&ButtonLook::downSkin, "btn_lookinfo_on").labelled(SecondEye, 20);
constexpr auto On = Silent.skinned({"btn_back"}).with(&ButtonLook::downSkin, "btn_back_on").labelled(Back, 20);

} // namespace

Btn_secondEye::Btn_secondEye() : BaseButton(Off) { }

// Flips the flag first and dresses the button from it, so look and result agree; the first call
// returns true.
bool Btn_secondEye::click()
{
    isOn_ = !isOn_;
    const ButtonLook& look = isOn_ ? On : Off;
    skins(image(look.skin.texture), image(look.downSkin));
    setText(look.label());
    return isOn_;
}

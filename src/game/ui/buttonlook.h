#pragma once
#include "game/guide/texts.h"
#include "game/player/newmarkmanager.h"
#include "game/ui/buttontype.h"
#include "game/ui/look.h"

// How a button looks and sounds. Most buttons of the game are nothing but one of these, made from a family:
//     constexpr auto ShopButton = ButtonTypeA.as(ButtonType::SHOP_BUTTON).labelled(ShopLabel, 20).withIcon("menu_icon_shop");
struct ButtonLook {
    // What `disable` does.
    enum Disabling {
        Greys,    // no touches, and grey
        Stays,    // no touches, but looks the same; `able` puts on the skin of `ButtonTypeB`
        Reversed, // as `Greys`, but it is `able` that greys it out and `disable` that makes it usable
    };

    const char* type = "";
    Skin skin{};
    const char* downSkin = "";    // a texture on the same grid; without one a press darkens the button
    double width = 0, height = 0; // 0 is the skin's own
    GameText label{};
    const char* text = ""; // or these very words
    double labelSize = 30;
    uint32_t labelColour = Palette::Text;
    const char* icon = ""; // a texture: in the middle, or above the label
    const char* sound = "Sound_00";
    Disabling disabling = Greys;
    std::optional<NewMark> newMark{}; // it wears the badge while this is set
    bool markPulses = true;

    template <class T> constexpr ButtonLook with(T ButtonLook::*field, std::type_identity_t<T> value) const
    {
        ButtonLook changed = *this;
        changed.*field = value;
        return changed;
    }
    constexpr ButtonLook as(const char* newType) const { return with(&ButtonLook::type, newType); }
    constexpr ButtonLook skinned(Skin newSkin) const { return with(&ButtonLook::skin, newSkin); }
    constexpr ButtonLook sized(double w, double h) const { return with(&ButtonLook::width, w).with(&ButtonLook::height, h); }
    constexpr ButtonLook labelled(GameText words, double size = 30) const
    {
        return with(&ButtonLook::label, words).with(&ButtonLook::labelSize, size);
    }
    constexpr ButtonLook coloured(uint32_t rgb) const { return with(&ButtonLook::labelColour, rgb); } // the label
    constexpr ButtonLook withIcon(const char* texture) const { return with(&ButtonLook::icon, texture); }
    constexpr ButtonLook sounding(const char* effect) const { return with(&ButtonLook::sound, effect); }
    constexpr ButtonLook marked(NewMark mark) const { return with(&ButtonLook::newMark, mark); }
};

// The families.
constexpr ButtonLook ButtonTypeA{.skin = {"menu_btn_normal", {15, 10, 82, 51}}};
constexpr ButtonLook ButtonTypeA_2{.skin = {"menu_btn_normal", {2, 2, 46, 46}}};
constexpr ButtonLook ButtonTypeB{.skin = {"main_bt1", {10, 10, 315, 75}}, .disabling = ButtonLook::Stays};
constexpr ButtonLook ButtonTypeC{.skin = {"main_bt2", {12, 12, 323, 82}}, .width = 263, .height = 75};
constexpr ButtonLook ButtonTypeD{.skin = {"main_bt3", {12, 12, 323, 82}}, .width = 335, .height = 95};
constexpr ButtonLook ButtonTypeE{.skin = {"main_bt4", {12, 12, 323, 82}}, .width = 335, .height = 95};
constexpr ButtonLook ButtonType_Image{}; // waits for `setImage`
constexpr ButtonLook FlatStyleButton{
    .type = ButtonType::FLAT_OK_BUTTON, .skin = {"login_bt1"}, .text = "기본버튼", .labelSize = 20, .disabling = ButtonLook::Reversed};

// The buttons of dialogs.
constexpr ButtonText OkLabel{8}, CancelLabel{16};
constexpr auto OKButton = ButtonTypeB.as(ButtonType::OK_BUTTON).sized(302, 86).labelled(OkLabel);
constexpr auto CancleButton =
    ButtonLook{ButtonType::CANCLE_BUTTON, {"common_action_btn_normal", {10, 10, 315, 75}}}.sized(302, 86).labelled(CancelLabel);
constexpr ButtonLook CloseButton{.type = ButtonType::CLOSE_BUTTON, .skin = {"popup_close_bt"}, .sound = "Sound_02"};

#pragma once
#include "game/ui/basebutton.h"
#include "game/ui/gpupopuptypea.h"
#include "game/ui/popuptype.h"

// Leads to one of the two pages of albums, and wears the badge of the home page's button for them.
class CollectionButton : public BaseButton {
protected:
    CollectionButton(const char* type, const char* title);

private:
    void layOut() override;
};

struct CollectionButton_type1 : CollectionButton {
    static constexpr auto type = ButtonType::SELECT_COLLECTION_TYPE1;
    CollectionButton_type1();
};

struct CollectionButton_type2 : CollectionButton {
    static constexpr auto type = ButtonType::SELECT_COLLECTION_TYPE2;
    CollectionButton_type2();
};

// Fills the screen and asks which album to open, the general or the hidden one.
class SelectCollectionTypePopup : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::SELECT_COLLECTION_TYPE_POPUP;

    void init() override;
    // For the first and the second button, once the menu has heard the click. The back key runs neither.
    void setFunction(Callback<> confirm, Callback<> cancel) { chosen_ = {std::move(confirm), std::move(cancel)}; }

protected:
    std::array<Ref<BaseButton>, 2> buttons_;

private:
    void choose(int which);

    std::array<Callback<>, 2> chosen_;
};

// The same over the picture of the first keycut.
class KeycutInfoPopup : public SelectCollectionTypePopup {
public:
    static constexpr auto type = PopupType::KEYCUT_INFO_POPUP;

    void init() override;

private:
    void showPicture(Texture);
};

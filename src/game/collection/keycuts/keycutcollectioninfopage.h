#pragma once
#include "game/collection/keycuts/keycutpicture.h"
#include "game/guide/menurecords.h"
#include "game/menu/basemenupage.h"
#include "game/ui/basebutton.h"

// Stands beside the words on where keycuts are found. It leads nowhere, and its page greys it out.
class GoCollectionObtainPointButton : public BaseButton {
public:
    static constexpr auto type = ButtonType::GO_COLLECTION_OBTAINPOINT_BUTTON;
    GoCollectionObtainPointButton();

private:
    void complete() override { }
};

// One keycut at full size with its story, and two arrows that leaf through all of them, found or not.
class KeyCutCollectionInfoPage : public BaseMenuPage {
public:
    static constexpr auto PreviousButton = "keycut_previous_button", NextButton = "keycut_next_button";

    void init() override;
    void setData(Ref<MenuPageData>) override;

private:
    void addArrows();
    void turn(int step);
    void show(const KeycutModel&);
    void enableArrows(bool);

    std::vector<KeycutModel> keycuts_;
    int page_ = 0;
    Ref<KeycutPicture> picture_;
    Ref<Text> number_, name_, description_, pageText_;
    Ref<BaseButton> previous_, next_;
};

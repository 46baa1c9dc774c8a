#pragma once
#include "game/ui/menuuipanel.h"

// A tab. A tap plays its sound and then says `select_ui_panel` with its index; it is the manager that selects it.
class MenuPageTab : public MenuUIPanel {
public:
    int tabIndex = 0;
    virtual void select() { }
    virtual void deselect() { }

protected:
    void complete() override;
};

// The usual tab: words on a skin, both of which light up when it is selected.
class LabelTab : public MenuPageTab {
public:
    LabelTab(const std::string& label, double width, double height = 56, Skin normal = Skins::Tab, Skin selected = Skins::SelectedTab);

    void select() override { light(true); }
    void deselect() override { light(false); }

protected:
    virtual void light(bool);

    Ref<Text> label_;

private:
    Ref<Scale9Image> normal_, selected_;
};

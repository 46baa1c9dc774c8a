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

// Words on a skin, both of which light up when it is selected.
class LabelTab : public MenuPageTab {
public:
    struct Look {
        Skin normal, selected;
        uint32_t colour, litColour;
        double size = 24;
        bool litWhilePressed = false;
    };
    LabelTab(const std::string& label, double width, double height, const Look&);

    void select() override { light(isSelected_ = true); }
    void deselect() override { light(isSelected_ = false); }

protected:
    virtual void light(bool);

    Ref<Text> label_;

private:
    void tochedBegan() override;
    void tochedEnded() override;

    const Look look_;
    Ref<Scale9Image> normal_, selected_;
    bool isSelected_ = false;
};

#pragma once
#include "game/ui/basebutton.h"

// A wide, silent button for one answer or one place to go. Font tags in its words are drawn.
class Btn_selectScene : public BaseButton {
public:
    static constexpr double Width = 808, Height = 107;

    explicit Btn_selectScene(const std::string& text);
    void txtVisible(bool shown) { label_->visible = shown; }

private:
    void layOut() override;
};

// Such buttons beneath each other, with its origin at the middle of its upper edge. More than fit into `room` are drawn smaller.
class ListButtons : public Container {
public:
    ListButtons(double gap, double room) : gap_(gap), room_(room) { }

    void addButton(const std::string& text, Callback<> picked);
    void txtVisible(bool);

private:
    const double gap_, room_;
    std::vector<Ref<Btn_selectScene>> buttons_;
};

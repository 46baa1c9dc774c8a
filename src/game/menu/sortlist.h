#pragma once
#include "game/ui/basebutton.h"

// The head of a drop-down: the present choice, and an arrow that turns while it is open.
class SortButton : public BaseButton {
public:
    SortButton();

    void selectButton(bool on);
    bool isSelected() const { return selected_; }

private:
    void layOut() override;

    Ref<Image> arrow_;
    bool selected_ = false;
};

// The rows of a drop-down. A pick goes out as `select_sort_item`; closing it is left to whoever hears that.
class SortPanel : public Container {
public:
    SortPanel(std::vector<int> options, int sortKind);

    void selectIndex(int option);

private:
    void onTouch(const Touch&);

    const std::vector<int> options_;
    const int sortKind_;
    Ref<Image> highlight_;
};

// A drop-down of `SortManager`'s criteria or orders, 152 x 61 while closed. Pages use them in pairs: see `SortLists`.
class SortList : public Container {
public:
    SortList(const std::vector<int>& options, int sortKind);

    Callback<bool /* open */> returnFunction;

    void setTopOpne(); // its rows stand above the head
    void selectType(int option);
    void off();
    const SortButton* getButton() const { return head_.get(); }
    bool isSelected() const { return head_->isSelected(); }

private:
    void toggle();
    void show(bool open);

    const int sortKind_;
    Ref<SortPanel> panel_;
    Ref<SortButton> head_;
};

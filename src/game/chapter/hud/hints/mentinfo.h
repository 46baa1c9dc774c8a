#pragma once
#include "game/ui/basebutton.h"

// One hint that waits to be read. It fades in, and a tap says `ClickMentBtn`.
class Btn_ment : public BaseButton {
public:
    enum Kind { Sense = 1, Conversation, Clue };

    Btn_ment(int idx, Kind, std::string mentCode);

    int idx; // its place in the stack
    const Kind type;
    const std::string mentCode;

    void goUp(double goY);
};

// The stack of hints beneath the character panel. A tap on one says `ShowMentScript`; it stays until it is removed.
class MentInfo : public Container {
public:
    MentInfo();

    void setIconPosition(double x = -1, double y = -1);     // of the first; -1 keeps what it is
    void addMent(int type, const std::string& mentCode);    // at the foot, if the type is a `Btn_ment::Kind`
    int idxNow(int idx, const std::string& mentCode) const; // of a button that was pressed before others came or went; -1 if it has gone
    // Those beneath it move up. Nothing happens if there is none.
    void removeMent(int idx);
    void removeBtn(int type); // the first of that kind
    void removeBtns();
    void hideBtns() { visible = false; }
    void showBtns() { visible = true; }

private:
    bool has(int idx) const { return size_t(idx) < buttons_.size(); }
    double topOf(const Btn_ment&) const;

    Point corner_{20, 0};
    std::vector<Ref<Btn_ment>> buttons_;
};

#pragma once
#include "game/ui/basebutton.h"

// A wide button that begins something, with the tickets that this costs beside its label.
class TicketButton : public BaseButton {
public:
    static constexpr double Width = 300, Height = 86;
    void setCount(int tickets) { count_->text(concat(tickets)); }

protected:
    TicketButton(const char* type, GameText label);

private:
    void layOut() override;

    Ref<Text> count_;
};

// Starts a chapter or a bonus game. Where the player may not enter it loses its red, but takes taps all the same, to tell why.
class ChapterStartButton : public TicketButton {
public:
    explicit ChapterStartButton(const char* type = ButtonType::CHAPTER_START_BUTTON);
    void stateCanEnter();
    void stateCannotEnter();
};

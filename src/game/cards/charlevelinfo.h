#pragma once
#include "engine/display/progressbar.h"
#include "game/player/chardata.h"
#include "game/ui/menuuipanel.h"

// The top line of a plate: a card's level and its way to the next, which a tap tells in numbers. It follows its card.
// Without one it shows the top level, as the collection does.
class CharLevelInfo : public MenuUIPanel {
public:
    enum Layout { Wide, Narrow };
    CharLevelInfo(Card, Layout);

    void setLevel(int level, int percent); // at the top level the gauge is full, and crowned with an icon

private:
    void followCard();
    void complete() override;

    const Card card_;
    Ref<Text> level_;
    Ref<engine::ProgressBar> gauge_;
    Ref<Image> fullLevel_;
    std::string tooltip_;
};

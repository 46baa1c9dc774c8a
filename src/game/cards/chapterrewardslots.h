#pragma once
#include "game/player/charinfodata.h"
#include "game/player/itemdata.h"
#include "game/ui/menuuipanel.h"

// A character or an item that is won, drawn from its table record. A tap tells what it is, and where it stands.
class ChapterRewardSlot_forResult : public MenuUIPanel {
public:
    struct Tap {
        int grade, maxGrade;
        std::string rewardName;
        double fX, fWidth; // its middle in its parent, and its width
    };
    Signal<const Tap&> described;

protected:
    ChapterRewardSlot_forResult(int grade, int maxGrade, std::string name) : tap_{grade, maxGrade, std::move(name), 0, 0} { }

private:
    void complete() override;

    Tap tap_;
};

// The card without a name, 172 x 260.
struct ChapterRewardCharSlot_forResult : ChapterRewardSlot_forResult {
    explicit ChapterRewardCharSlot_forResult(const CharInfoData&);
};

// The item in its frame, 130 x 130.
class ChapterRewardItemSlot_forResult : public ChapterRewardSlot_forResult {
public:
    explicit ChapterRewardItemSlot_forResult(const ItemData&);

    void showItemName(const std::string&); // beneath it
    void hideBgSlot();                     // the ground in its grade's colour

private:
    Ref<Container> face_;
};

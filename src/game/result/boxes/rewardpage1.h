#pragma once
#include "game/base/display.h"
#include "game/result/rewardentry.h"

class BaseButton;
class RewardBox;
struct Btn_selectAgain;
struct Reply;

// Three boxes over the chapter's picture. Whichever the player picks holds the first reward; for cubic they may pick once more.
class RewardPage1 : public Container {
public:
    explicit RewardPage1(BoxRewards);

    Signal<> next;                         // once
    int tryCnt() const { return tryCnt_; } // the picks made

private:
    void pick(const RewardBox&);
    void askForOneMore();
    void oneMoreAnswered(const Reply&);

    const BoxRewards rewards_;
    std::array<Ref<RewardBox>, 3> boxes_;
    Ref<Btn_selectAgain> oneMore_;
    Ref<BaseButton> ok_;
    int tryCnt_ = 0;
};

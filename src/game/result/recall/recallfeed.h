#pragma once
#include "game/result/recall/recallslots.h"

// A chapter's story going by in a window of 966 x 371: the line being read stands in the middle, and after the last they start over.
class RecallFeed : public Container {
public:
    explicit RecallFeed(std::vector<RecallModel> lines);

private:
    void start();
    void onNextSlot();
    void onRemoveSlot(const RecallSlot*);

    const std::vector<RecallModel> lines_;
    std::vector<Ref<RecallSlot>> slots_; // from the top
};

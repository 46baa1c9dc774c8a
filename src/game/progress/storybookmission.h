#pragma once
#include "game/base/prelude.h"

namespace StoryType {
constexpr int KIND_DAILY = 0, KIND_WEEKLY = 1, KIND_CONTINUE = 2;
constexpr int INVESTIGATION = 0, MOVIE = 1, OBJECT = 2;
} // namespace StoryType

// A piece of the story to read in the storybook.
struct StoryBookInfoData {
    int index = 0;
    std::string desc;
    int storyType = StoryType::INVESTIGATION;
};

// One mission of the storybook and how far the player is with it. Continuing missions form chains, of which the page shows one link.
struct StoryBookMissionData {
    int storyNo = 0;     // its place in the sheet
    int storyInfoId = 0; // a link that is shown has the id of its chain's first
    int category = 0;
    int connection = 0;       // -1 for the first of a chain
    int connectionNo = 0;     // -1, or the id that it has now, for the last
    int connectionParent = 0; // the id of the chain's first; -1 for that one
    std::string title{};
    int icon = 0;
    int maxMissionCount = 0, currentMissionCount = 0;
    bool bClear = false, bComplete = false; // the goal is reached; the reward is taken
    int priceType = 0;                      // the reward: a `RewardInfo` kind and its amount
    double priceValue = 0;
    int myStoryNo = 0;       // by which the reward is claimed
    bool isGuideData = true; // the server has not spoken of it yet

    bool isClaimable() const { return bClear && !bComplete; }
    int getDataWeight() const { return bComplete ? 0 : bClear ? 2 : 1; } // the heavier stands higher on the page
};

// One tab of the storybook.
class StoryBookMissionList {
public:
    using Mission = Ref<StoryBookMissionData>;

    int getLength() const { return int(missions_.size()); }
    Mission getMissionData(int position) const { return size_t(position) < missions_.size() ? missions_[position] : nullptr; }
    bool isClearMission() const { return std::ranges::any_of(missions_, &StoryBookMissionData::isClaimable); }

    // It takes the place of the one with its id, and a later link that of its chain once the server has spoken of it.
    void insertMission(const Mission&);
    void removeMission(const Mission& mission) { std::erase(missions_, mission); }
    void reset() { missions_.clear(); }

    void sort(); // ready, running, done; each as in the sheet
    // The mission to finish all the others stays at the end.
    void dailySort() { sortEndingWith(5); }
    void weeklySort() { sortEndingWith(14); }

private:
    void sortEndingWith(int storyInfoId);

    std::vector<Mission> missions_;
};

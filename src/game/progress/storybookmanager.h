#pragma once
#include "game/player/account.h"
#include "game/progress/storybookmission.h"

struct Reply;

// The storybook's missions in their three tabs, built from the guide without progress for each login. It claims the reward that a
// row asks for through `StorybookEvent`, and keeps the storybook button marked while there is one to claim.
class StoryBookManager : public AccountRecord<StoryBookManager> {
public:
    using Mission = StoryBookMissionList::Mission;

    StoryBookManager();

    const std::vector<Mission>& getStoryMissionList() const { return missions_; } // by `storyNo`
    StoryBookMissionList& getDailyMissionList() { return daily_; }
    StoryBookMissionList& getWeeklyMissionList() { return weekly_; }
    StoryBookMissionList& getContinueMissionList() { return continuing_; }

    // No table names any at present.
    const std::vector<Ref<StoryBookInfoData>>& getStoryBookInfoList() const { return infos_; }
    Ref<StoryBookInfoData> getStoryBookInfoData(int index) const { return size_t(index) < infos_.size() ? infos_[index] : nullptr; }

    // Only this moves a chain on and sorts the tabs. `done` follows a refusal too.
    void loadMissionData(Callback<> done = {});

    int clearCount() const { return clearCount_; } // the rewards ready to claim
    void setClearCount(int);
    void setUpdateFunction(Callback<> afterEachClaim) { update_ = std::move(afterEachClaim); }

private:
    void merge(const Json& response);
    void moveChainOn(const StoryBookMissionData& finished);
    void claim(int myStoryNo, Callback<> makeComplete);
    void claimed(StoryBookMissionData&, const Callback<>& makeComplete);

    std::vector<Mission> missions_;
    std::vector<Ref<StoryBookInfoData>> infos_;
    StoryBookMissionList daily_, weekly_, continuing_;
    int clearCount_ = 0;
    Callback<> update_;
};

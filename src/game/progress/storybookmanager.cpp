/*
 * Builds the storybook missions from the guide sheet, lays the player's progress from the server
 * over them and claims their rewards. The constructor files each mission by category, and the
 * lists share the objects with `missions_`, so what `merge` writes shows in both. A load merges,
 * sorts the lists and then calls back. A claim comes in through an event, and its effects wait for
 * the server's grant. The number of claimable missions drives the mark on the storybook button.
 */
#include "game/progress/storybookmanager.h"
#include "game/base/adbrixmanager.h"
#include "game/base/dialogs.h"
#include "game/base/events.h"
#include "game/guide/guidemanager.h"
#include "game/guide/menurecords.h"
#include "game/guide/texts.h"
#include "game/player/newmarkmanager.h"
#include "game/player/request.h"
#include "game/resources/gamesound.h"

namespace {

constexpr MenuText RewardInMailbox{291}, MissionComplete{327};
constexpr auto ClaimSound = "Sound_08";

StoryBookMissionData readMission(const StorybookModel& row, int storyNo)
{
    return {
        .storyNo = storyNo,
        .storyInfoId = engine::toInt(row.Code),
        .category = row.Category,
        .connection = row.Connection,
        .connectionNo = row.ConnectionNo,
        .connectionParent = row.ConnectionParent,
        .title = row.Content,
        .icon = row.Icon,
        .maxMissionCount = row.Value,
        .priceType = row.RewardList,
        .priceValue = double(row.RewardValue),
    };
}

int storyNo(const Json& entry) { return json::integer(entry, "storyNo"); }

// 0 is not yet; a date in any form is.
bool hasDate(const Json& entry, const char* key) { return engine::toNumber(json::text(entry, key)) != 0; }

// The server may grant a claim without a result code.
bool isGranted(const Reply& reply) { return reply.ok() || (reply.resultCode.is_null() && !reply.body.empty()); }

} // namespace

StoryBookManager::StoryBookManager()
{
    GuideManager::getInstance().reloaded.on(this, &Services::renew<StoryBookManager>);
    StorybookEvent::getInstance().getStorybookReward.on(this, &StoryBookManager::claim);
    for (const StorybookModel& row : StorybookWorker::getStorybooks()) {
        // The size before the push is the row's position, so `storyNo` is also the index into
        // `missions_`. `merge` and `moveChainOn` rely on that.
        const Mission mission = make<StoryBookMissionData>(readMission(row, int(missions_.size())));
        missions_.push_back(mission);
        if (mission->category == StoryType::KIND_DAILY) daily_.insertMission(mission);
        if (mission->category == StoryType::KIND_WEEKLY) weekly_.insertMission(mission);
        if (mission->category == StoryType::KIND_CONTINUE) continuing_.insertMission(mission);
    }
}

void StoryBookManager::loadMissionData(Callback<> done)
{
    const auto arrived = [this, done](const Reply& reply) {
        merge(reply.response);
        // Sorting has to follow the merge, which may have added a link to the continuing list.
        daily_.dailySort();
        weekly_.weeklySort();
        continuing_.sort();
        done();
    };
    transport().excute(ServiceName::STORY_BOOK, {}, {}, {this, arrived});
}

// In the sheet's order, so that a link's own entry comes after the one that has moved the chain on to it.
void StoryBookManager::merge(const Json& response)
{
    auto entries = json::list(response, "userStoryBookData");
    std::ranges::stable_sort(entries, {}, storyNo);
    int claimable = 0;
    for (const Json& entry : entries) {
        // The sheet may not have the entry's number; the cast makes a negative one fail the bound
        // too.
        if (size_t(storyNo(entry)) >= missions_.size()) continue;
        StoryBookMissionData& mission = *missions_[storyNo(entry)];
        mission.isGuideData = false;
        // The server's own number for the player's mission, which a claim must send; `storyNo` is
        // the place in the sheet.
        mission.myStoryNo = json::integer(entry, "myStoryNo");
        mission.bClear = hasDate(entry, "endDate");
        mission.bComplete = hasDate(entry, "updatedDate");
        mission.currentMissionCount = mission.bComplete ? 0 : json::integer(entry, "storyValue");
        // Counted afresh in each merge, one for each claimable mission, so it replaces whatever
        // earlier claims had left.
        claimable += mission.isClaimable();
        if (mission.category == StoryType::KIND_CONTINUE && mission.bClear && mission.bComplete) moveChainOn(mission);
    }
    setClearCount(claimable);
}

void StoryBookManager::moveChainOn(const StoryBookMissionData& finished)
{
    // The chain ends at -1, at a link to itself or at the last row: in a sheet of 20, `storyNo` 19
    // has no successor, and indexing it would run past the end.
    if (finished.connectionNo == -1 || finished.connectionNo == finished.storyInfoId || finished.storyNo + 1 == std::ssize(missions_))
        return;
    // The next link is the following row; `connectionNo` serves only to tell whether there is one.
    const Mission& next = missions_[finished.storyNo + 1];
    next->isGuideData = next->bClear = next->bComplete = false;
    if (next->category == StoryType::KIND_CONTINUE) continuing_.insertMission(next);
}

void StoryBookManager::setClearCount(int count)
{
    // Claims lower the count one by one, and it must not fall below 0.
    clearCount_ = std::max(count, 0);
    newMarks().set(NewMark::bStoryBookButton, clearCount_ > 0);
}

void StoryBookManager::claim(int myStoryNo, Callback<> makeComplete)
{
    // Needs `bClear` as well as the number. If nothing fits, no request is sent and `makeComplete`
    // is not called.
    const auto found = std::ranges::find_if(missions_, [=](auto& mission) { return mission->myStoryNo == myStoryNo && mission->bClear; });
    if (found == missions_.end()) return;
    // Captures the mission itself, so the reply need not search for it again. On a refusal the
    // mission stays unclaimed and `makeComplete` is not called.
    const auto answered = [this, mission = *found, makeComplete](const Reply& reply) {
        if (isGranted(reply))
            claimed(*mission, makeComplete);
        else
            transport().log("StoryBookManager", "storybook get reward error.");
    };
    transport().excute(ServiceName::GET_STORY_BOOK_REWARD, path("user/storybook/{}/post", myStoryNo), {}, {this, answered});
}

void StoryBookManager::claimed(StoryBookMissionData& mission, const Callback<>& makeComplete)
{
    effectSound(ClaimSound);
    // Set before `makeComplete` and `update_` run, so that whoever they reach finds the mission
    // already completed. The count is lowered here because no new merge follows a claim.
    mission.bComplete = true;
    makeComplete();
    setClearCount(clearCount_ - 1);
    update_();
    if (mission.storyInfoId == 0) retention("playbook_reward_1st");
    dialogs().gift({MissionComplete(), RewardInMailbox(), mission.priceType, int(mission.priceValue)});
    newMarks().set(NewMark::bMailButton, true); // the reward itself comes by mail
}

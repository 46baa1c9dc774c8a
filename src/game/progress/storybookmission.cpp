/*
 * Keeps the rows of one storybook tab. An insertion replaces a row where it stands or appends a
 * new one, so the order on the page holds only after a sort.
 */
#include "game/progress/storybookmission.h"

void StoryBookMissionList::insertMission(const Mission& mission)
{
    const auto withId = [this](int id) { return std::ranges::find(missions_, id, &StoryBookMissionData::storyInfoId); };
    if (mission->category != StoryType::KIND_CONTINUE) {
        const auto place = withId(mission->storyInfoId);
        if (place == missions_.end()) return missions_.push_back(mission);
        *place = mission;
    } else if (mission->isGuideData) {
        if (mission->connection == -1) missions_.push_back(mission);
    } else if (const auto place = withId(mission->connectionParent); place != missions_.end()) {
        // The later link takes over the id of the chain's first, so the link after it finds this
        // same row by its own `connectionParent`.
        mission->storyInfoId = mission->connectionParent;
        *place = mission;
    }
}

void StoryBookMissionList::sort()
{
    // Weights are negated to put the heavier first: a ready mission with `storyNo` 7 gives (-2, 7)
    // and precedes a running one at (-1, 3).
    std::ranges::stable_sort(missions_, {}, [](auto& mission) { return std::pair(-mission->getDataWeight(), mission->storyNo); });
}

void StoryBookMissionList::sortEndingWith(int storyInfoId)
{
    sort();
    std::ranges::stable_partition(missions_, [storyInfoId](auto& mission) { return mission->storyInfoId != storyInfoId; });
}

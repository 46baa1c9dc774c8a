// The storybook. Daily missions start over at midnight and weekly ones at six on Monday morning, both in Greenwich.
#include "devserver/call.h"
#include "devserver/rewards.h"
#include <ranges>

namespace devserver {
namespace {

// Keeps the score of the missions listed in the Storybook sheet. Deeds reported through countDeed
// raise the missions that ask for them, and claim sends the reward by mail once the goal is
// reached. An account stores one record per row, and nothing resets it when a day or week ends:
// progress compares the period of the last count with the current one and treats an older record
// as empty. All readers therefore go through progress instead of trusting the stored record.
constexpr int NotReached = -2;
constexpr int FirstMyStoryNo = 500; // unlike the row, so that a client which confuses the two is found out
// Time 0 fell on a Thursday, so four days later it was Monday; six hours are added for the start
// of the week.
constexpr Time FirstMonday = 4 * Day + 6 * 60 * Minute;

namespace Column {
constexpr int Category = 3, Deed = 4, Goal = 9, Reward = 11, Amount = 12, Previous = 13;
}
// The values must match the numbers in the sheet's Category column.
enum Category { Daily, Weekly, Chain };

std::vector<GuideRow> storybook(const World& world) { return world.sheet("Storybook").rows(); }

// Two times belong together if they give the same number. A week runs to Monday 5:59, and at 6:00
// the number goes up by one. A chain has the single period 0 and so does not start over.
Time period(GuideRow row, Time time)
{
    const int category = row.integer(Column::Category);
    return category == Daily ? time / Day : category == Weekly ? (time - FirstMonday) / Week : 0;
}

Mission progress(const World& world, const Account& account, GuideRow row)
{
    const auto found = account.missions.find(row.position());
    return found != account.missions.end() && period(row, found->second.counted) == period(row, world.now) ? found->second : Mission{};
}

// Every link of a chain counts from the start, but shows only once the reward of the one before has been taken.
bool isShown(const Account& account, GuideRow row)
{
    // The column only tells whether there is a link before; that link is taken to be the row
    // directly above, so the rows of a chain must stay together and in order.
    if (row.integer(Column::Category) != Chain || row.integer(Column::Previous) == -1) return true;
    const auto before = account.missions.find(row.position() - 1);
    return before != account.missions.end() && before->second.taken;
}

void count(const World& world, Account& account, Deed deed, std::optional<int> onlyCategory)
{
    for (const GuideRow row : storybook(world)) {
        const int category = row.integer(Column::Category);
        Mission mission = progress(world, account, row);
        // A mission that has been reached stops counting until its period ends.
        if (Deed(row.integer(Column::Deed)) != deed || onlyCategory.value_or(category) != category || mission.reached) continue;
        mission.counted = world.now;
        if (++mission.value >= row.integer(Column::Goal)) mission.reached = world.now;
        account.missions[row.position()] = mission;
        // Reaching a mission is itself a deed, counted within the same category: a finished daily
        // mission helps the daily one that asks for finished missions. Those do not count in turn,
        // which ends the recursion.
        if (mission.reached && deed != Deed::Mission) count(world, account, Deed::Mission, category);
    }
}

void listMissions(Call& call)
{
    Json& rows = call.response["userStoryBookData"] = Json::array();
    for (const GuideRow row : std::views::reverse(storybook(call.world))) { // a server promises no order
        if (!isShown(call.player(), row)) continue;
        const Mission mission = progress(call.world, call.player(), row);
        rows.push_back({
            {"storyNo", row.position()},
            {"myStoryNo", FirstMyStoryNo + row.position()},
            {"storyValue", mission.value},
            {"endDate", mission.reached},
            {"updatedDate", mission.taken},
        });
    }
}

void claim(Call& call)
{
    Account& player = call.player();
    // Back from the client's number to the row: 507 means row 7.
    const GuideRow row = call.world.sheet("Storybook").row(concat(call.number(0) - FirstMyStoryNo));
    require(row && isShown(player, row) && progress(call.world, player, row).reached, NotReached);
    // The exchange stores the time and returns the old one, which is 0 for an unclaimed reward. In
    // a new period count has by then replaced the old record, so the reward can be had again.
    require(!std::exchange(player.missions[row.position()].taken, call.world.now), AlreadyHad);
    mailReward(call.world, player, MissionMail, row.integer(Column::Reward), row.integer(Column::Amount));
}

} // namespace

void countDeed(const World& world, Account& account, Deed deed) { count(world, account, deed, {}); }

int missionsToClaim(const World& world, const Account& account)
{
    // The same conditions as in claim, so the number agrees with what can really be claimed.
    return std::ranges::count_if(storybook(world), [&](GuideRow row) {
        const Mission mission = progress(world, account, row);
        return mission.reached && !mission.taken && isShown(account, row);
    });
}

const std::vector<Route> MissionRoutes{
    {"user/storybook/get", listMissions},
    {"user/storybook/#/post", claim},
};

} // namespace devserver

/*
 * Writes the time left until the reset as days, hours, minutes and seconds. It asks the reward
 * manager for that time anew on every frame, so no count is kept here that could drift.
 */
#include "game/ranking/lists/rankingremaintime.h"
#include "game/guide/texts.h"
#include "game/progress/rankingdatamanager.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"

namespace {

constexpr MenuText ResetsIn{158}, TimeIsUp{159}, Days{160}, Hours{161}, Minutes{162}, Seconds{163};
// Has to run from the longest to the shortest, since each unit takes its share from what the one
// before has left.
constexpr struct {
    int length;
    MenuText name;
} Units[] = {{RankingRemainTime::DAY_TIME, Days},
             {RankingRemainTime::HOUR_TIME, Hours},
             {RankingRemainTime::MIN_TIME, Minutes},
             {RankingRemainTime::SEC_TIME, Seconds}};

} // namespace

RankingRemainTime::RankingRemainTime()
{
    const double width = add(image("menu_time_bg"))->width();
    add(label({80, 3, 80, 24}, 15, 0x8A8A8A, ResetsIn()));
    value_ = add(label({0, 24, width, 38}, 23, 0x00EAFF, ""));
    onFrame({this, &RankingRemainTime::update});
    update();
}

std::string RankingRemainTime::wordsFor(double left)
{
    if (left <= 0) return TimeIsUp();
    std::string words;
    // For 90,061,000 this takes 1 day and leaves 3,661,000, then 1 hour, 1 minute and 1 second.
    for (const auto& [length, name] : Units) {
        const double count = std::floor(left / length);
        left -= count * length;
        if (count > 0) words += concat(count, name(), ' ');
    }
    return words;
}

void RankingRemainTime::update() { value_->text(wordsFor(RankRewardDataManager::getInstance().getResetTime())); }

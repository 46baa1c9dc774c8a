/*
 * Reads the character sheet and works out from it what a card is worth. Each row becomes one
 * character at one grade, and `statsAt` grows its base stats by the character's own rate, the
 * level's rate for that grade and the upgrade step. The family lookups go by `charId`, which the
 * grades of a character share.
 */
#include "game/player/charinfodata.h"
#include "game/base/formatting.h"

std::optional<CharInfoData> CharInfoData::read(GuideRow row)
{
    // A row that ends before column 2 describes no character.
    if (row.columns() <= 2) return {};
    CharInfoData info{
        .charInfoId = row.integer(1),
        .resourceCharId = row.text(2),
        .charName = row.text(3),
        .investigationId = row.integer(4),
        .charId = row.integer(5),
        .charType = row.integer(6),
        .grade = row.integer(7),
        .upgradeAbleLevel = row.integer(8),
        .skillDataList = {row.integer(9), row.integer(10), row.integer(11), row.integer(12)},
        .Critical = row.integer(27),
        .Doublehit = row.integer(28),
        .Penetration = row.integer(29),
        .Evasion = row.integer(30),
        .Defense = row.integer(31),
        .Counter = row.integer(32),
        .Reflex = row.integer(33),
    };
    // Each stat takes three columns from 13 on: base, percentage and gain per step. The second
    // stat starts at 16, and a 12 in column 17 is kept as 0.12.
    for (int stat = 0, column = 13; stat < StatData::COUNT; ++stat, column += 3) {
        info.statData.set(stat, row.integer(column));
        info.bonusRates[stat] = realAt(row, column + 1) / 100;
        info.enchantGains[stat] = realAt(row, column + 2);
    }
    return info;
}

Ref<const SkillData> CharInfoData::getSkillData(int slot) const
{
    // A negative slot becomes a huge `size_t`, so one comparison guards both ends.
    return size_t(slot) < skillDataList.size() ? SkillDataManager::getInstance().getSkillInfoData(skillDataList[slot]) : nullptr;
}

int CharInfoData::getFightSkillPower() const
{
    int power = 0;
    for (const int id : skillDataList) power += SkillDataManager::getInstance()[id].pvpPoint;
    return power;
}

StatData CharInfoData::statsAt(const CharLevelData& level, int enchant) const
{
    StatData stats = statData;
    for (int stat = 0; stat < StatData::COUNT; ++stat) {
        if (!bonusRates[stat]) continue; // without a rate of its own it grows by nothing
        // The rates compound in this order, each rounded before the next: 100 at 0.12 becomes 112,
        // and a level rate of 0.5 then makes it 168.
        for (const double rate : {bonusRates[stat], level.getBonusStatusValue(grade)})
            stats.set(stat, engine::toInt(stats[stat] + CNumberPlus::round(stats[stat] * rate, 0)));
        // Added last, so that no rate multiplies it: 168 with a gain of 3 at step 2 becomes 174.
        stats.set(stat, engine::toInt(stats[stat] + enchantGains[stat] * enchant));
    }
    return stats;
}

Ref<const CharInfoData> CharInfoDataManager::getCahrInfoDataByCharId(int charId) const
{
    return first([&](auto& info) { return info.charId == charId; });
}

int CharInfoDataManager::getNextGradeCharInfoDataId(int charId, int grade) const
{
    // Only the very next grade counts: a family with grades 2 and 4 has nothing after 2.
    const auto next = first([&](auto& info) { return info.charId == charId && info.grade == grade + 1; });
    return next ? next->charInfoId : 0;
}

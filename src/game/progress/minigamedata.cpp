/*
 * Turns rows of two guide tables into records by column position, and picks a game's record by its
 * place in the table.
 */
#include "game/progress/minigamedata.h"

std::optional<MiniGameData> MiniGameData::read(GuideRow row)
{
    // A row without column 2, the name, gives no record.
    if (!row.has(2)) return {};
    return MiniGameData{
        .name = row.text(2),
        .type = row.integer(3),
        .division = row.text(4),
        .title = row.text(5),
        .subTitle = row.text(6),
        .ticket = row.integer(7),
        .purposeDesc = row.text(8),
        .purposeContent = row.text(9),
        .statusDesc = row.text(10),
        .skillDesc = row.text(11),
        .useSkillList = row.list(12, "/"),
        .fExp = realAt(row, 13),
        .fMinGold = realAt(row, 14),
        .fMaxGold = realAt(row, 15),
        .previewPrice = realAt(row, 19),
        .continuousWin = realAt(row, 20),
    };
}

Ref<const MiniGameData> MiniGameInfoManager::getMiniGameData(int bonusType) const
{
    // With an empty table the caller still gets a record, one of default values.
    if (records().empty()) return make<MiniGameData>();
    // The cast makes a negative number huge, so -1 fails the bound like a number past the end, and
    // both get record 0.
    return records()[size_t(bonusType) < records().size() ? bonusType : 0];
}

std::optional<ZovuvEradMentInfo> ZovuvEradMentInfo::read(GuideRow row)
{
    if (row.columns() <= 2) return {};
    return ZovuvEradMentInfo{row.integer(2), row.text(3), row.text(4)};
}

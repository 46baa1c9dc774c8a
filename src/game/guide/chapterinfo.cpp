/*
 * Turns one row of the chapter sheet into a model and answers questions from its fields.
 * getChapter() finds the row by its code, and read() copies the cells by column number, so moving
 * a column in the sheet means changing the number here. The model's own methods work on the stored
 * values and do not go back to the sheet.
 */
#include "game/guide/chapterinfo.h"
#include "game/guide/guidemanager.h"

namespace {

// Takes eight cells, two columns apart. Cards and items lie interleaved with a second list: from
// 16 it reads 16, 18 up to 30, and from 17 it reads 17, 19 up to 31.
std::vector<std::string> everyOther(GuideRow row, int firstColumn)
{
    std::vector<std::string> cells;
    for (int i = 0; i < 8; ++i) cells.push_back(row.text(firstColumn + 2 * i));
    return cells;
}

// A reward fills four neighbouring columns, so the three rewards start at 64, 68 and 72 and end
// just before 76.
ChapterInfoModel::RateReward rateReward(GuideRow row, int column)
{
    return {row.integer(column), row.integer(column + 1), row.integer(column + 2), row.text(column + 3)};
}

// Keeps an empty cell apart from a written 0, which is a value of its own for the columns read
// this way.
int integerOr(GuideRow row, int column, int otherwise) { return row.has(column) ? row.integer(column) : otherwise; }

} // namespace

// Designated initializers must follow the order of the fields in the struct, which is why the
// column numbers jump. Limits are applied on the way in: for chapterType an empty cell or -5
// becomes -1 while 0 stays 0, and a negative bonus or crystal count becomes 0.
ChapterInfoModel ChapterInfoWorker::read(GuideRow row)
{
    return {
        .idx = row.position(),
        .code = row.text(1),
        .type = row.text(2),
        .chapter = row.text(3),
        .subChapter = row.text(4),
        .chapterLevel = row.integer(5),
        .nextChapter = row.text(6),
        .title = row.text(8),
        .subTitle = row.text(9),
        .division = row.text(7),
        .chapterSell = row.integer(13),
        .chapterPrice = row.number(14),
        .rewardPrice = row.number(15),
        .ticket = row.integer(10),
        .recallTicket = row.integer(11),
        .category = row.integer(12),
        .userExp = row.number(49),
        .userBonusExp = row.number(50),
        .charExp = row.number(51),
        .charBonusExp = row.number(52),
        .goldMin = row.number(53),
        .goldMax = row.number(54),
        .recallTime = double(row.integer(57)),
        .chapter_BG = row.text(58),
        .trapLimit = row.integer(59),
        .minusActionFunc = row.text(60),
        .continuPrice = row.integer(61),
        .keyValue = row.integer(62),
        .openPrice = row.integer(63),
        .rateRewards = {rateReward(row, 64), rateReward(row, 68), rateReward(row, 72)},
        .chapterPack = row.integer(76),
        .chapterType = std::max(-1, integerOr(row, 77, -1)),
        .chapterTypeBonus = row.number(78) > 0 ? row.number(78) : 0,
        .chapterCrystal = std::max(0, row.integer(79)),
        .chapterFrom = std::max(-1, integerOr(row, 80, -1)),
        .pos_x = row.integer(81),
        .pos_y = row.integer(82),
        .entry_card_charid = integerOr(row, 83, -1),
        .entry_grade = integerOr(row, 84, -1),
        .charRewardList = everyOther(row, 16),
        .itemRewardList = everyOther(row, 32),
        .charImpList = everyOther(row, 17),
        .itemImpList = everyOther(row, 33),
        .scriptCharList = row.list(56, "/"),
    };
}

ChapterInfoModel ChapterInfoWorker::getChapter(std::string_view code)
{
    ChapterInfoModel chapter = read(guideSheet("Chapter").row(code));
    // The model carries the code that was asked for, whatever column 1 holds.
    chapter.code = code;
    return chapter;
}

// The first letter gives the part: 'A' is 1, 'C' is 3 and 'J' is 10. An empty code, a small letter
// or another sign gives 0.
int ChapterInfoModel::getPartNum() const { return !code.empty() && code[0] >= 'A' && code[0] <= 'J' ? code[0] - 'A' + 1 : 0; }

int ChapterInfoModel::getPositionIndex() const
{
    // Sheet positions at which parts 1 to 4 begin, so inserting rows means changing these numbers.
    // A main chapter of part 2 at position 20 gives 20 - 18 = 2.
    constexpr int firstMain[] = {1, 18, 34, 46}, firstOther[] = {1, 14, 30, 38};
    const int part = getPartNum();
    // The tables have four entries, so later parts get 0, the same answer as the first chapter of
    // a part.
    if (part < 1 || part > 4) return 0;
    return idx - (isMainChapter() ? firstMain : firstOther)[part - 1];
}

// The rule is a sign followed by a number: a plain cost of 5 becomes 3 with "-2" and 10 with "*2".
// Without a rule, or with an unknown sign, the plain cost stands.
int ChapterInfoModel::actionCost(int plainCost) const
{
    if (minusActionFunc.empty()) return plainCost;
    // Both are doubles, so a division keeps its fraction until toInt() makes the result whole.
    const double cost = plainCost, operand = engine::toInt(minusActionFunc.substr(1));
    switch (minusActionFunc[0]) {
    case '+': return engine::toInt(cost + operand);
    case '-': return engine::toInt(cost - operand);
    case '*': return engine::toInt(cost * operand);
    // A divisor of 0 makes the action cost 0 and does not divide.
    case '/': return operand ? engine::toInt(cost / operand) : 0;
    default: return plainCost;
    }
}

// Writes a summary to the debug log and returns nothing, despite its name.
void ChapterInfoModel::toString() const
{
    logDebug("ChapterInfoModel", chapter, subChapter, " level ", chapterLevel, " \"", title, "\" ticket ", ticket, " category ", category,
             " cards ", engine::joined(charRewardList, ","), " items ", engine::joined(itemRewardList, ","), " user exp ", userExp, "+",
             userBonusExp, " card exp ", charExp, "+", charBonusExp, " gold ", goldMin, "-", goldMax);
}

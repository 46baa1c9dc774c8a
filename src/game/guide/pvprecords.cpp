/*
 * Supplies a battle's replay with its formula, log lines, colours and party bonuses from the
 * guide's sheets. `line` and `bonus` fill their structs by position, so columns and members must
 * stay in the same order. Nothing is cached: each call goes back to the sheet.
 */
#include "game/guide/pvprecords.h"
#include "game/guide/guidemanager.h"

namespace {

FighterScriptModel line(GuideRow r) { return {r.text(1), r.text(2), r.text(3), r.text(4), r.text(5), r.text(6), r.text(7)}; }

ScramblePartyModel bonus(GuideRow r)
{
    return {r.integer(1), r.integer(2),  r.integer(3),  r.integer(4),  r.integer(5),  r.integer(6),  r.integer(7), r.integer(8),
            r.integer(9), r.integer(10), r.integer(11), r.integer(12), r.integer(13), r.integer(14), r.text(15),   r.text(16)};
}

} // namespace

FighterFormulaModel FighterFormulaWorker::getFormula()
{
    // There is one formula for all battles: further rows of the sheet have no effect.
    const GuideRow r = guideSheet("Fighter_Formula").row(0);
    return {r.text(1),   r.integer(2), r.number(3),  r.number(4),  r.number(5),  r.number(6), r.number(7),
            r.number(8), r.number(9),  r.number(10), r.number(11), r.number(12), r.number(13)};
}

FighterScriptModel FighterScriptWorker::getScript(const std::string& code) { return line(guideSheet("Fighter_Script").row(code)); }

std::optional<FighterScriptModel> FighterScriptWorker::getScriptByCategory(int category, int objective, int script_Code)
{
    // The numbers are compared as text, so 1 matches a cell "1" but not "01". The first row that
    // fits all three wins.
    for (const GuideRow r : guideSheet("Fighter_Script").rows())
        if (r.view(2) == concat(category) && r.view(3) == concat(objective) && r.view(4) == concat(script_Code)) return line(r);
    return std::nullopt;
}

int FontColorWorker::getFontColor(int code) { return guideSheet("Font_Color").row(code).integer(2); }

std::vector<ScramblePartyModel> readPartyRules(const GuideSheet& sheet)
{
    std::vector<ScramblePartyModel> rules;
    // Keeps the sheet's order and skips no row. The sheet is a parameter, so `getAll` can pass the
    // guide's and another caller one that it has read itself.
    std::ranges::transform(sheet.rows(), std::back_inserter(rules), bonus);
    return rules;
}

std::vector<ScramblePartyModel> ScramblePartyWorker::getAll() { return readPartyRules(guideSheet("Scramble_Party")); }

ScramblePartyModel ScramblePartyWorker::getScript(const std::string& code) { return bonus(guideSheet("Scramble_Party").row(code)); }

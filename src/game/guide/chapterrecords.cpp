/*
 * Turns rows of the guide tables into the records that a running chapter uses. A lookup by code
 * asks the sheet for one row; a list goes through the numbered rows and keeps those that match.
 * Both fill the records from fixed column numbers. Nothing is kept between calls, and the records
 * own copies of their texts, so they outlive a reload of the tables. The readers that go through
 * `dialogue` find nothing until the chapter's own sheet has been loaded.
 */
#include "game/guide/chapterrecords.h"
#include "game/guide/guidemanager.h"

namespace {

// The values follow the order of the fields in `SceneModel`, not that of the columns: the level
// from column 5 stands before `Sub1` from column 4, and the entrances from column 8 come last.
// "yard;1#hall" gives two of them, `yard` with 1 second and `hall` with 0.
SceneModel scene(GuideRow r)
{
    std::vector<Entrance> ways;
    for (const std::string& way : r.list(8, "#")) ways.push_back(Entrance::read(way));
    return {r.text(1), r.text(2), r.text(3), r.integer(5), r.text(4), r.text(6), r.text(7), r.integer(9), ways};
}
MonologueModel monologue(GuideRow r) { return {r.text(1), r.text(2), r.text(3), r.text(4), r.text(5)}; }
ToolsModel tool(GuideRow r) { return {r.text(1), r.text(2), r.text(3), r.text(4), r.text(5), r.text(6), r.text(7)}; }
ToolsMixModel recipe(GuideRow r) { return {r.text(1), r.text(2), r.text(3)}; }
RecallModel recall(GuideRow r) { return {r.text(1), r.text(2), r.text(3), r.text(4), r.integer(5), r.text(6), r.text(7)}; }

const GuideSheet& dialogue(const std::string& chapterCode)
{
    return GuideManager::getInstance().chapterSheet(GuideManager::ChapterData::Sctipts, chapterCode);
}

void addOnce(std::vector<std::string>& list, std::string text)
{
    if (!std::ranges::count(list, text)) list.push_back(std::move(text));
}

} // namespace

// "yard" and "yard;x" both give `yard` with 0 seconds, since a word reads as not-a-number.
Entrance Entrance::read(const std::string& text)
{
    const auto parts = engine::split(text, ";");
    const double seconds = parts.size() > 1 ? engine::toNumber(parts[1]) : 0;
    return {parts[0], std::isfinite(seconds) ? seconds : 0};
}

std::optional<SceneModel> SceneWorker::getScene(const std::string& code, const std::string& chapterCode)
{
    // The sheet is keyed by columns 1 and 2 joined, so the codes must be joined in that order.
    const GuideRow row = guideSheet("Scene").row(code + chapterCode);
    // Column 9 is the highest that `scene` reads. A row that was not found has no columns and ends
    // here too.
    if (row.columns() <= 9) return std::nullopt;
    return scene(row);
}

std::vector<SceneModel> SceneWorker::getChapterScenes(const std::string& chapterCode)
{
    // A scene that is listed twice is the same scene as `getScene` gives, both times.
    const auto read = [&](GuideRow r) { return scene(guideSheet("Scene").row(r.text(1) + chapterCode)); };
    return readRows("Scene", read, [&](GuideRow r) { return r.view(2) == chapterCode; });
}

ScriptModel ScriptWorker::getScript(const std::string& code, const std::string& chapterCode)
{
    const GuideRow r = dialogue(chapterCode).row(code);
    return {r.text(1), r.text(5), r.text(6), r.text(7), r.text(8)};
}

std::vector<std::string> ScriptWorker::getChapterChars(const std::string& chapterCode)
{
    const GuideSheet& lines = dialogue(chapterCode);
    std::vector<std::string> speakers;
    for (int number = 1; number <= lines.length(); ++number) { // dialogue is numbered from 1
        const std::string speaker = lines.row(number).text(3);
        // Gaps in the numbering read as empty, so that test must come before the look at the first
        // character.
        if (!speaker.empty() && speaker[0] != 'h' && speaker[0] != 'H') addOnce(speakers, speaker);
    }
    return speakers;
}

// Unlike `getChapterChars`, this keeps an empty speaker and those that begin with "h".
std::vector<std::string> ScriptWorker::getChars(const std::string& chapter)
{
    std::vector<std::string> speakers;
    for (const GuideRow r : guideSheet("Script").rows())
        if (r.view(2) == chapter) addOnce(speakers, r.text(6));
    return speakers;
}

ScriptCharModel ScriptCharWorker::getChar(const std::string& code)
{
    const GuideRow r = guideSheet("Script_Character").row(code);
    return {r.text(1), r.text(2), r.text(3), r.text(4)};
}

MonologueModel MonologueWorker::getScript(const std::string& code) { return monologue(guideSheet("monologue").row(code)); }

MentModel MentWorker::getMent(const std::string& code) { return monologue(guideSheet("Ment").row(code)); }

IvtPopupModel IvtPopupWorker::getPopup(const std::string& code)
{
    const GuideRow r = guideSheet("Popup").row(code);
    return {r.text(1), r.text(2), r.text(3), r.text(4), r.integer(5), r.integer(6), r.integer(7), r.text(8)};
}

ObjectModel ObjectWorker::getObject(const std::string& code)
{
    const GuideRow r = guideSheet("Object").row(code);
    return {r.text(1), r.text(2), r.text(3), r.text(4), r.text(5), r.integer(6), r.text(7), r.integer(8), r.integer(9)};
}

MissionModel MissionWorker::getMission(const std::string& code)
{
    const GuideRow r = guideSheet("Mission").row(code);
    return {r.text(1), r.text(2), r.text(3), r.text(4), r.integer(5), r.integer(6)};
}

MissionScriptModel MissionScriptWorker::getMissionScript(int code)
{
    const GuideRow r = guideSheet("Mission_Script").row(code);
    return {r.integer(1), r.text(2)};
}

// Rows for several types can share one chapter code, and a lookup by code would find just the last
// of them. So the rows are searched in the order of their numbers and the first match wins. Empty
// cells never match, not even an empty argument.
std::optional<ChapterStatModel> ChapterStatWorker::getStat(const std::string& type, const std::string& chapterCode)
{
    for (const GuideRow r : guideSheet("Chapter_Stat").rows())
        if (r.has(1) && r.has(5) && r.view(1) == chapterCode && r.view(5) == type)
            return ChapterStatModel{r.text(1), r.text(2), r.text(3), r.integer(4), r.text(5), r.integer(6)};
    return std::nullopt;
}

ToolsModel ToolsWorker::getTool(const std::string& code) { return tool(guideSheet("Inventory").row(code)); }

std::vector<ToolsModel> ToolsWorker::getToolsFromChapter(const std::string& chapterCode)
{
    if (chapterCode.size() < 5) return {};
    // "A01A000" becomes chapter "A01" and sub "A00": the fifth character is left out. The length
    // test above also keeps `substr(5)` from throwing.
    const std::string chapter = chapterCode.substr(0, 3), sub = chapterCode[3] + chapterCode.substr(5);
    return readRows("Inventory", tool, [&](GuideRow r) { return r.view(2) == chapter && r.view(3) == sub; });
}

std::vector<ToolsMixModel> ToolsMixWorker::getToolsMixList() { return readRows("Inventory_Mix", recipe, withColumn(1)); }

RecallModel RecallWorker::getRecall(const std::string& code) { return recall(guideSheet("Chapter_Recall").row(code)); }

std::vector<RecallModel> RecallWorker::getRecallByChapterCode(const std::string& chapterCode)
{
    // The last character is the level, so "A01A000" and "A01A001" both find the rows of "A01A00".
    const std::string withoutLevel = chapterCode.substr(0, chapterCode.size() - 1);
    return readRows("Chapter_Recall", recall, [&](GuideRow r) { return r.view(1) == withoutLevel; });
}

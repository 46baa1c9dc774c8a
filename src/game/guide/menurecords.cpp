/*
 * Turns rows of the guide's sheets into plain records for the menus. Four small converters each
 * fill a struct from numbered columns, and the workers choose the rows: by code, by a test on a
 * column, or all that have a code. The braces fill members by position, so a column moved in a
 * sheet, or a member moved in a struct, must be moved on both sides. Only the ghost lookup keeps
 * anything between calls.
 */
#include "game/guide/menurecords.h"
#include "game/guide/guidemanager.h"

namespace {

KeycutModel keycut(GuideRow r) { return {r.integer(0), r.text(1), r.text(2), r.text(3), r.text(4)}; }

StorybookModel storybook(GuideRow r)
{
    return {r.text(1),    r.text(2),     r.integer(3),  r.integer(4),  r.integer(5),  r.integer(6),  r.integer(7), r.integer(8),
            r.integer(9), r.integer(10), r.integer(11), r.integer(12), r.integer(13), r.integer(14), r.integer(15)};
}

TutorialModel step(GuideRow r)
{
    return {r.text(1),    r.text(2),    r.integer(3), r.integer(4),  r.integer(5), r.integer(6),
            r.integer(7), r.integer(8), r.integer(9), r.integer(10), r.text(11),   r.text(12)};
}

SystemTutorialModel page(GuideRow r)
{
    return {r.integer(1), r.integer(2), r.integer(3), r.integer(4), r.integer(5), r.text(6), r.text(7), r.text(8)};
}

} // namespace

std::vector<KeycutModel> KeycutWorker::getKeycuts() { return readRows("Keycut_Collection", keycut, withColumn(1)); }

KeycutModel KeycutWorker::getKeycut(const std::string& code)
{
    const GuideRow row = guideSheet("Keycut_Collection").row(code);
    KeycutModel found = keycut(row);
    // The row's place in the sheet replaces the number from column 0; the records of `getKeycuts`
    // keep the column's number.
    found.index = row.position();
    return found;
}

int KeycutWorker::getKeyCutObtainNum(const std::function<bool(const std::string&)>& obtained)
{
    return int(std::ranges::count_if(getKeycuts(), obtained, &KeycutModel::code));
}

GhostModel GhostWorker::getGhost(const std::string& code)
{
    const GuideRow r = guideSheet("Ghost").row(code);
    // Columns 2 and 4 are each read twice, whole and cut at the commas: "a_1,b_2" gives that
    // `File` and a `FileArr` of two. Each call replaces the record kept from the one before.
    captured_ = GhostModel{r.integer(0), r.text(1), r.text(2), r.list(2, ","), r.integer(3), r.list(4, ","), r.text(4)};
    return *captured_;
}

int GhostWorker::length() const { return guideSheet("Ghost").length(); }

std::vector<StorybookModel> StorybookWorker::getStorybooks() { return readRows("Storybook", storybook, withColumn(1)); }

StorybookModel StorybookWorker::getStorybook(const std::string& code) { return storybook(guideSheet("Storybook").row(code)); }

TutorialModel TutorialWorker::getTutorial(const std::string& code) { return step(guideSheet("Tutorial").row(code)); }

std::optional<TutorialModel> TutorialWorker::getTutorialByObjectCode(const std::string& code)
{
    // The first match in sheet order wins, so an object with several steps gives the earliest row.
    for (const GuideRow r : guideSheet("Tutorial").rows())
        if (r.has(2) && r.view(2) == code) return step(r);
    return std::nullopt;
}

std::vector<SystemTutorialModel> TutorialWorker::getSystemTutorialByType(int type)
{
    return readRows("Tutorial", page, [&](GuideRow r) { return r.has(2) && r.integer(2) == type; });
}

SystemTutorialModel TutorialWorker::getSystemTutorial(const std::string& code) { return page(guideSheet("Tutorial_ko").row(code)); }

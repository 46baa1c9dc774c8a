/*
 * Finds the clip and picture that explain a small game, and remembers on the device which helps
 * have been shown. The help's number is its place in one table, which also names the saved flag.
 * viewHelp writes the whole record again, with the old flags and the new one.
 */
#include "game/progress/chaptergamehelpmanager.h"
#include "game/base/localmemory.h"

namespace {

struct Help {
    std::string clip, background, seenField;
};

// The order has to be that of HelpType. Entries with the same field are seen together, and one
// without a field is never recorded.
const Help Helps[] = {
    {"HelpTouchMc", "HelpBg01", "bSiren"},
    {"HelpSirenMc", "", "bSiren"},
    {"HelpDragMc", "HelpBg02", "bBus"},
    {"HelpTouchMc", "HelpBg03", "bChase"},
    {"HelpDragMc", "", ""},
    {"HelpCommandMc", "HelpBg04", "bCommand"},
    {"HelpBamIslandMc", "HelpBg05", "bBam"},
    {"HelpPasswordMc", "HelpBg06", "bPassword"},
    {"HelpDuckMc", "HelpBg07", "bDuck"},
    {"HelpSecurityMc", "HelpBg08", "bSecurity"},
    {"HelpPasswordMc", "HelpBg06", "bBGPassword"},
};

// The cast turns a negative number into a huge one, so a single comparison refuses both ends.
bool isKnown(int helpType) { return size_t(helpType) < std::size(Helps); }
LocalRecord seenHelps() { return LocalRecord(LocalMemory::KEY_CHAPTER_HELP); }

} // namespace

std::vector<std::string> ChapterGameHelpManager::mcList(int helpType)
{
    if (!isKnown(helpType)) return {};
    return {Helps[helpType].clip};
}

std::vector<std::string> ChapterGameHelpManager::mcBgList(int helpType)
{
    if (!isKnown(helpType)) return {};
    return {Helps[helpType].background};
}

bool ChapterGameHelpManager::isHelpView(int helpType)
{
    return isKnown(helpType) && json::flag(seenHelps().load(), Helps[helpType].seenField);
}

void ChapterGameHelpManager::viewHelp(int helpType)
{
    Json fields;
    for (const Help& help : Helps)
        if (!help.seenField.empty()) fields[help.seenField] = json::flag(seenHelps().load(), help.seenField);
    // The second check keeps a help without a field from adding an empty key; the record is then
    // saved with its flags as they were.
    if (isKnown(helpType) && fields.contains(Helps[helpType].seenField)) fields[Helps[helpType].seenField] = true;
    seenHelps().save(fields);
}

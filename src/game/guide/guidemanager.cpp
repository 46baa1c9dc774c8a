/*
 * Holds the guide tables and fills them from the program's own files, the downloaded ones and the
 * sheets of single chapters. Downloads and chapter sheets are read in the background into a
 * separate `GuideTables`, and only the finished result is put into `guideMap_`. Damaged files are
 * announced first, then the tables go in, and the caller's callback comes last, so it can already
 * read them.
 */
#include "game/guide/guidemanager.h"
#include "engine/system/files.h"
#include "game/base/gameinfo.h"
#include "game/guide/guidetablefile.h"
#include "game/guide/menuscriptmanager.h"

using engine::Files, engine::Path;

namespace {

Path dataFolder() { return Files::getInstance().storage / "assets/data"; }

std::string folderOf(GuideManager::ChapterData type) { return type == GuideManager::ChapterData::Sctipts ? "script" : "scene"; }

// Gives "script_a01a000_en" for the dialogue of "A01A000" in English. Loading and `chapterSheet`
// both build the name here, so that what one stores the other finds.
std::string sheetName(GuideManager::ChapterData type, const std::string& chapterCode, const std::string& language)
{
    return concat(folderOf(type), "_", engine::lowerCase(chapterCode), "_", language);
}

// The last sheet of a chapter's file, under the name of the file.
GuideTables readChapterFile(const Path& file)
{
    GuideTables tables;
    if (auto found = tables.read(file); found && !found->empty())
        tables.sheets.emplace().put(file.stem().string(), std::move(found->back()));
    return tables;
}

} // namespace

int GuideManager::getColNameIdx(std::string_view sheetName, std::string_view colName) const
{
    // An unknown sheet reads as an empty one with plain keying, so it gives -1 as well.
    const GuideSheet& sheet = guideMap_[sheetName];
    return sheet.keying() == GuideSheet::Keying::Plain ? -1 : sheet.column(colName);
}

bool GuideManager::loadLocalGuideData()
{
    const Path folder = Files::getInstance().application / "assets/data";
    GuideTables tables;
    // This file may be absent; only the next one decides whether the call succeeds.
    tables.add(folder / "loadingScript.zkd");
    if (!tables.add(folder / "embedScript.zkd")) {
        logError("GuideManager", "the program's own texts cannot be read");
        return false;
    }
    // The texts must be in the map before the menu scripts are loaded from them.
    guideMap_.put(std::move(*tables.sheets));
    MenuScriptManager::getInstance().loadEmbedScripts();
    return true;
}

void GuideManager::loadGuide(Callback<bool> callBack)
{
    const auto arrived = [this, callBack](GuideTables tables) {
        for (const Path& file : tables.damaged) damaged.emit(file);
        if (tables.sheets)
            install(std::move(*tables.sheets));
        else
            logError("GuideManager", "there are no guide tables");
        // Moving the tables out leaves the optional filled, so it still tells whether there were
        // any.
        callBack(tables.sheets.has_value());
    };
    // Folder and language are copied into the job, which therefore does not touch the game's state
    // while it runs.
    engine::inBackground([folder = dataFolder(), language = gameInfo().language] { return readGuideTables(folder, language); },
                         Callback<GuideTables>(this, arrived));
}

void GuideManager::install(GuideMap sheets)
{
    // The tables go in before the signal, so that listeners rebuild from the new ones.
    guideMap_.put(std::move(sheets));
    reloaded.emit();
}

void GuideManager::loadChapterData(ChapterData type, const std::string& chapterCode, Callback<bool> callback)
{
    const auto fileIn = [&](const std::string& language) {
        return engine::resolveName(dataFolder() / folderOf(type), sheetName(type, chapterCode, language) + ".zkd").value_or("");
    };
    // The choice of language is made by whether the file exists: a damaged file in the player's
    // language does not fall back to English.
    const Path own = fileIn(gameInfo().language), file = engine::fileExists(own) ? own : fileIn("en");

    const auto arrived = [this, chapterCode, callback](GuideTables tables) {
        for (const Path& file : tables.damaged) damaged.emit(file);
        if (tables.sheets)
            guideMap_.put(std::move(*tables.sheets));
        else
            logError("GuideManager", "chapter ", chapterCode, " has no sheet");
        callback(tables.sheets.has_value());
    };
    engine::inBackground([file] { return readChapterFile(file); }, Callback<GuideTables>(this, arrived));
}

const GuideSheet& GuideManager::chapterSheet(ChapterData type, const std::string& chapterCode) const
{
    const std::string own = sheetName(type, chapterCode, gameInfo().language);
    // Falls back to English as the loading does; if neither sheet is there, the result is an empty
    // sheet.
    return guideMap_[guideMap_.contains(own) ? own : sheetName(type, chapterCode, "en")];
}

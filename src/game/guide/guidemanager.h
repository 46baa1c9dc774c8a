#pragma once
#include "game/base/prelude.h"
#include "game/guide/guidesheet.h"

// The one holder of all guide tables. Records are read from them by the workers beside this file, which keep nothing of their own.
class GuideManager : public Service<GuideManager> {
public:
    const GuideMap& guideMap() const { return guideMap_; }
    int getColNameIdx(std::string_view sheetName, std::string_view colName) const; // -1 unless "guideData.zkd" has that column

    Signal<const std::filesystem::path&> damaged; // a file that is left out because it will not decode
    // Tables have been replaced: whoever has built something from them builds it anew.
    Signal<> reloaded;

    // Reads the texts packed with the program, which the screens before the download need. They are there when it returns;
    // false if there are none.
    bool loadLocalGuideData();
    // Reads the downloaded tables in the player's language. False if the game cannot go on: "guideData.zkd" is missing or damaged.
    void loadGuide(Callback<bool> callBack = {});
    // Takes tables that were read some other way; each replaces the one of its name.
    void install(GuideMap);

    // Reads one chapter's own sheet, in English if it has none in the player's language. False if it is missing or damaged.
    enum class ChapterData { Sctipts, Scenes };
    void loadChapterData(ChapterData, const std::string& chapterCode, Callback<bool> callback = {});
    const GuideSheet& chapterSheet(ChapterData, const std::string& chapterCode) const;

private:
    GuideMap guideMap_;
};

// `for (const GuideRow row : guideSheet("Item").rows()) items.push_back({row.integer(1), row.text(3)});`
inline const GuideSheet& guideSheet(std::string_view name) { return GuideManager::getInstance().guideMap()[name]; }

// Every row of a sheet as a record, or those that `wanted` picks.
template <class Read, class Wanted> auto readRows(std::string_view sheet, Read read, Wanted wanted)
{
    std::vector<decltype(read(GuideRow()))> records;
    for (const GuideRow row : guideSheet(sheet).rows())
        if (wanted(row)) records.push_back(read(row));
    return records;
}
template <class Read> auto readRows(std::string_view sheet, Read read)
{
    return readRows(sheet, read, [](GuideRow) { return true; });
}
// For `readRows`: the rows in which that column is filled.
inline auto withColumn(int column)
{
    return [column](GuideRow row) { return row.has(column); };
}

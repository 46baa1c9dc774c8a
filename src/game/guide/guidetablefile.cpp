/*
 * Decodes table files and puts together the set of sheets that the game plays with. A file is a
 * count of sheets, and each sheet is its name, its numbers of rows and columns, and then its cells
 * row by row. The main tables are read first because a language file is applied on top of them.
 */
#include "game/guide/guidetablefile.h"
#include "engine/core/log.h"
#include "engine/system/files.h"
#include "game/guide/fieldreader.h"
#include <algorithm>

using Keying = GuideSheet::Keying;

namespace {

// A language file holds these in full. Its other sheets only translate some columns of the sheet with the same name.
constexpr std::string_view WholeSheets[] = {"MenuScript", "ErrorScript", "ButtonScript", "PopupScript", "Tutorial"};
constexpr const char* GameFiles[] = {"games/ivtGames.zkd", "games/pvpGuide.zkd", "games/monster.zkd", "games/miniGames.zkd"};

GuideSheet readSheet(FieldReader& in, Keying keying)
{
    const std::string name = in.text();
    const int rows = in.count(), columns = in.count();
    // Without rows or columns no cells follow, and the next sheet begins right here.
    if (!rows || !columns) return {name, keying, {}};

    std::vector<std::string> cells(columns);
    const auto readCells = [&] { std::ranges::generate(cells, [&] { return in.text(); }); };
    readCells();
    // The first row holds the column names and counts among `rows`, so a sheet with 10 rows has 9
    // of data.
    GuideSheet sheet(name, keying == Keying::Numbered && name == "Scene" ? Keying::Scene : keying, cells);
    // Stops at the first failure instead of adding empty rows up to the promised count.
    for (int row = 1; row < rows && !in.failed(); ++row) {
        readCells();
        sheet.addRow(cells);
    }
    return sheet;
}

// A sheet that only translates is dropped if there is nothing to translate, since it lacks the
// other columns.
void applyLanguage(GuideMap& sheets, GuideSheet translation)
{
    const bool whole = std::ranges::count(WholeSheets, translation.name());
    GuideSheet* known = sheets.find(translation.name());
    if (known && whole)
        known->merge(translation);
    else if (known)
        known->translate(translation);
    else if (whole)
        sheets.put(std::move(translation));
}

} // namespace

std::optional<std::vector<GuideSheet>> readGuideTableFile(std::string_view bytes, Keying keying)
{
    FieldReader in(bytes);
    std::vector<GuideSheet> sheets;
    for (int left = in.count(); left && !in.failed(); --left) sheets.push_back(readSheet(in, keying));
    // One failed field rejects the whole file, so no half-read sheet gets out. A file that counts
    // 0 sheets is valid and gives an empty list.
    if (in.failed()) return std::nullopt;
    return sheets;
}

std::optional<std::vector<GuideSheet>> GuideTables::read(const std::filesystem::path& file, Keying keying)
{
    const auto bytes = engine::readFile(file);
    // A file that cannot be read is not listed as damaged; only one that fails to decode is.
    if (!bytes) return std::nullopt;
    auto found = readGuideTableFile(*bytes, keying);
    if (!found) {
        engine::logError("GuideManager", file.filename().string(), " is damaged");
        damaged.push_back(file);
    }
    return found;
}

bool GuideTables::add(const std::filesystem::path& file, Keying keying)
{
    auto found = read(file, keying);
    if (!found) return false;
    // From the first file that decodes, `sheets` is set, which callers take as success.
    if (!sheets) sheets.emplace();
    for (GuideSheet& sheet : *found) sheets->put(std::move(sheet));
    return true;
}

GuideTables readGuideTables(const std::filesystem::path& folder, const std::string& language)
{
    GuideTables tables;
    if (!tables.add(folder / "guideData.zkd", Keying::Numbered)) return tables;

    auto translations = tables.read(folder / ("scriptData_" + language + ".zkd"));
    // Only Japanese falls back to English; in other languages the texts of the main tables stay.
    if (!translations && language == "ja") translations = tables.read(folder / "scriptData_en.zkd");
    if (translations)
        for (GuideSheet& sheet : *translations) applyLanguage(*tables.sheets, std::move(sheet));

    // These come after the translation, so it does not touch them. One that fails is left out and
    // the rest still load.
    for (const char* name : GameFiles) tables.add(folder / name);
    return tables;
}

/*
 * Gathers texts and tables into binary files. packTables first collects sheets by output path,
 * because several sources share one: the downloaded texts, the scriptData tables and the
 * translated columns of guideData all go into the scriptData file of their language. Only when
 * every sheet is in place does tableFile turn each path into one product.
 */
#include "tables.h"

#include <algorithm>

namespace {

constexpr size_t korean = 0;

const std::array<std::string, 4> downloadedTexts{"Menu", "Error", "Popup", "Button"};
const std::map<std::string, std::string> installedTexts{{"Embed", "app:data/embedScript.zkd"}, {"Loading", "app:data/loadingScript.zkd"}};

// Ids that nobody uses yet stand in the sheet without a code and a text.
Sheet textSheet(const std::string& name, const Texts& texts, const std::string& table, size_t language)
{
    Sheet sheet{name, {{"No", "code", "Script"}}};
    if (!texts.contains(table)) return sheet;
    const auto& byId = texts.at(table);
    // Runs through the gaps up to the highest id, so that a row's place equals its id. With ids 0
    // and 2, row 1 holds its number and two empty cells. The table must not be empty here.
    for (int id = 0; id <= byId.rbegin()->first; ++id)
        sheet.rows.push_back(
            {std::to_string(id), byId.contains(id) ? std::to_string(id) : "", byId.contains(id) ? byId.at(id).words[language] : ""});
    return sheet;
}

Product tableFile(const std::string& path, const std::vector<Sheet>& sheets)
{
    std::string bytes;
    // Two bytes, the low one first: 300 becomes 2C 01. A larger value than fits is refused rather
    // than cut short.
    const auto count = [&](size_t value) {
        if (value > 0xFFFF) throw Mistake(path + " cannot hold more than 65535 rows, columns or bytes in a cell");
        bytes += {char(value), char(value >> 8)};
    };
    const auto text = [&](const std::string& value) {
        count(value.size());
        bytes += value;
    };
    count(sheets.size());
    for (const auto& sheet : sheets) {
        text(sheet.name);
        count(sheet.rows.size());
        // The first row gives the width for the whole sheet, so all its rows must be equally long.
        count(sheet.rows[0].size());
        for (const auto& row : sheet.rows) std::ranges::for_each(row, text);
    }
    return {path, "content/tables", Recipe::of(bytes)};
}

void readText(const Entry& entry, Texts& texts)
{
    const auto [table, id] = keyAndText(entry.text);
    if (!installedTexts.contains(table) && !std::ranges::count(downloadedTexts, table)) throw Mistake("there is no text table " + table);
    const Text text{translationsOf(entry), entry.where};
    const auto [first, isNew] = texts[table].emplace(toNumber(id), text);
    // The same id may be given twice as long as the words agree in every language.
    if (!isNew && first->second.words != text.words) throw Mistake(entry.text + " has other words at " + first->second.where);
}

} // namespace

Texts readTexts()
{
    Texts texts;
    for (const auto& entry : readEntriesBelow("content/texts")) attempt(entry.where, [&] { readText(entry, texts); });
    // `texts[table]` creates the table before the id is read, so a bad id can leave an empty one,
    // and textSheet relies on there being a highest id.
    std::erase_if(texts, [](const auto& table) { return table.second.empty(); });
    return texts;
}

TableFiles packTables(const Tables& tables, const Texts& texts, Products& products)
{
    TableFiles files;
    const auto inEachLanguage = [&](const std::string& path, const std::function<Sheet(size_t)>& sheet) {
        for (size_t language = 0; language < languages.size(); ++language)
            files[replaceAll(path, "{lang}", languages[language])].push_back(sheet(language));
    };
    const std::string languageFile = "data/scriptData_{lang}.zkd";

    // These paths have no "{lang}", so all languages end up in one file, told apart by sheet names
    // such as "Embed_ko".
    for (const auto& [table, path] : installedTexts)
        inEachLanguage(path, [&](size_t language) { return textSheet(table + '_' + languages[language], texts, table, language); });
    for (const auto& table : downloadedTexts)
        inEachLanguage(languageFile, [&](size_t language) { return textSheet(table + "Script", texts, table, language); });

    for (const auto& [path, table] : tables) {
        const std::string folder = fs::path(path).parent_path();
        const auto whole = [&](size_t language) { return table.sheet(language); };
        if (folder == "scriptData") {
            inEachLanguage(languageFile, whole);
        } else if (folder == "script") {
            inEachLanguage("data/script/script_" + table.name + "_{lang}.zkd", whole);
        } else {
            // The full sheet is written once, with Korean words. Its translated columns follow
            // again below, for each language, beside the codes.
            files["data/" + folder + ".zkd"].push_back(table.sheet(korean));
            if (!table.translated()) continue;
            if (folder != "guideData") complain("content/tables/" + path + ".txt", "the game does not translate the sheets of " + folder);
            inEachLanguage(languageFile, [&](size_t language) { return table.sheet(language, true); });
        }
    }
    for (const auto& [path, sheets] : files) products.push_back(tableFile(path, sheets));
    return files;
}

#include "tables.h"

#include <algorithm>

namespace {

enum { korean, english };

const std::array<std::string, 4> downloadedTexts{"Menu", "Error", "Popup", "Button"};
const std::map<std::string, std::string> installedTexts{{"Embed", "app:data/embedScript.zkd"}, {"Loading", "app:data/loadingScript.zkd"}};

// A sheet as the game reads it: the first row names the columns.
struct Sheet {
    std::string name;
    std::vector<std::vector<std::string>> rows;
};

// A sheet as it is written: each cell in every language.
struct Table {
    struct Column {
        std::string name;
        bool translated = false;
    };

    std::string name;
    std::vector<Column> columns;
    std::vector<std::vector<Translations>> rows;

    bool translated() const { return std::ranges::any_of(columns, &Column::translated); }
    Sheet sheet(size_t language, bool onlyTranslated = false) const;
};

Sheet Table::sheet(size_t language, bool onlyTranslated) const
{
    Sheet sheet{name};
    sheet.rows.resize(rows.size() + 1);
    for (size_t c = 0; c < columns.size(); ++c) {
        if (onlyTranslated && c > 1 && !columns[c].translated) continue;
        sheet.rows[0].push_back(columns[c].name);
        for (size_t r = 0; r < rows.size(); ++r) {
            const Translations& cell = rows[r][c];
            sheet.rows[r + 1].push_back(!cell[language].empty() ? cell[language] : !cell[english].empty() ? cell[english] : cell[korean]);
        }
    }
    return sheet;
}

// Double quotes around a text keep the blanks at its ends.
std::string unquoted(std::string_view written)
{
    const std::string text = trim(written);
    return text.size() > 1 && text[0] == '"' && text.find('"', 1) == text.size() - 1 ? text.substr(1, text.size() - 2) : text;
}

// "ko Some words" gives "ko" and "Some words".
std::pair<std::string, std::string> keyAndText(const std::string& line)
{
    const size_t blank = std::min(line.find_first_of(" \t"), line.size());
    return {line.substr(0, blank), unquoted(line.substr(blank))};
}

std::vector<std::string> cellsOf(const std::string& line)
{
    std::vector<std::string> cells(1);
    const std::string padded = ' ' + replaceAll(line, "\t", " ") + ' ';
    for (size_t i = 1; i + 1 < padded.size(); ++i)
        if (padded.compare(i - 1, 3, " | ") == 0)
            cells.emplace_back();
        else
            cells.back() += padded[i];
    for (auto& cell : cells) cell = unquoted(cell);
    return cells;
}

size_t languageNamed(const std::string& name)
{
    const auto found = std::ranges::find(languages, name);
    if (found == languages.end()) throw Mistake("\"" + name + "\" is none of ko, en and ja");
    return found - languages.begin();
}

// One heading of a table's first line, and where the cells below it go.
struct Heading {
    std::string name, preset;
    size_t column, language;
};

std::vector<Heading> readHeadings(const Entry& header, Table& table)
{
    auto cells = cellsOf(header.text);
    for (const auto& line : header.more) std::ranges::move(cellsOf(line.text), std::back_inserter(cells));

    std::vector<Heading> headings;
    table.columns = {{"No"}};
    for (const auto& cell : cells) {
        if (cell.empty()) continue;
        const auto nameAndPreset = split(cell, "=");
        const auto name = split(nameAndPreset[0], ".");
        const bool translated = name.size() > 1;
        if (!translated || table.columns.back().name != name[0]) table.columns.push_back({name[0], translated});
        headings.push_back({nameAndPreset[0], nameAndPreset.size() > 1 ? nameAndPreset[1] : "", table.columns.size() - 1,
                            translated ? languageNamed(name[1]) : size_t(korean)});
    }
    return headings;
}

void readRow(const Entry& entry, const std::vector<Heading>& headings, int firstNumber, Table& table)
{
    auto& row = table.rows.emplace_back(table.columns.size());
    row[0][korean] = std::to_string(firstNumber + table.rows.size() - 1);

    auto cells = cellsOf(entry.text);
    while (cells.size() > headings.size() && cells.back().empty()) cells.pop_back();
    if (cells.size() > headings.size())
        throw Mistake(std::to_string(cells.size()) + " cells for " + std::to_string(headings.size()) + " columns");
    cells.resize(headings.size());
    if (cells[0] == "*") cells[0] = row[0][korean];

    for (const auto& line : entry.more) {
        const auto [name, text] = keyAndText(line.text);
        const auto heading = std::ranges::find(headings, name, &Heading::name);
        if (heading == headings.end())
            complain(line.where, "there is no column " + name);
        else
            cells[heading - headings.begin()] = text;
    }
    for (size_t i = 0; i < cells.size(); ++i)
        row[headings[i].column][headings[i].language] = cells[i].empty() ? headings[i].preset : cells[i];
}

Table readTable(const fs::path& file, int firstNumber = 0)
{
    Table table{file.stem()};
    const auto entries = readEntries(file);
    attempt(file.string() + ":1", [&] {
        if (entries.empty()) throw Mistake("the line that names the columns is missing");
        const auto headings = readHeadings(entries[0], table);
        for (const auto& entry : std::span(entries).subspan(1)) attempt(entry.where, [&] { readRow(entry, headings, firstNumber, table); });
    });
    return table;
}

// Ids that nobody uses yet stand in the sheet without a code and a text.
Sheet textSheet(const std::string& name, const Texts& texts, const std::string& table, size_t language)
{
    Sheet sheet{name, {{"No", "code", "Script"}}};
    if (!texts.contains(table)) return sheet;
    const auto& byId = texts.at(table);
    for (int id = 0; id <= byId.rbegin()->first; ++id)
        sheet.rows.push_back(
            {std::to_string(id), byId.contains(id) ? std::to_string(id) : "", byId.contains(id) ? byId.at(id).words[language] : ""});
    return sheet;
}

Product tableFile(const std::string& path, const std::vector<Sheet>& sheets)
{
    std::string bytes;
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
        count(sheet.rows[0].size());
        for (const auto& row : sheet.rows) std::ranges::for_each(row, text);
    }
    return {path, "content/tables", Recipe::of(bytes)};
}

void readText(const Entry& entry, Texts& texts)
{
    const auto [table, id] = keyAndText(entry.text);
    if (!installedTexts.contains(table) && !std::ranges::count(downloadedTexts, table)) throw Mistake("there is no text table " + table);
    Text text{.where = entry.where};
    for (const auto& line : entry.more) {
        const auto [language, words] = keyAndText(line.text);
        text.words[languageNamed(language)] = words;
    }
    const auto [first, isNew] = texts[table].emplace(toNumber(id), text);
    if (!isNew && first->second.words != text.words) throw Mistake(entry.text + " has other words at " + first->second.where);
    if (entry.more.size() != languages.size()) throw Mistake(entry.text + " needs one line each for ko, en and ja");
}

} // namespace

Texts readTexts()
{
    Texts texts;
    for (const auto& entry : readEntriesBelow("content/texts")) attempt(entry.where, [&] { readText(entry, texts); });
    std::erase_if(texts, [](const auto& table) { return table.second.empty(); });
    return texts;
}

void packTables(const Texts& texts, Products& products)
{
    std::map<std::string, std::vector<Sheet>> files;
    const auto inEachLanguage = [&](const std::string& path, const std::function<Sheet(size_t)>& sheet) {
        for (size_t language = 0; language < languages.size(); ++language)
            files[replaceAll(path, "{lang}", languages[language])].push_back(sheet(language));
    };
    const std::string languageFile = "data/scriptData_{lang}.zkd";

    for (const auto& [table, path] : installedTexts)
        inEachLanguage(path, [&](size_t language) { return textSheet(table + '_' + languages[language], texts, table, language); });
    for (const auto& table : downloadedTexts)
        inEachLanguage(languageFile, [&](size_t language) { return textSheet(table + "Script", texts, table, language); });

    for (const auto& file : filesBelow("content/tables")) {
        const std::string folder = file.parent_path().lexically_relative("content/tables");
        const Table table = readTable(file, folder == "script" ? 1 : 0);
        const auto whole = [&](size_t language) { return table.sheet(language); };
        if (folder == "scriptData") {
            inEachLanguage(languageFile, whole);
        } else if (folder == "script") {
            inEachLanguage("data/script/script_" + table.name + "_{lang}.zkd", whole);
        } else {
            files["data/" + folder + ".zkd"].push_back(table.sheet(korean));
            if (!table.translated()) continue;
            if (folder != "guideData") complain(file, "the game does not translate the sheets of " + folder);
            inEachLanguage(languageFile, [&](size_t language) { return table.sheet(language, true); });
        }
    }
    for (const auto& [path, sheets] : files) products.push_back(tableFile(path, sheets));
}

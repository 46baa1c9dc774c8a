/*
 * Reads the sheets of content/tables and lays them out for one language at a time. readTables
 * builds a Table from each file outside `cases`, then appends the rows of the case files, and
 * checks the references last, because a case may bring the row that another sheet names. Cells are
 * kept as text by heading, and the language is chosen only when `sheet` is called. Each row is
 * read in its own `attempt`, so a bad one does not stop the rest.
 */
#include "table.h"

#include <algorithm>

namespace {

// The sheets in which a code stands many times, and the column that tells those rows apart.
const std::map<std::string, std::string> secondKeys{
    {"Scene", "ChapterCode"}, {"Chapter_Stat", "Type"}, {"Chapter_Recall", "Number"}, {"Inventory_Mix", "Code2"}};

// The sheet whose codes are numbers of their own: the game only reads it from end to end.
const std::string readInOrder = "Shop";

// The columns whose cells name a row of another sheet.
const struct {
    std::string sheet, heading, named;
} references[]{{"Mission", "Text", "Mission_Script"},
               {"Inventory_Mix", "Code1", "Inventory"},
               {"Inventory_Mix", "Code2", "Inventory"},
               {"Inventory_Mix", "Result", "Inventory"}};

// Its codes must be numbers, so its rows are counted from where no code reaches.
const std::string numberCoded = "Mission_Script";
constexpr int beyondCodes = 100'000;

std::string unquoted(std::string_view written)
{
    const std::string text = trim(written);
    // The quotes go only if the next one after the first is also the last character: "a" or "b",
    // written with both pairs, stays as it is.
    return text.size() > 1 && text[0] == '"' && text.find('"', 1) == text.size() - 1 ? text.substr(1, text.size() - 2) : text;
}

std::vector<std::string> cellsOf(const std::string& line)
{
    std::vector<std::string> cells(1);
    // The padding lets a bar at either end of the line count as a separator, which needs a blank
    // on both sides. The bar in "a|b" stays text.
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

// The headings in their order, and the value of each one's empty cells.
std::pair<std::vector<std::string>, Table::Cells> readHeader(const Entry& header)
{
    auto cells = cellsOf(header.text);
    for (const auto& line : header.more) std::ranges::move(cellsOf(line.text), std::back_inserter(cells));

    std::vector<std::string> headings;
    Table::Cells presets;
    for (const auto& cell : cells) {
        if (cell.empty()) continue;
        const auto nameAndPreset = split(cell, "=");
        if (const auto name = split(nameAndPreset[0], "."); name.size() > 1) languageNamed(name[1]);
        headings.push_back(nameAndPreset[0]);
        if (nameAndPreset.size() > 1) presets[nameAndPreset[0]] = nameAndPreset[1];
    }
    if (headings.empty()) throw Mistake("the line that names the columns is empty");
    return {headings, presets};
}

// `row` comes in holding the presets; a filled cell replaces one and an empty cell leaves it. The
// indented lines then set columns by name, even ones that the header above the row does not list.
Table::Cells readRow(const Entry& entry, const std::vector<std::string>& headings, Table::Cells row)
{
    auto cells = cellsOf(entry.text);
    while (cells.size() > headings.size() && cells.back().empty()) cells.pop_back();
    if (cells.size() > headings.size())
        throw Mistake(std::to_string(cells.size()) + " cells for " + std::to_string(headings.size()) + " columns");
    for (size_t i = 0; i < cells.size(); ++i)
        if (!cells[i].empty()) row[headings[i]] = cells[i];
    for (const auto& line : entry.more)
        if (const auto [heading, text] = keyAndText(line.text); !text.empty()) row[heading] = text;
    return row;
}

std::string cellOf(const Table::Cells& cells, const std::string& heading) { return cells.contains(heading) ? cells.at(heading) : ""; }

// A case's file: below each "[Sheet]" a line that names columns, and then rows.
void readMoreRows(const fs::path& file, Tables& tables)
{
    const auto entries = readEntries(file);
    for (auto first = entries.begin(); first != entries.end();) {
        // A run of entries with the same section is one block, and its first entry is the header.
        // An unknown sheet costs that block only; reading goes on with the next.
        const auto end = std::find_if(first, entries.end(), [&](const Entry& entry) { return entry.section != first->section; });
        attempt(first->where, [&] { tables.guide(first->section).addWritten(*first, {first + 1, end}); });
        first = end;
    }
}

} // namespace

Table::Table(std::string name, const Entry& header, int firstNumber) : name(std::move(name)), firstNumber_(firstNumber)
{
    std::tie(headings_, presets_) = readHeader(header);
    for (const auto& heading : headings_)
        if (std::ranges::count(headings_, heading) > 1) throw Mistake("two columns are named " + heading);
}

void Table::addWritten(const Entry& header, std::span<const Entry> rows)
{
    const auto columns = readHeader(header);
    for (const auto& row : rows) attempt(row.where, [&] { add(readRow(row, columns.first, columns.second), row.where); });
}

void Table::add(Cells cells, const std::string& where)
{
    for (const auto& [heading, text] : cells)
        if (!std::ranges::count(headings_, heading)) complain(where, "there is no column " + heading);
    // `insert` leaves what is already there. So a value from the row comes first, then a preset of
    // the header it was read under, then the table's own preset.
    cells.insert(presets_.begin(), presets_.end());

    // The number that `sheet` will give this row. A code written as "*" becomes the same number.
    const std::string number = std::to_string(firstNumber_ + rows_.size());
    std::string& code = cells[headings_[0]];
    if (code == "*") code = number;
    // In these sheets a code may repeat as long as the second column differs: in Chapter_Stat,
    // code 5 with Type 2 takes the key "5 2".
    const std::string key = secondKeys.contains(name) ? code + ' ' + cellOf(cells, secondKeys.at(name)) : code;
    const auto take = [&](const std::string& named) {
        const auto [first, isNew] = taken_.emplace(named, where);
        if (!isNew && !named.empty()) complain(where, name + " already has " + named + " at " + first->second);
    };
    take(key);
    // Row 3 with the code 7 takes both "7" and "3", so a later row with the code 3 draws a
    // complaint.
    if (key != number && name != readInOrder) take(number); // for the game finds a row by either
    rows_.push_back({cells, where});
}

// Gives the first row that matches, or null. The pointer leads into rows_, so the next `add` may
// invalidate it.
Table::Row* Table::find(const std::string& heading, const std::string& text)
{
    const auto row = std::ranges::find(rows_, text, [&](const Row& row) { return cellOf(row.cells, heading); });
    return row == rows_.end() ? nullptr : &*row;
}

// The codes of `named` stand in its first column. An empty cell is looked up like any other and
// draws a complaint unless a row there has an empty code.
void Table::checkNames(const std::string& heading, Table& named) const
{
    for (const Row& row : rows_)
        if (const std::string code = cellOf(row.cells, heading); !named.find(named.headings_[0], code))
            complain(row.where, named.name + " has no row " + code);
}

bool Table::translated() const
{
    return std::ranges::any_of(headings_, [](const std::string& heading) { return heading.find('.') != heading.npos; });
}

Sheet Table::sheet(size_t language, bool onlyTranslated) const
{
    Sheet sheet{name, {{"No"}}};
    for (size_t r = 0; r < rows_.size(); ++r) sheet.rows.push_back({std::to_string(firstNumber_ + r)});

    for (const auto& heading : headings_) {
        const std::string column = split(heading, ".")[0];
        const bool isTranslated = column != heading;
        // "Name.ko" and "Name.en" become one column, Name. Only the column written last is
        // compared, so the languages of a column must stand side by side. With `onlyTranslated`,
        // the first column stays as well, to tell the rows apart.
        if (isTranslated ? column == sheet.rows[0].back() : onlyTranslated && heading != headings_[0]) continue;
        sheet.rows[0].push_back(column);
        for (size_t r = 0; r < rows_.size(); ++r) {
            std::string text;
            // The first filled cell wins: a Japanese sheet whose Name.ja is empty shows Name.en,
            // and failing that Name.ko.
            for (const auto& choice : {column, column + '.' + languages[language], column + ".en", column + ".ko"})
                if (text.empty()) text = cellOf(rows_[r].cells, choice);
            sheet.rows[r + 1].push_back(text);
        }
    }
    return sheet;
}

Table& Tables::guide(const std::string& name)
{
    if (!contains("guideData/" + name)) throw Mistake("there is no sheet [" + name + "] in tables/guideData");
    return at("guideData/" + name);
}

Tables readTables()
{
    Tables tables;
    for (const auto& file : filesBelow("content/tables")) {
        const fs::path folder = file.parent_path().lexically_relative("content/tables");
        if (folder == "cases") continue;
        const auto entries = readEntries(file);
        attempt(file.string() + ":1", [&] {
            if (entries.empty()) throw Mistake("the line that names the columns is missing");
            // Rows count from 1 in the script folder, from 100000 in Mission_Script and from 0
            // elsewhere.
            Table table(file.stem(), entries[0], folder == "script" ? 1 : file.stem() == numberCoded ? beyondCodes : 0);
            table.addWritten(entries[0], std::span(entries).subspan(1));
            // Reached only if the header could be read. A sheet with a bad header is therefore
            // missing, and the references below are checked only where both sheets exist, since
            // `guide` would throw there outside any `attempt`.
            tables.emplace(folder / file.stem(), std::move(table));
        });
    }
    for (const auto& file : filesBelow("content/tables/cases")) readMoreRows(file, tables);
    for (const auto& [sheet, heading, named] : references)
        if (tables.contains("guideData/" + sheet) && tables.contains("guideData/" + named))
            tables.guide(sheet).checkNames(heading, tables.guide(named));
    return tables;
}

std::pair<std::string, std::string> keyAndText(const std::string& line)
{
    // A line without a blank is all key, and its text is empty.
    const size_t blank = std::min(line.find_first_of(" \t"), line.size());
    return {line.substr(0, blank), unquoted(line.substr(blank))};
}

Translations translationsOf(const Entry& entry)
{
    Translations words;
    for (const auto& line : entry.more) {
        const auto [language, text] = keyAndText(line.text);
        words[languageNamed(language)] = text;
    }
    if (entry.more.size() != languages.size()) throw Mistake(entry.text + " needs one line each for ko, en and ja");
    return words;
}

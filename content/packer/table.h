#pragma once
#include "source.h"

// A text in each of the languages.
using Translations = std::array<std::string, languages.size()>;

// A sheet as the game reads it: the first row names the columns.
struct Sheet {
    std::string name;
    std::vector<std::vector<std::string>> rows;
};

// A sheet as it is written: each cell in every language. Its rows may come from any number of files.
class Table {
public:
    using Cells = std::map<std::string, std::string>; // by heading: "Rate", "Name.ko"
    struct Row {
        Cells cells;
        std::string where;
    };

    // `header` is the line that names the columns.
    Table(std::string name, const Entry& header, int firstNumber = 0);

    void addWritten(const Entry& header, std::span<const Entry> rows); // the header names any of its columns, in any order
    void add(Cells, const std::string& where);                         // a row whose code is taken is refused
    Row* find(const std::string& heading, const std::string& text);
    void checkNames(const std::string& heading, Table& named) const; // each cell of that column names a row there

    bool translated() const;
    Sheet sheet(size_t language, bool onlyTranslated = false) const;

    std::string name;

private:
    std::vector<std::string> headings_;
    Cells presets_;
    int firstNumber_;
    std::vector<Row> rows_;
    std::map<std::string, std::string> taken_; // the codes and the row numbers, and where each is given
};

// By folder and name: "guideData/Scene", "script/a01a000".
struct Tables : std::map<std::string, Table> {
    Table& guide(const std::string& name);
};

// All of content/tables.
Tables readTables();

// "ko Some words" gives "ko" and "Some words". Double quotes around the words keep the blanks at their ends.
std::pair<std::string, std::string> keyAndText(const std::string& line);
// The three indented lines of an entry that begin with "ko", "en" and "ja".
Translations translationsOf(const Entry&);

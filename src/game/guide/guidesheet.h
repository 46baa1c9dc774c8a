#pragma once
#include "engine/core/strings.h"
#include <map>
#include <unordered_map>

class GuideSheet;

// A look at one row of a sheet: column 0 is its number, column 1 its code. A row that is not there reads as empty.
// Read it and let it go; it is good only until its sheet changes.
class GuideRow {
public:
    GuideRow() = default;
    explicit operator bool() const { return sheet_; }

    int position() const { return position_; } // among the data rows, from 0
    int columns() const;
    bool has(int column) const { return !view(column).empty(); } // "0" counts

    std::string_view view(int column) const;
    std::string text(int column) const { return std::string(view(column)); }
    int integer(int column) const { return engine::toInt(view(column)); }
    double number(int column) const; // 0 for an empty cell; not-a-number for a word and where there is no cell
    std::vector<std::string> list(int column, std::string_view separator) const { return engine::split(view(column), separator); }

private:
    friend class GuideSheet;
    GuideRow(const GuideSheet* sheet, int position) : sheet_(sheet), position_(position) { }

    const GuideSheet* sheet_ = nullptr;
    int position_ = 0;
};

// One table of the game: a grid of texts below a row of column names. A row is found by its number or by its code. Both are keys of
// one kind, and of two rows with the same key the later one is found.
class GuideSheet {
public:
    enum class Keying {
        Plain,    // the number is taken as it is written
        Numbered, // "007" and "7" are the same number
        Scene,    // as Numbered, and the code is columns 1 and 2 joined: the same scene stands in many chapters
    };

    GuideSheet() = default;
    GuideSheet(std::string name, Keying, std::vector<std::string> columnNames);

    const std::string& name() const { return name_; }
    Keying keying() const { return keying_; }
    int length() const { return length_; } // the rows that have a number

    GuideRow row(std::string_view key) const;
    GuideRow row(int number) const { return row(std::to_string(number)); }
    std::vector<GuideRow> rows() const; // those numbered 0 to `length` - 1, in that order; a gap is an empty row

    // The last column of that name, counting from column 2; -1 if there is none.
    int column(std::string_view name) const;

    void addRow(const std::vector<std::string>& cells);
    // Takes over the other's rows and its length; rows with other keys stay, and so do columns that the other has not.
    void merge(const GuideSheet&);
    // Takes over the other's cells, matching rows by their position and columns by their name.
    void translate(const GuideSheet&);

private:
    friend class GuideRow;
    struct Stretch {
        uint32_t first, size;
    };
    Stretch keep(std::string_view text);

    std::string name_;
    Keying keying_ = Keying::Plain;
    std::vector<std::string> columnNames_;
    std::string text_;           // all cells, end to end
    std::vector<Stretch> cells_; // of `text_`
    std::vector<Stretch> rows_;  // of `cells_`
    std::unordered_map<std::string, int> positions_;
    int length_ = 0;
};

// Sheets by name. One that is not there reads as a sheet without rows.
class GuideMap {
public:
    const GuideSheet& operator[](std::string_view name) const;
    GuideSheet* find(std::string_view name);
    bool contains(std::string_view name) const { return sheets_.contains(name); }

    void put(std::string name, GuideSheet sheet) { sheets_[std::move(name)] = std::move(sheet); }
    void put(GuideSheet);
    void put(GuideMap);

private:
    std::map<std::string, GuideSheet, std::less<>> sheets_;
};

/*
 * Stores a sheet as one long text with two levels of index: a row is a stretch of `cells_`, and a
 * cell is a stretch of `text_`. `positions_` leads from a number or a code to a row. Changes only
 * append text and redirect the indexes, so replaced cells and rows stay in memory unused. Growth
 * can move the text, which is why a view must not be held across a change.
 */
#include "game/guide/guidesheet.h"
#include <cmath>

int GuideRow::columns() const { return sheet_ ? int(sheet_->rows_[position_].size) : 0; }

std::string_view GuideRow::view(int column) const
{
    // A row that was not found has 0 columns, so this also keeps the null sheet from being used.
    if (column < 0 || column >= columns()) return {};
    const auto [first, size] = sheet_->cells_[sheet_->rows_[position_].first + column];
    return std::string_view(sheet_->text_).substr(first, size);
}

double GuideRow::number(int column) const { return column < columns() ? engine::toNumber(view(column)) : NAN; }

GuideSheet::GuideSheet(std::string name, Keying keying, std::vector<std::string> columnNames)
    : name_(std::move(name)), keying_(keying), columnNames_(std::move(columnNames))
{
}

GuideRow GuideSheet::row(std::string_view key) const
{
    const auto found = positions_.find(std::string(key));
    return found == positions_.end() ? GuideRow() : GuideRow(this, found->second);
}

std::vector<GuideRow> GuideSheet::rows() const
{
    std::vector<GuideRow> all(length_);
    // Goes by number and not by position: rows that have only a code do not appear, and of two
    // with the same number the later one does.
    for (int number = 0; number < length_; ++number) all[number] = row(number);
    return all;
}

int GuideSheet::column(std::string_view name) const
{
    for (int index = int(columnNames_.size()) - 1; index >= 2; --index)
        if (columnNames_[index] == name) return index;
    return -1;
}

GuideSheet::Stretch GuideSheet::keep(std::string_view text)
{
    const Stretch place{uint32_t(text_.size()), uint32_t(text.size())};
    text_ += text;
    return place;
}

void GuideSheet::addRow(const std::vector<std::string>& cells)
{
    const GuideRow added(this, int(rows_.size()));
    rows_.push_back({uint32_t(cells_.size()), uint32_t(cells.size())});
    for (const std::string& cell : cells) cells_.push_back(keep(cell));

    if (added.has(0)) {
        // With numbered keying "007" is stored under "7", which is what `row(7)` asks for.
        positions_[keying_ == Keying::Plain ? added.text(0) : std::to_string(added.integer(0))] = added.position();
        ++length_;
    }
    // Comes after the number, so a code that looks like a number takes over that key.
    if (added.has(1)) positions_[keying_ == Keying::Scene ? added.text(1) + added.text(2) : added.text(1)] = added.position();
}

void GuideSheet::merge(const GuideSheet& other)
{
    keying_ = other.keying_;
    for (int position = 0; position < int(other.rows_.size()); ++position) {
        const GuideRow theirs(&other, position), ours = row(theirs.view(theirs.has(0) ? 0 : 1));
        // The cells are copied out first because `addRow` may move the text that `ours` looks
        // into. Where their row has 3 columns and ours 5, the last two come from ours.
        std::vector<std::string> cells(std::max(theirs.columns(), ours.columns()));
        for (int index = 0; index < int(cells.size()); ++index) cells[index] = (index < theirs.columns() ? theirs : ours).view(index);
        addRow(cells);
    }
    // `addRow` has counted the added rows on top of the old ones; the other's length replaces that
    // sum.
    length_ = other.length_;
}

void GuideSheet::translate(const GuideSheet& other)
{
    const int shared = int(std::min(rows_.size(), other.rows_.size()));
    for (int theirs = 1; theirs < int(other.columnNames_.size()); ++theirs) {
        // `column` gives no index below 2, so the number and the code in column 1 are not
        // overwritten. `positions_` is left as it is.
        const int ours = column(other.columnNames_[theirs]);
        if (ours < 0) continue;
        for (int position = 0; position < shared; ++position)
            if (const auto [first, size] = rows_[position]; ours < int(size))
                cells_[first + ours] = keep(GuideRow(&other, position).view(theirs));
    }
}

const GuideSheet& GuideMap::operator[](std::string_view name) const
{
    static const GuideSheet none;
    const auto found = sheets_.find(name);
    return found == sheets_.end() ? none : found->second;
}

GuideSheet* GuideMap::find(std::string_view name)
{
    const auto found = sheets_.find(name);
    return found == sheets_.end() ? nullptr : &found->second;
}

void GuideMap::put(GuideSheet sheet)
{
    GuideSheet& place = sheets_[sheet.name()];
    place = std::move(sheet);
}

void GuideMap::put(GuideMap newer)
{
    // `merge` moves over only the sheets whose names `newer` lacks, so the newer ones win and the
    // rest are kept without copying.
    newer.sheets_.merge(sheets_);
    sheets_ = std::move(newer.sheets_);
}

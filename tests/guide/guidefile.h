#pragma once
#include "engine/core/strings.h"

// A sheet as a test writes it: each row is its cells with "," between them, the column names first.
struct Written {
    std::string name;
    std::vector<std::string> rows;
};

inline engine::Bytes guideFile(const std::vector<Written>& sheets)
{
    engine::Bytes file;
    const auto count = [&](size_t n) { file += {char(n), char(n >> 8)}; };
    const auto text = [&](const std::string& s) { count(s.size()), file += s; };
    count(sheets.size());
    for (const auto& [name, rows] : sheets) {
        const size_t columns = rows.empty() ? 0 : engine::split(rows[0], ",").size();
        text(name);
        count(rows.size());
        count(columns);
        for (const std::string& row : rows) {
            auto cells = engine::split(row, ",");
            cells.resize(columns);
            for (const std::string& cell : cells) text(cell);
        }
    }
    return file;
}

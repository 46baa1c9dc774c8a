#pragma once
#include "game/guide/guidesheet.h"
#include <filesystem>
#include <optional>

// Reading ".zkd" files. Nothing here needs a service, so it serves any thread and any program.
//
// A file is a count of sheets and, for each, its name, its counts of rows and columns, and its cells row by row, the column names
// first. A count is 16 bits, little-endian; a text is its count of bytes and its UTF-8.

// The sheets of one file; none if it ends before its counts are met.
std::optional<std::vector<GuideSheet>> readGuideTableFile(std::string_view bytes, GuideSheet::Keying = GuideSheet::Keying::Plain);

// What has been read from some files. A file that is missing or damaged adds nothing.
struct GuideTables {
    std::optional<GuideMap> sheets; // none until a file has been added
    std::vector<std::filesystem::path> damaged;

    std::optional<std::vector<GuideSheet>> read(const std::filesystem::path&, GuideSheet::Keying = GuideSheet::Keying::Plain);
    bool add(const std::filesystem::path&, GuideSheet::Keying = GuideSheet::Keying::Plain);
};

// All downloaded tables in the folder that holds "guideData.zkd", in that language. Only that file is required.
GuideTables readGuideTables(const std::filesystem::path& folder, const std::string& language);

#pragma once
#include "engine/system/files.h"
#include <cstdlib>
#include <gtest/gtest.h>

// An empty folder that goes, with all that is in it, when the test ends. Declare it before whatever writes there.
class TempFolder {
public:
    TempFolder()
    {
        std::string pattern = std::filesystem::temp_directory_path() / "morvane-XXXXXX";
        if (!mkdtemp(pattern.data())) std::abort();
        path = pattern;
    }
    ~TempFolder()
    {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    TempFolder(const TempFolder&) = delete;
    TempFolder& operator=(const TempFolder&) = delete;

    engine::Path path;
    engine::Path operator/(const engine::Path& name) const { return path / name; }

    // Puts a file there, with the folders on its way, and tells where it is.
    engine::Path write(const engine::Path& name, std::string_view content) const
    {
        EXPECT_TRUE(engine::writeFile(path / name, content)) << name;
        return path / name;
    }
};

#pragma once
#include "engine/system/files.h"
#include "tests/support/places.h"

// Fills a storage folder as if everything had been downloaded. The files are links: a test may delete or replace them.
inline void installContentIn(const engine::Path& storage)
{
    const engine::Path packed = packedContent() / "storage";
    for (const engine::Path& file : engine::listFiles(packed)) {
        const engine::Path link = storage / file.lexically_relative(packed);
        std::filesystem::create_directories(link.parent_path());
        if (!engine::fileExists(link)) std::filesystem::create_symlink(file, link);
    }
}

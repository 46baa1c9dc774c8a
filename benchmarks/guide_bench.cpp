// Uses: guide content
#include "benchmarks/figure.h"
#include "game/guide/guidetablefile.h"

// Reading all downloaded tables and laying one language over them, as every start does. It should take under 30 ms.
int main(int, char** arguments)
{
    const auto folder = std::filesystem::path(arguments[0]).parent_path() / "content/storage/assets/data";
    if (!readGuideTables(folder, "ja").sheets) return 1;
    figure("guide_tables", timed(21, [&] { readGuideTables(folder, "ja"); }), "ms");
}

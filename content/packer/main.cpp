/*
 * Runs the packer from its command line. main checks the arguments and turns the count of mistakes
 * into the exit status. run reads the content, lets the pack steps add to one list of products,
 * and then publishes that list or only checks it; showing pictures or a scene ends earlier.
 */
#include "dialogue.h"
#include "movies.h"
#include "rules.h"
#include "scenes.h"
#include "skeletons.h"
#include "wants.h"

#include <cstdio>

constexpr auto usage = R"(packer [--keep-going] FOLDER   packs the content into FOLDER; --keep-going succeeds in spite of mistakes
packer --check                 reports the mistakes, and what the code asks for and the content lacks
packer --show PATTERN PNG      draws the pictures of those names or places on a contact sheet
packer --scene NAME PNG        draws that scene as it stands at rest
)";

static void run(const std::string& command, const std::string& pattern, const fs::path& target)
{
    if (!fs::is_directory("content")) throw Mistake("run it from the top of the project");
    if (command == "--scene") return saveScene(pattern, target);
    // Must come before drawPictures, which already works in the cache.
    lockCache();
    const Pictures pictures = drawPictures(readEntriesBelow("content/pictures"));
    if (command == "--show") return saveContactSheet(pictures, pattern, target);

    const Sounds sounds = readSounds();
    const Texts texts = readTexts();
    Products products; // the slowest first, so that no core is left alone with one at the end
    packMovies(pictures, sounds, products);
    packPictures(pictures, products);
    packSounds(sounds, products);
    packSkeletons(products);
    Tables tables = readTables();
    readDialogue(tables);
    packScenes(tables, products);
    packRules(packTables(tables, texts, products), sounds, products);
    if (command != "--check") return publish(products, target);

    checkLayout(products);
    reportWants(pictures, sounds, texts);
}

int main(int argc, char** argv)
{
    const std::string command = argc > 1 && argv[1][0] == '-' ? argv[1] : "";
    // The counts include the program's own name, so "packer FOLDER" is 2.
    const std::map<std::string, int> argumentCounts{{"", 2}, {"--keep-going", 3}, {"--check", 2}, {"--show", 4}, {"--scene", 4}};
    if (!argumentCounts.contains(command) || argumentCounts.at(command) != argc) {
        std::fputs(usage, stderr);
        return 2;
    }
    // The check above leaves at least two arguments, so both indexes exist. For --check they hold
    // the program's name and the flag itself, which run then does not use.
    attempt("packer", [&] { run(command, argv[argc - 2], argv[argc - 1]); });
    return mistakeCount() > 0 && command != "--keep-going";
}

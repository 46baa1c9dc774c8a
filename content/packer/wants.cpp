/*
 * Searches the game's source line by line with regular expressions and complains, with file and
 * line number, of literal names and numbers that the content does not have. What is present goes
 * into one set of strings first, such as "sound x" or a table's name and a number. Each match is
 * then spelled the same way and looked up there, so both sides must change together.
 */
#include "wants.h"

#include <regex>
#include <set>

namespace {

// The blank or line start before the slashes is required, so the // of an address within a string
// is kept.
const std::regex Comment(R"((^|\s)//.*)");
const std::regex NamedPicture(R"re(\b(?:image|texture|scale9|getTexture|withIcon)\("([^"]+)"[,)])re");
const std::regex NamedSound(R"re("(Sound_\w+)"|\b(?:playSound|playGameBgm)\("([^"]+)"[,)])re");
// "MenuText{48}", or "MenuText AwayOnRecall{48}" and the further names of that declaration.
const std::regex NamedText(R"(\b(Menu|Error|Popup|Button|Embed)Text(?: \w+)?\{(\d+)\}|^\s*\w+\{(\d+)\}|, \w+\{(\d+)\}|;)");
const std::regex Unnamed(R"(\b(?:menu|error|popup|button|embed)Text\(\d+[,)]|\beffectSound\(")");

template <class Visit> void forMatches(const std::string& line, const std::regex& pattern, Visit visit)
{
    std::for_each(std::sregex_iterator(line.begin(), line.end(), pattern), {}, visit);
}

} // namespace

void reportWants(const Pictures& pictures, const Sounds& sounds, const Texts& texts)
{
    std::set<std::string> present;
    for (const auto& picture : pictures) present.insert("picture " + picture.name);
    for (const auto& [name, sound] : sounds) present.insert("sound " + name);
    for (const auto& [table, byId] : texts)
        for (const auto& [id, text] : byId) present.insert(table + ' ' + std::to_string(id));

    for (const auto& file : filesBelow("src/game")) {
        int number = 0;
        std::string table; // whose texts are being named; a declaration may run over several lines
        for (const auto& whole : split(readFile(file), "\n")) {
            const std::string line = std::regex_replace(whole, Comment, ""), place = file.string() + ':' + std::to_string(++number);
            const auto want = [&](const std::string& thing) {
                if (!present.contains(thing)) complain(place, "the content lacks " + thing);
            };
            forMatches(line, NamedPicture, [&](auto& match) { want("picture " + match.str(1)); });
            // Only one of the two groups takes part in a match and the other is empty, so joining
            // them gives the name.
            forMatches(line, NamedSound, [&](auto& match) { want("sound " + match.str(1) + match.str(2)); });
            forMatches(line, NamedText, [&](auto& match) {
                // A semicolon ends the declaration and clears the table: "MenuText A{48}, B{49};"
                // asks for Menu 48 and Menu 49, but a later "C{50}" asks for nothing.
                if (match[1].matched || match.str() == ";") table = match.str(1);
                if (!table.empty()) want(table + ' ' + match.str(2) + match.str(3) + match.str(4));
            });
            if (std::regex_search(line, Unnamed)) complain(place, "a text or sound gets a name at the top of its file");
        }
    }
}

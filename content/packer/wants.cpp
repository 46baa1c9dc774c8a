#include "wants.h"

#include <regex>
#include <set>

void reportWants(const Pictures& pictures, const Sounds& sounds, const Texts& texts)
{
    std::set<std::string> present;
    for (const auto& picture : pictures) present.insert("picture " + picture.name);
    for (const auto& [name, sound] : sounds) present.insert("sound " + name);
    for (const auto& [table, byId] : texts)
        for (const auto& [id, text] : byId) present.insert(table + ' ' + std::to_string(id));

    const std::pair<std::string, std::regex> requests[] = {
        {"picture", std::regex(R"re(\b(?:image|texture|scale9|getTexture)\("([^"]+)"[,)])re")},
        {"sound", std::regex(R"re(\b(?:effectSound|playSound|playGameBgm)\("([^"]+)"[,)])re")},
        {"Menu", std::regex(R"(\bmenuText\((\d+)[,)])")},
        {"Error", std::regex(R"(\berrorText\((\d+)[,)])")},
        {"Popup", std::regex(R"(\bpopupText\((\d+)[,)])")},
        {"Button", std::regex(R"(\bbuttonText\((\d+)[,)])")},
        {"Embed", std::regex(R"(\bembedText\((\d+)[,)])")},
    };
    for (const auto& file : filesBelow("src/game")) {
        int number = 0;
        for (const auto& line : split(readFile(file), "\n")) {
            ++number;
            if (trim(line).starts_with("//")) continue;
            for (const auto& [kind, request] : requests)
                for (std::sregex_iterator match(line.begin(), line.end(), request), end; match != end; ++match)
                    if (const auto wanted = kind + ' ' + match->str(1); !present.contains(wanted))
                        complain(file.string() + ':' + std::to_string(number), "the content lacks " + wanted);
        }
    }
}

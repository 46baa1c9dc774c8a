#pragma once
#include "game/base/prelude.h"

// The two kinds of field in the game's binary files.
inline Bytes countOf(size_t number) { return {char(number), char(number >> 8)}; }
inline Bytes textOf(const std::string& text) { return countOf(text.size()) + text; }

// A rule file of these lines, as they stand.
inline Bytes ruleFileOf(const std::vector<std::string>& lines)
{
    Bytes file = countOf(lines.size());
    for (const std::string& line : lines) file += textOf(line);
    return file;
}

// The same from whole rules, each its conditions, ">" and its cues: "0!pip 1!met;2;0 > 6!met;2;1 0!hello".
inline Bytes ruleFile(const std::vector<std::string>& rules)
{
    std::vector<std::string> lines;
    for (const std::string& rule : rules) {
        lines.push_back("0#" + rule);
        bool isCue = false;
        for (const std::string& word : engine::split(rule, " ")) {
            isCue |= word == ">";
            if (word != ">") lines.push_back(concat(isCue ? "1#0!" : "2#0!", word));
        }
    }
    return ruleFileOf(lines);
}

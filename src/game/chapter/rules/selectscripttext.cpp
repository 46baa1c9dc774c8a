/*
 * Splits a line of dialogue at "#" into a question, its answers and an optional time-out. Colour
 * signs in font tags are swapped for a wide sign before the split and put back afterwards.
 */
#include "game/chapter/rules/selectscripttext.h"

#include "engine/core/strings.h"
#include <algorithm>

using engine::lowerCase, engine::replaceAll;

constexpr auto WideSign = "＃";
constexpr int FewestSeconds = 3, MostSeconds = 15;

std::string parseColorShap(std::string_view text)
{
    std::string result;
    bool inTag = false;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '>') inTag = false;
        if (text[i] == '<' && lowerCase(std::string(text.substr(i + 1, 4))) == "font") inTag = true;
        // Goes byte by byte, which leaves multi-byte characters whole.
        result += inTag && text[i] == '#' ? WideSign : text.substr(i, 1);
    }
    return result;
}

std::optional<SelectScriptText> SelectScriptText::read(const ScriptModel& line)
{
    std::vector<std::string> parts = engine::split(parseColorShap(line.Script), "#");
    if (parts.size() < 2) return {};

    SelectScriptText choice;
    choice.question = replaceAll(parts[0], WideSign, "#");
    choice.Char = line.Char;
    choice.Align = line.Align;
    choice.isTimed = lowerCase(line.Link) == "t";
    // The time-out is taken off the end first: "q#a#c#10#x" gives divisor 10 and code "x", and
    // leaves one answer.
    if (choice.isTimed) {
        choice.timeOverCode = parts.back();
        choice.divisor = engine::toInt(parts[parts.size() - 2]);
        parts.resize(parts.size() - 2);
    }
    for (size_t i = 1; i < parts.size(); i += 2)
        choice.answers.push_back({replaceAll(parts[i], WideSign, "#"), i + 1 < parts.size() ? parts[i + 1] : ""});
    return choice;
}

int SelectScriptText::seconds(int conversation) const
{
    // Conversation 80 with divisor 10 gives 8 seconds; a divisor of 0 gives the least, 3.
    return std::clamp(divisor > 0 ? conversation / divisor : 0, FewestSeconds, MostSeconds);
}

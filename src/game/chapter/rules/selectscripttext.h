#pragma once
#include "game/guide/chapterrecords.h"

// The text with each "#" inside a font tag written full width, so that a colour is not taken for the sign of a choice.
std::string parseColorShap(std::string_view text);

// A line of dialogue that asks: "question#answer#code#answer#code", and "#divisor#code" after that when its link is "t".
struct SelectScriptText {
    struct Answer {
        std::string text, code;
    };

    static std::optional<SelectScriptText> read(const ScriptModel&); // none for a line that only speaks

    std::string question; // "|" breaks the line; here and in the answers, font tags are ready to be drawn
    std::vector<Answer> answers;
    std::string Char, Align; // who asks, and from which side
    bool isTimed = false;
    int divisor = 0;
    std::string timeOverCode;

    int seconds(int conversation) const; // how long a character with that stat may think it over
};

#pragma once
#include "engine/display/textinput.h"
#include "game/ui/look.h"

using engine::InputOptions, engine::TextInput;

// The letters that every field of an account takes: Latin ones, digits, and all from the first Hangul letter to the last.
inline const std::string AccountLetters = "A-z0-9ㄱ-힣";

inline TextStyle inputStyle(double width) { return {.width = width, .height = 60, .size = 28, .colour = Palette::Cream}; }

// A line to type into, as the title's pages and dialogs show it.
inline Ref<TextInput> inputField(double width, InputOptions options)
{
    options.padding = 18;
    return make<TextInput>(inputStyle(width), options, scale9(Skins::Inset));
}

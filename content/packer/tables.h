#pragma once
#include "product.h"

// A text in each of the languages.
using Translations = std::array<std::string, languages.size()>;

// What the player reads, by table ("Menu") and id.
struct Text {
    Translations words;
    std::string where;
};
using Texts = std::map<std::string, std::map<int, Text>>;

Texts readTexts();

// The ".zkd" files, made of content/tables and the texts.
void packTables(const Texts&, Products&);

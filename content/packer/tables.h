#pragma once
#include "product.h"
#include "table.h"

// What the player reads, by table ("Menu") and id.
struct Text {
    Translations words;
    std::string where;
};
using Texts = std::map<std::string, std::map<int, Text>>;

Texts readTexts();

using TableFiles = std::map<std::string, std::vector<Sheet>>; // by path

// The ".zkd" files, made of the tables and the texts.
TableFiles packTables(const Tables&, const Texts&, Products&);

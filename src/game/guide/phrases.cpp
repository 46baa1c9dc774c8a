/*
 * Picks a phrase's wording: Korean, Japanese, or English for any other language.
 */
#include "game/guide/phrases.h"
#include "game/base/gameinfo.h"

std::string phrase(const Phrase& words)
{
    const std::string& language = gameInfo().language;
    return language == "ko" ? words.ko : language == "ja" ? words.ja : words.en;
}

/*
 * Cuts one line of a scenario into words and hands them out from the front, so each reader takes
 * what it needs and leaves the rest to the next. A quoted word keeps its opening quote, by which
 * text tells a literal from a reference to a table; rest strips it.
 */
#include "tests/drive/words.h"
#include "game/guide/menuscriptmanager.h"
#include "tests/drive/game.h"
#include <regex>

Words::Words(std::string_view line)
{
    // Trimming in each round swallows repeated spaces. A # starts a comment only where a word
    // would begin, so a#b stays one word.
    while (!(line = engine::trim(line)).empty() && line[0] != '#') {
        // The search starts behind the first character, or an opening quote would be found as its
        // own end.
        const size_t end = line.find(line[0] == '"' ? '"' : ' ', 1);
        if (line[0] == '"' && end == line.npos) throw Failure("a quote is not closed");
        words_.emplace_back(line.substr(0, end));
        line.remove_prefix(end == line.npos ? line.size() : end + 1);
    }
}

bool Words::take(std::string_view word)
{
    if (empty() || words_.front() != word) return false;
    words_.pop_front();
    return true;
}

bool Words::atNumber() const { return !empty() && !std::isnan(engine::toNumber(words_.front())); }

std::string Words::word()
{
    if (empty()) throw Failure("the line ends too soon");
    std::string next = std::move(words_.front());
    words_.pop_front();
    return next;
}

double Words::number()
{
    // Checked before word removes anything, so a failure leaves the word in place.
    if (!atNumber()) throw Failure("a number is missing");
    return engine::toNumber(word());
}

std::string Words::rest()
{
    std::string all;
    while (!empty()) all += concat(all.empty() ? "" : " ", engine::replaceFirst(word(), "\"", ""));
    return all;
}

std::string Words::text(const std::string& word)
{
    using enum ScriptTable;
    static const std::map<std::string, ScriptTable> tables{
        {"Menu", MenuScript}, {"Error", ErrorScript}, {"Popup", PopupScript}, {"Button", ButtonScript}, {"Embed", EmbedScript}};
    if (word[0] == '"') return word.substr(1);
    const auto name = engine::split(word, ":");
    if (name.size() != 2 || !tables.contains(name[0])) throw Failure(word, " is no text: put it in quotes");

    static const std::regex variable("\\{[^}]*\\}|<[^>]*>|\\|");
    const std::string whole = MenuScriptManager::getInstance().text(tables.at(name[0]), engine::toInt(name[1]));
    std::string longest;
    // With -1 the iterator yields what lies between the matches. From "Level {0} reached|ok" come
    // "Level ", " reached" and "ok", and " reached" wins; of equal lengths the first stays.
    for (std::sregex_token_iterator piece(whole.begin(), whole.end(), variable, -1), end; piece != end; ++piece)
        if (size_t(piece->length()) > longest.size()) longest = *piece;
    return longest.empty() ? word : longest; // until its table is loaded, nothing shows it
}

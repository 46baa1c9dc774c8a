#pragma once
#include <deque>
#include <string>

// What is left to read of one line of a scenario. Asking for a word that is not there fails the scenario.
class Words {
public:
    explicit Words(std::string_view line);

    bool empty() const { return words_.empty(); }
    bool take(std::string_view word); // only if that is the next one
    bool atNumber() const;

    std::string word();
    double number();
    int integer() { return int(number()); }
    std::string rest();
    // A text in quotes, or one of the game's own in whatever language it runs: Menu:80, Error:24, Popup:12, Button:8, Embed:18.
    // Of a text with placeholders, its longest fixed piece.
    static std::string text(const std::string& word);

private:
    std::deque<std::string> words_; // those in quotes keep the opening one
};

/*
 * Reads the dialogue entries chapter by chapter and writes each chapter's sheet, with one row per
 * speech and one script per language. A Screenplay takes the entries in order, because answers,
 * continued speeches and changed looks depend on what came before. Only when all are read does
 * sheet() check the links and build the rows, as a speech may lead to a later one. The speakers
 * met on the way go into the chapter's own row.
 */
#include "dialogue.h"

#include "templates.h"

#include <algorithm>
#include <regex>
#include <set>

namespace {

const Entry header{{"code | Chapter | Picture | Spare | Link | Speaker | Align | Script.ko | Script.en | Script.ja"}};

// What the box, a question and an answer have room for: lines, and the width of each in font sizes.
struct Room {
    size_t lines;
    double width;
};
constexpr Room boxRoom{3, 38}, questionRoom{2, 27}, answerRoom{1, 25};
constexpr int mostAnswers = 3; // a fourth would lie under the mission button

// What one speaker says at once, or asks.
struct Speech {
    std::string code, link, speaker, side, where;
    // One text per language. Each answer adds #answer#code, so empty answers mean that the speech
    // is not a choice.
    Translations words, answers;
    // Empty, or #haste#code. It goes behind the answers, as the last pair of the script.
    std::string timer;
};

Translations wordsOf(const Entry& entry)
{
    Translations words = translationsOf(entry);
    for (const auto& text : words) {
        if (text.find('#') != text.npos) throw Mistake("a # would turn these words into a choice");
        // Lines are parted by |, so two in a row leave an empty one.
        if (std::ranges::count(split(text, "|"), "")) throw Mistake("an empty line would hold up the typing");
    }
    return words;
}

void checkFit(const Translations& words, Room room)
{
    for (const auto& text : words) {
        // Stars only mark stress and take no room on the screen.
        const auto lines = split(replaceAll(text, "*", ""), "|");
        if (lines.size() > room.lines) throw Mistake("there is room for " + std::to_string(room.lines) + " lines: " + text);
        for (const auto& line : lines)
            if (widthOf(line) > room.width) throw Mistake("this line is too long: " + line);
    }
}

std::string stressed(const std::string& text)
{
    // A pair of stars must stand within one line and have something between them; others stay as
    // they are.
    static const std::regex stars(R"(\*([^*|]+)\*)");
    return std::regex_replace(text, stars, "<font color='#F0C67A'>$1</font>");
}

// One chapter's speeches, read one after the other.
class Screenplay {
public:
    explicit Screenplay(Table& cast) : cast_(cast) { }

    void read(const Entry& entry)
    {
        Phrase phrase(entry.text);
        // After "= guard guard_wet", guard is looked up as guard_wet. Speeches that were read
        // earlier keep their speaker.
        if (phrase.words.size() == 3 && phrase.words[0] == "=") {
            looks_[phrase.words[1]] = phrase.words[2];
            return;
        }
        if (phrase.words.size() != 2) throw Mistake("write \"code speaker\", \"+ speaker\" to go on, or \"? code\" for an answer");
        // Both change the last speech, so there has to be one.
        const bool follows = phrase.words[0] == "+" || phrase.words[0] == "?";
        if (follows && speeches_.empty()) throw Mistake("nothing has been said yet");
        phrase.words[0] == "?" ? answer(phrase.words[1], wordsOf(entry)) : speak(phrase, entry);
        phrase.finish();
    }

    Table sheet(const std::string& name) const
    {
        Table table(name, header, 1);
        for (const Speech& speech : speeches_) {
            attempt(speech.where, [&] { check(speech); });
            Table::Cells cells{{"code", speech.code},
                               {"Picture", speech.speaker},
                               {"Link", speech.link},
                               {"Speaker", speech.speaker},
                               {"Align", speech.side}};
            // The question, its answers and the timer make one script: "Who?", "#Me#a" and
            // "#1#late" become Who?#Me#a#1#late.
            for (size_t i = 0; i < languages.size(); ++i)
                cells["Script." + languages[i]] = stressed(speech.words[i] + speech.answers[i]) + speech.timer;
            table.add(cells, speech.where);
        }
        return table;
    }

    std::string speakers() const
    {
        // Comes from a set, so each speaker is listed once and in sorted order, whatever the order
        // of speaking.
        std::string list;
        for (const auto& speaker : speakers_) list += (list.empty() ? "" : "/") + speaker;
        return list;
    }

private:
    void speak(Phrase& phrase, const Entry& entry)
    {
        // With "-" for a speaker these defaults stay: nobody speaks, and the side is M unless the
        // entry sets one.
        Speech speech{.code = phrase.words[0], .link = "none", .side = "M", .where = entry.where, .words = wordsOf(entry)};
        if (const std::string& who = phrase.words[1]; who != "-") {
            Table::Row* row = cast_.find("Called", looks_.contains(who) ? looks_.at(who) : who);
            if (!row) throw Mistake("nobody in Script_Character is called " + who);
            speakers_.insert(speech.speaker = row->cells["code"]);
            speech.side = row->cells["Side"];
        }
        // Comes after the lookup, so that the entry's own side wins over the one in the cast.
        if (phrase.settings.contains("side")) speech.side = phrase.take("side");
        if (phrase.settings.contains("then")) speech.link = phrase.take("then");
        if (phrase.settings.contains("late")) {
            // Replaces a link set by "then": t marks the choice as timed, and the code to go to is
            // in the timer.
            speech.link = "t";
            speech.timer = '#' + toText(phrase.take("haste", 1)) + '#' + phrase.take("late");
        }
        // The opening speech counts as 1, so after the code a come a.2 and a.3. The speech before
        // is linked to the new one, which it must not be if it already has a link or is timed.
        if (speech.code == "+") {
            if (speeches_.back().link != "none") throw Mistake("the speech before this one leads elsewhere");
            speeches_.back().link = speech.code = opening_ + '.' + std::to_string(++following_);
        } else {
            opening_ = speech.code;
            following_ = 1;
        }
        speeches_.push_back(speech);
    }

    void answer(const std::string& code, const Translations& words)
    {
        // The code is the same in all languages; only the words differ.
        for (size_t i = 0; i < languages.size(); ++i) speeches_.back().answers[i] += '#' + words[i] + '#' + code;
        checkFit(words, answerRoom);
        // Each answer brings two #, and wordsOf() lets none through in the words, so three answers
        // make exactly six.
        if (std::ranges::count(speeches_.back().answers[0], '#') > 2 * mostAnswers) throw Mistake("there is no room for another answer");
    }

    void check(const Speech& speech) const
    {
        const bool asks = !speech.answers[0].empty();
        if (!asks && !speech.timer.empty()) throw Mistake("only a choice can be timed");
        if (speech.timer.empty() && speech.link != "none") {
            // This also catches a "+" after a choice without a timer, since that has given the
            // choice a link.
            if (asks) throw Mistake("what follows a choice is up to the rules");
            if (!std::ranges::count(speeches_, speech.link, &Speech::code)) throw Mistake("there is no speech " + speech.link);
        }
        checkFit(speech.words, asks ? questionRoom : boxRoom);
    }

    Table& cast_;
    std::vector<Speech> speeches_;
    std::set<std::string> speakers_;
    std::map<std::string, std::string> looks_; // who stands there as whom from here on
    std::string opening_;                      // the code that the speeches with "+" are numbered after
    int following_ = 0;
};

} // namespace

void readDialogue(Tables& tables)
{
    std::map<std::string, std::vector<Entry>> byChapter;
    // Entries of a chapter keep the order in which they were read.
    for (const Entry& entry : readEntriesBelow("content/dialogue")) byChapter[entry.section].push_back(entry);

    for (const auto& [chapter, entries] : byChapter)
        attempt(entries[0].where, [&] {
            Table::Row* row = tables.guide("Chapter").find("code", chapter);
            if (!row || chapter.empty()) throw Mistake("there is no [" + chapter + "] in the table Chapter");
            Screenplay play(tables.guide("Script_Character"));
            for (const Entry& entry : entries) attempt(entry.where, [&] { play.read(entry); });
            row->cells["Speakers"] = play.speakers();

            std::string name = chapter;
            std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::tolower(letter); });
            // An existing sheet of that name is not replaced; emplace leaves it and reports false.
            if (!tables.emplace("script/" + name, play.sheet(name)).second) throw Mistake("tables/script has this chapter's dialogue too");
        });
}

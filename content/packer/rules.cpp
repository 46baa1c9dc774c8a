/*
 * Turns the rules of each chapter from the writers' words into the packed lines that the game
 * reads. packRules sorts the rules by chapter, a Compiler takes them one after another, and its
 * bytes become the chapter's product. A condition or cue is matched against a table of forms, its
 * names are checked, and its words fill the form's packed pattern. The compiler gathers lines and
 * variables as it goes, so checkVariables and bytes belong after the last addRule. The scenes and
 * films that rules name must already be among the products.
 */
#include "rules.h"

#include "chapternames.h"

#include <algorithm>
#include <optional>

namespace {

// One way to write a condition or a cue, and what the game reads for it. A word in capitals stands for a name of that kind or a number,
// and words parted by slashes for their place among each other, counted from 0; "$1" is the first of these.
struct Form {
    std::string written, packed;
};

// The first form that fits wins. "coins above 5" becomes "1!coins;0;5"; "coins is not 5" becomes
// "1!coins;3;5", where the fixed 3 goes on from the places 0 to 2 of above/below/is.
const Form conditions[]{
    {"tap OBJECT", "0!$1"},
    {"tap OBJECT eye= /off/on", "0!$1;$2"},
    {"VARIABLE above/below/is NUMBER", "1!$1;$2;$3"},
    {"VARIABLE is not NUMBER", "1!$1;3;$2"},
    {"playing CARD", "2!$1;0"},
    {"not playing CARD", "2!$1;1"},
    {"chose ANSWER", "3!$1"},
    {"in SCENE", "4!$1"},
    {"start", "5!"},
    {"skill SKILL", "6!$1"},
    {"strong/weak action/pointer/sense/conversation", "7!$2;$1"},
    {"using TOOL", "8!$1;0"},
    {"not using TOOL", "8!$1;1"},
    {"holding TOOL", "8!$1;2"},
    {"too late TIMEOUT", "9!$1"},
};

// Order matters where a fixed word competes with a name: "music off" and "mission done" must stand
// before "music MUSIC" and "mission MISSION", which would take "off" and "done" for names.
const Form cues[]{
    {"say LINE", "0!$1"},
    {"movie FILM", "1!$1"},
    {"go SCENE", "2!$1"},
    {"go SCENE fade= SECONDS", "2!$1;$2"},
    {"music off", "3!off"},
    {"music MUSIC", "3!$1"},
    {"music MUSIC movies= keep", "3!$1;1"},
    {"lamp clue/sense/conversation on/off", "4!$1;$2"},
    {"monologue MONOLOGUE", "5!$1"},
    {"add/subtract/set/roll VARIABLE NUMBER", "6!$2;$1;$3"},
    {"popup POPUP", "7!$1"},
    {"popup POPUP fade= SECONDS", "7!$1;$2"},
    {"win/lose", "8!$1"},
    {"win/lose ending= NUMBER", "8!$1;$2"},
    {"penalty", "9!0"},
    {"penalty NUMBER", "9!$1"},
    {"tutorial", "10!"},
    {"mission done", "11!1;"},
    {"mission MISSION", "11!0;$1"},
    {"banner MENT", "12!0;$1"},
    {"hint /sense/conversation/clue MENT", "12!$1;$2"},
    {"give/take TOOL", "13!$2;$1"},
    {"sound SOUND", "14!$1"},
    {"sound SOUND times= NUMBER", "14!$1;$2"},
    {"flash /success/failure/empty", "101!$1"},
    {"bubble NUMBER NUMBER MENT", "112!$1;$2;$3"},
};

using Words = std::vector<std::string>;

bool standsForAName(const std::string& word) { return std::isupper(word[0]); }

// A word without slashes is its own single choice, so this also compares fixed words. A leading
// slash makes an empty choice at place 0: in "/off/on", off is 1 and on is 2.
std::optional<size_t> placeAmong(const std::string& choices, const std::string& word)
{
    const Words all = split(choices, "/");
    const auto found = std::ranges::find(all, word);
    return found == all.end() ? std::nullopt : std::optional(found - all.begin());
}

// The lengths must agree too, which keeps "penalty" apart from "penalty NUMBER".
bool fits(const Words& form, const Words& words)
{
    const auto fitsWord = [](auto& wanted, auto& word) { return standsForAName(wanted) || placeAmong(wanted, word); };
    return std::ranges::equal(form, words, fitsWord);
}

// What the writer is told about words that fit no form: how the forms go that begin like them.
Mistake misfit(std::span<const Form> forms, const std::string& text, const Words& words, const std::string& what)
{
    std::string ways;
    // The inner replacement has to come first: "eye= /off/on" becomes "eye= off/on" and then
    // "eye=off/on". The other way round, the slash would no longer follow a blank and would stay.
    for (const Form& form : forms)
        if (const Words wanted = split(form.written, " "); placeAmong(wanted[0], words[0]))
            ways += (ways.empty() ? "; write " : ", or ") + replaceAll(replaceAll(form.written, " /", " "), "= ", "=");
    return Mistake('"' + text + "\" is no " + what + ways);
}

// The rules of one chapter, turned into the lines of its file.
class Compiler {
public:
    explicit Compiler(ChapterNames names) : names_(std::move(names)) { }

    void addRule(const Entry& rule)
    {
        if (!rule.text.starts_with("when ")) return complain(rule.where, "a rule begins with \"when\", and its cues are indented");
        // The rule's own words lead in a 0# line; its conditions follow as 2# lines and its cues
        // as 1# lines.
        lines_.push_back("0#" + rule.text);
        if (rule.text != "when always") addAll({rule.text.substr(5), rule.where}, true);
        for (const Line& line : rule.more) addAll(line, false);
    }

    // A variable needs no declaring, so a misspelt one shows only in that nobody sets it, or nobody asks for it.
    void checkVariables() const
    {
        for (const auto& [name, where] : asked_)
            if (!set_.contains(name)) complain(where, "no rule sets the variable " + name);
        for (const auto& [name, where] : set_)
            if (!asked_.contains(name)) complain(where, "no rule asks for the variable " + name);
    }

    // The number of lines comes first, then each line behind its length. Numbers take two bytes,
    // the low one first: 300 is written as 2C 01 in hexadecimal.
    std::string bytes() const
    {
        std::string bytes;
        const auto count = [&](size_t value) {
            if (value > 0xFFFF) throw Mistake("a rule file cannot hold more than 65535 lines, or bytes in a line");
            bytes += {char(value), char(value >> 8)};
        };
        count(lines_.size());
        for (const auto& line : lines_) {
            count(line.size());
            bytes += line;
        }
        return bytes;
    }

private:
    void addAll(const Line& line, bool areConditions)
    {
        // Each part is attempted by itself, so one mistake does not hide the next. A part that
        // fails adds no line, because compile throws before push_back is reached.
        for (const auto& text : split(line.text, ","))
            attempt(line.where, [&] {
                lines_.push_back((areConditions ? "2#0!" : "1#0!") + compile({trim(text), line.where}, areConditions));
            });
    }

    std::string compile(const Line& line, bool isCondition)
    {
        // These marks part the fields of a packed line, so a word that held one would shift what
        // follows it.
        if (line.text.find_first_of("#!;") != line.text.npos) throw Mistake("a rule cannot hold #, ! or ;");
        const Phrase phrase(line.text);
        Words words = phrase.words;
        if (words.empty()) throw Mistake("there is a comma too many");
        // Settings go behind the words, wherever they were written, and the key keeps its "=" as
        // in the forms: "go hall fade=2" gives go, hall, fade= and 2.
        for (const auto& [key, value] : phrase.settings) words.insert(words.end(), {key + '=', value});
        // An empty value would otherwise fit the empty choice of a form such as "/off/on".
        if (std::ranges::count(words, "")) throw Mistake("\"" + line.text + "\" lacks a value");

        const auto forms = isCondition ? std::span<const Form>(conditions) : cues;
        const auto form = std::ranges::find_if(forms, [&](const Form& form) { return fits(split(form.written, " "), words); });
        if (form == forms.end()) throw misfit(forms, line.text, words, isCondition ? "condition" : "cue");

        std::string packed = form->packed;
        const Words wanted = split(form->written, " ");
        // Only names, numbers and choices count as fields; fixed words are passed over. In "add
        // coins 5" the fields are 0, coins and 5, so "6!$2;$1;$3" becomes "6!coins;0;5".
        for (size_t i = 0, field = 0; i < words.size(); ++i) {
            if (wanted[i] == "VARIABLE")
                (isCondition ? asked_ : set_).emplace(words[i], line.where);
            else if (standsForAName(wanted[i]))
                check(wanted[i], words[i]);
            else if (wanted[i].find('/') != wanted[i].npos)
                words[i] = std::to_string(*placeAmong(wanted[i], words[i]));
            else
                continue;
            packed = replaceAll(packed, '$' + std::to_string(++field), words[i]);
        }
        // These two read a row of the chapter without naming it.
        if (isCondition && packed.starts_with("7!")) names_.require("STAT", {"APSC"[packed[2] - '0']});
        if (!isCondition && packed == "9!0") names_.require("STAT", "H");
        return packed;
    }

    void check(const std::string& kind, const std::string& word) const
    {
        if (kind != "NUMBER" && kind != "SECONDS") return names_.require(kind, word);
        const double number = toNumber(word);
        // The bound is tested before the cast, since turning a larger number into an int is
        // undefined. Written as a negation, it also refuses "nan", which toNumber accepts.
        if (!(std::abs(number) < 1e9) || (kind == "NUMBER" ? number != int(number) : number < 0))
            throw Mistake(word + (kind == "NUMBER" ? " is not a whole number" : " is not a time"));
    }

    ChapterNames names_;
    Words lines_;
    std::map<std::string, std::string> asked_, set_; // the variables, and where each is first named
};

} // namespace

void packRules(const TableFiles& tables, const Sounds& sounds, Products& products)
{
    std::map<std::string, std::vector<Entry>> byChapter;
    for (const Entry& rule : readEntriesBelow("content/rules")) {
        const Words keys = Phrase(rule.section).words;
        if (keys.empty()) complain(rule.where, "name the chapter above its rules, like [A01A000]");
        // A heading may name several chapters, and each gets its own copy of the rule. Files come
        // sorted by path, which fixes the order of rules within a chapter.
        for (const auto& key : keys) byChapter[key].push_back(rule);
    }
    for (const auto& [key, rules] : byChapter)
        attempt(rules[0].where, [&] {
            Compiler compiler({key, rules[0].where, tables, sounds, products});
            for (const Entry& rule : rules) compiler.addRule(rule);
            compiler.checkVariables();
            products.push_back({"data/" + key + ".ied", rules[0].where, Recipe::of(compiler.bytes())});
        });
}

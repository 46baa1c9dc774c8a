/*
 * Turns lines of text into calls on a game. The constructor of `Topic` enters commands and
 * questions by name into one table for each kind; `playLines` looks the first words of a line up
 * there and runs what it finds on the rest of the line. `readCondition` does the same lookup among
 * the questions. A `Failure` thrown on the way gains its source, line number and text as it passes
 * through `playLines`.
 */
#include "tests/drive/scenario.h"
#include "engine/system/files.h"
#include "tests/support/places.h"

namespace {

// The table is made at the first call, so a `Topic` that is constructed before `main` finds it
// ready, whatever order the files are initialised in.
template <class Entry> std::map<std::string, Entry>& known()
{
    static std::map<std::string, Entry> byName;
    return byName;
}

template <class Entry> const Entry& lookUp(Words& words, const char* kind)
{
    const auto& entries = known<Entry>();
    const std::string first = words.word();
    // Names of two words go first: `read aloud` must not be taken for `read` with a word left
    // over.
    for (const auto& [name, entry] : entries)
        if (name.starts_with(first + ' ') && words.take(name.substr(first.size() + 1))) return entry;
    if (!entries.contains(first)) throw Failure("there is no ", kind, " \"", first, '"');
    return entries.at(first);
}

void run(Scenario& scenario, Words& words)
{
    const auto& command = lookUp<Topic::Command>(words, "command");
    if (command.needs != command.Nothing) scenario.game.start();
    if (command.needs == command.Playing && scenario.game.exitCode()) throw Failure("the game has ended");
    scenario.game.remark.clear();
    command.run(scenario, words);
    // Only the command knows how many words it needs, so leftovers show up after it has run and
    // had its effect.
    if (!words.empty()) throw Failure("not understood: ", words.rest());
}

std::set<std::string> packedNames()
{
    std::set<std::string> names;
    for (const char* folder : {"app", "storage"})
        for (const auto& file : engine::listFiles(packedContent() / folder)) names.insert(file.stem().string());
    return names;
}

} // namespace

Topic::Topic(std::initializer_list<Command> commands, std::initializer_list<Question> questions)
{
    const auto learn = []<class Entry>(const Entry& entry) {
        if (!known<Entry>().emplace(entry.name, entry).second) throw Failure("two topics have the word \"", entry.name, '"');
    };
    std::ranges::for_each(commands, learn);
    std::ranges::for_each(questions, learn);
}

Condition readCondition(Game& game, Words& words) { return lookUp<Topic::Question>(words, "condition").read(game, words); }

void Scenario::play(const engine::Path& name)
{
    const engine::Path file = folder_ / name;
    const auto content = engine::readFile(file);
    if (!content) throw Failure(file.string(), " cannot be read");
    // While a file plays, names are looked up beside it: within `a/b`, playing `c` opens `a/c`.
    const engine::Path outer = std::exchange(folder_, file.parent_path());
    playLines(*content, file.string());
    folder_ = outer;
}

void Scenario::playLines(std::string_view lines, std::string_view source)
{
    for (int number = 1; const auto& line : engine::split(lines, "\n")) {
        try {
            if (Words words(line); !words.empty()) run(*this, words);
        } catch (const Failure& failure) {
            // Each nested file adds its own prefix, so the message leads from the outermost line
            // to the innermost.
            throw Failure(source, ':', number, ": ", engine::trim(line), "\n", failure.what());
        }
        ++number;
    }
}

void Scenario::checkContent() const
{
    constexpr std::string_view Sound = "GameSound: ";
    const auto packed = packedNames();
    // A set, so that a complaint which the log repeats is reported once.
    std::set<std::string> lacks;
    for (const std::string& line : game.log.lines()) {
        const auto has = [&](std::string_view part) { return line.find(part) != line.npos; };
        if (has("Pictures: no loaded group") || has("Texts: the content lacks")) lacks.insert(line);
        if (!has(Sound)) continue;
        const std::string name = line.substr(line.find(Sound) + Sound.size());
        if (!name.empty() && !packed.contains(name)) lacks.insert("there is no sound " + name);
    }
    if (!lacks.empty()) throw Failure("something was missing:\n", engine::joined(std::vector(lacks.begin(), lacks.end()), "\n"));
}

Point Scenario::find(const std::function<std::optional<Point>()>& reach)
{
    if (!game.until([&] { return reach().has_value(); }, TapLimit)) throw Failure("nothing like that can be touched");
    return *reach();
}

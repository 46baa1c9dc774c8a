/*
 * Reads the writers' text files and holds the helpers for text, files, mistakes and threads.
 * readEntriesBelow gathers the files of a folder in order, and readEntries cuts each into entries
 * with their section and indented lines; Phrase then parts a line into words and settings. Bad
 * input is thrown as a Mistake, which attempt catches and hands to complain, so that work goes on
 * and the count tells at the end.
 */
#include "source.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <fstream>
#include <sstream>
#include <thread>

// Atomic, because work done by inParallel may complain from several threads at once.
static std::atomic<int> mistakes;

// name="a b" x gives the setting name with the value a b, and the word x. The blank added to the
// text ends the last word.
Phrase::Phrase(const std::string& text)
{
    std::string word;
    size_t equals = 0;
    bool quoted = false;
    for (const char c : text + ' ') {
        if (c == '"') {
            quoted = !quoted;
        } else if (quoted || (c != ' ' && c != '\t')) {
            // Only the first "=" outside quotes parts key from value, so a=b=c has the value b=c.
            // 0 means none was found, so a word that begins with "=" stays a word.
            if (c == '=' && !quoted && !equals) equals = word.size();
            word += c;
        } else if (!word.empty()) {
            if (equals)
                settings[word.substr(0, equals)] = word.substr(equals + 1);
            else
                words.push_back(word);
            word.clear();
            equals = 0;
        }
    }
    if (quoted) throw Mistake("a double quote is not closed");
}

double Phrase::take(const std::string& key, double otherwise) { return settings.contains(key) ? toNumber(take(key)) : otherwise; }

// Takes the setting out, so that finish can refuse whatever nobody asked for.
std::string Phrase::take(const std::string& key)
{
    const auto setting = settings.extract(key);
    if (!setting) throw Mistake(key + "= is missing");
    return setting.mapped();
}

void Phrase::finish() const
{
    if (!settings.empty()) throw Mistake(settings.begin()->first + "= means nothing here");
}

// Catches exceptions of the libraries too, such as those for bad JSON. What the work had done
// before it failed stays done.
void attempt(const std::string& where, const std::function<void()>& work)
{
    try {
        work();
    } catch (const std::exception& mistake) {
        complain(where, mistake.what());
    }
}

void complain(const std::string& where, const std::string& what)
{
    ++mistakes;
    std::fprintf(stderr, "%s: error: %s\n", where.c_str(), what.c_str());
}

int mistakeCount() { return mistakes; }

std::vector<Entry> readEntries(const fs::path& file)
{
    std::vector<Entry> entries;
    std::string section;
    int number = 0;
    for (const auto& raw : split(readFile(file), "\n")) {
        // Counted before blank lines and remarks are skipped, so the number matches the file.
        const Line line{trim(raw), file.string() + ':' + std::to_string(++number)};
        if (line.text.empty() || line.text[0] == '#') continue;
        // The raw line decides, so an indented [name] is no heading. A heading holds until the
        // next one in the same file.
        if (raw[0] == '[' && line.text.back() == ']')
            section = line.text.substr(1, line.text.size() - 2);
        else if ((raw[0] == ' ' || raw[0] == '\t') && !entries.empty())
            entries.back().more.push_back(line);
        else
            entries.push_back({line, {}, section});
    }
    return entries;
}

std::vector<Entry> readEntriesBelow(const fs::path& folder)
{
    std::vector<Entry> entries;
    for (const auto& file : filesBelow(folder)) std::ranges::move(readEntries(file), std::back_inserter(entries));
    return entries;
}

// Sorted, because the order in which a directory lists its files is not fixed, while scenes and
// rules depend on it. A missing folder simply has no files.
std::vector<fs::path> filesBelow(const fs::path& folder)
{
    std::vector<fs::path> files;
    if (!fs::is_directory(folder)) return files;
    for (const auto& file : fs::recursive_directory_iterator(folder))
        if (file.is_regular_file() && !file.path().filename().string().starts_with('.')) files.push_back(file);
    std::ranges::sort(files);
    return files;
}

std::string readFile(const fs::path& path)
{
    std::ifstream file(path, std::ios::binary);
    if (!file) throw Mistake("cannot read " + path.string());
    return (std::ostringstream() << file.rdbuf()).str();
}

void writeFile(const fs::path& path, std::string_view bytes)
{
    // Flushed within the test, since a failure on closing would go unnoticed.
    if (!(std::ofstream(path, std::ios::binary) << bytes).flush()) throw Mistake("cannot write " + path.string());
}

std::string trim(std::string_view text)
{
    const size_t first = text.find_first_not_of(" \t\r");
    return first == text.npos ? "" : std::string(text.substr(first, text.find_last_not_of(" \t\r") + 1 - first));
}

// Gives one piece more than there are separators, so an empty text gives one empty piece. The
// separator must not be empty, or the loop would not end.
std::vector<std::string> split(std::string_view text, std::string_view separator)
{
    std::vector<std::string> pieces;
    for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + separator.size()))
        pieces.emplace_back(text.substr(0, end));
    pieces.emplace_back(text);
    return pieces;
}

std::string replaceAll(std::string text, std::string_view what, std::string_view with)
{
    // Goes on behind the inserted text, so a replacement that contains what is sought is not
    // replaced again.
    for (size_t at = 0; (at = text.find(what, at)) != text.npos; at += with.size()) text.replace(at, what.size(), with);
    return text;
}

double toNumber(const std::string& text)
{
    char* end;
    const double number = std::strtod(text.c_str(), &end);
    // The number must take up the whole text: "12px" is refused. strtod also reads "inf" and
    // "nan", so callers must check ranges themselves.
    if (text.empty() || *end) throw Mistake("\"" + text + "\" is not a number");
    return number;
}

// Each index is handed out once, in no fixed order of completion. The threads are joined when the
// list of workers is destroyed, so all work is done on return. The work must not let an exception
// out, as that would end the program.
void inParallel(size_t count, const std::function<void(size_t)>& work)
{
    std::atomic<size_t> next;
    std::vector<std::jthread> workers;
    // hardware_concurrency may answer 0 when it does not know, and one worker is needed at least.
    for (unsigned core = 0; core < std::max(1u, std::thread::hardware_concurrency()); ++core)
        workers.emplace_back([&] {
            for (size_t i; (i = next++) < count;) work(i);
        });
}

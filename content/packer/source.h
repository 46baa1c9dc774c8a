#pragma once
#include <array>
#include <filesystem>
#include <functional>
#include <map>
#include <span>
#include <stdexcept>
#include <string>
#include <vector>

namespace fs = std::filesystem;

inline const std::array<std::string, 3> languages{"ko", "en", "ja"};

// One line of a source file, without the blanks at its ends. `where` is "file:line".
struct Line {
    std::string text;
    std::string where;
};

// A line and the indented lines below it: the shape of every source file.
struct Entry : Line {
    std::vector<Line> more;
    std::string section; // the last "[name]" above it
};

// A line taken apart at its blanks: plain words, and `key=value` settings. Double quotes hold blanks together.
struct Phrase {
    explicit Phrase(const std::string& text);
    // The setting of that name, taken out, so that `finish` can tell the misspelt ones.
    double take(const std::string& key, double otherwise);
    std::string take(const std::string& key);
    void finish() const;

    std::vector<std::string> words;
    std::map<std::string, std::string> settings;
};

using Mistake = std::runtime_error;

// Does the work; a mistake in it is printed with its place and counted, so that one run shows them all.
void attempt(const std::string& where, const std::function<void()>& work);
void complain(const std::string& where, const std::string& what);
int mistakeCount();

std::vector<Entry> readEntries(const fs::path& file);
std::vector<Entry> readEntriesBelow(const fs::path& folder);
std::vector<fs::path> filesBelow(const fs::path& folder); // in name order
std::string readFile(const fs::path&);
void writeFile(const fs::path&, std::string_view bytes);

std::string trim(std::string_view);
std::vector<std::string> split(std::string_view text, std::string_view separator);
std::string replaceAll(std::string text, std::string_view what, std::string_view with);
double toNumber(const std::string&);

// work(0) to work(count - 1), on all cores.
void inParallel(size_t count, const std::function<void(size_t)>& work);

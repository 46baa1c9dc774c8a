/*
 * Finds the game's folders and reads, lists, replaces and removes files. A `Files` object locks
 * the storage folder for as long as it lives, and clears away unfinished files only if no other
 * holder has the lock. Writing goes through `NewFile`, and the background versions run the same
 * blocking functions through `inBackground`. Failures come back as false or as no value.
 */
#include "engine/system/files.h"
#include "engine/core/log.h"
#include "engine/core/loop.h"
#include "engine/system/newfile.h"
#include <SDL_filesystem.h>
#include <algorithm>
#include <climits>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

namespace fs = std::filesystem;

static Path takeFolder(char* fromSdl)
{
    // SDL hands over the string, so it is copied into the path before it is freed.
    const Path folder = fromSdl ? fromSdl : ".";
    SDL_free(fromSdl);
    return folder;
}

static Path defaultStorage()
{
    const char* chosen = std::getenv("MORVANE_STORAGE");
    return chosen && *chosen ? chosen : takeFolder(SDL_GetPrefPath(nullptr, "morvane"));
}

static Path defaultUser()
{
    for (const char* variable : {"MORVANE_USER", "HOME"})
        if (const char* folder = std::getenv(variable); folder && *folder) return folder;
    return {};
}

static std::vector<Path> filesBelow(const Path& folder)
{
    std::vector<Path> files;
    std::error_code error, ignored;
    // The overloads with an error code do not throw. A missing folder gives an empty list, and an
    // error on the way ends the walk with what was found so far.
    for (fs::recursive_directory_iterator entry(folder, fs::directory_options::skip_permission_denied, error), end; !error && entry != end;
         entry.increment(error))
        if (entry->is_regular_file(ignored)) files.push_back(entry->path());
    return files;
}

Files::Files() : Files(takeFolder(SDL_GetBasePath()) / "content/app", defaultStorage(), defaultUser()) { }

Files::Files(Path application, Path storage, Path user)
    : application(std::move(application)), storage(std::move(storage)), user(user.empty() ? this->storage / "user" : user)
{
    std::error_code ignored;
    fs::create_directories(this->storage, ignored);
    lock_ = open(this->storage.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // Only a lock held elsewhere counts as taken; any other failure to lock does not. The
    // descriptor is close-on-exec, so a child program cannot keep the lock alive.
    taken_ = lock_ >= 0 && flock(lock_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    // The unfinished files may be ones that the other holder is still writing.
    if (taken_) return;
    for (const Path& file : filesBelow(this->storage))
        if (NewFile::isUnfinished(file)) removeFile(file);
}

Files::~Files()
{
    if (lock_ >= 0) close(lock_);
}

bool Files::storageIsWritable() const { return access(storage.c_str(), W_OK) == 0; }

std::optional<Path> resolveName(const Path& folder, std::string_view name)
{
    // `sizeof("/")` is 2, for the slash and the terminating null, which PATH_MAX includes. With
    // the limit at 4096, a folder of 4000 characters leaves 94 for the name.
    if (folder.native().size() + name.size() + sizeof("/") > PATH_MAX) return {};
    if (std::ranges::any_of(name, [](unsigned char c) { return c < ' ' || c == '\\' || c == ':'; })) return {};
    // ".." would climb out of the folder, and an absolute name would make the `/` operator below
    // drop the folder altogether.
    for (const auto& step : split(name, "/"))
        if (step.empty() || step == "." || step == ".." || step.size() > NAME_MAX) return {};
    return folder / name;
}

bool fileExists(const Path& path)
{
    std::error_code ignored;
    return fs::is_regular_file(path, ignored);
}

// A file that was not there counts as removed.
bool removeFile(const Path& path) { return unlink(path.c_str()) == 0 || errno == ENOENT; }

std::vector<Path> listFiles(const Path& path)
{
    if (fileExists(path)) return {path};
    auto files = filesBelow(path);
    // Judges just the file's own name, so files inside a hidden folder stay. The walk has no fixed
    // order, hence the sorting.
    std::erase_if(files, [](const Path& file) { return file.filename().native().starts_with('.'); });
    std::ranges::sort(files);
    return files;
}

std::optional<Bytes> readFile(const Path& path)
{
    constexpr uintmax_t Largest = 1 << 30;
    std::error_code error;
    const auto size = fs::file_size(path, error); // fails for all but a regular file: a pipe would block for ever
    if (error || size > Largest) return {};
    const std::unique_ptr<FILE, int (*)(FILE*)> file(std::fopen(path.c_str(), "rbe"), std::fclose);
    if (!file) return {};
    Bytes content(size, 0);
    // The file may change after its size was taken: a shorter one fails the count, and a longer
    // one still has a byte where the end should be. An empty file passes and gives empty content.
    if (std::fread(content.data(), 1, size, file.get()) != size || std::fgetc(file.get()) != EOF) return {};
    return content;
}

void readFileInBackground(Path path, Callback<std::optional<Bytes>> done)
{
    inBackground([path = std::move(path)] { return readFile(path); }, std::move(done));
}

static bool replaceFile(const Path& path, std::string_view content, Readers readers, bool waitForDisk)
{
    NewFile file(path, readers);
    return file.write(content) && file.finish(waitForDisk);
}

bool writeFile(const Path& path, std::string_view content, Readers readers) { return replaceFile(path, content, readers, false); }

bool writeFileDurably(const Path& path, std::string_view content) { return replaceFile(path, content, Readers::Anyone, true); }

void writeFileInBackground(Path path, Bytes content, Callback<bool> done)
{
    // The task owns the path and the content, because the caller's may be gone by the time it
    // runs.
    inBackground([path = std::move(path), content = std::move(content)] { return writeFileDurably(path, content); }, std::move(done));
}

} // namespace engine

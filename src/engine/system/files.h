#pragma once
#include "engine/core/callback.h"
#include "engine/core/services.h"
#include "engine/core/strings.h"
#include <filesystem>
#include <optional>

namespace engine {

using Path = std::filesystem::path;

// The game's folders. A test names its own: `Services::start<Files>(application, storage)`.
class Files : public Service<Files> {
public:
    // "content/app" beside the program, and the user's data folder or the one that MORVANE_STORAGE names,
    // and their home or what MORVANE_USER names.
    Files();
    Files(Path application, Path storage, Path user = {}); // without the last, "user" in the storage
    ~Files() override;

    const Path application; // installed with the program; only read
    const Path storage;     // downloads and records
    const Path user;        // holds the player's photos, in "Pictures" and "DCIM"
    // Another copy of the game runs on this storage. This one must then write nothing.
    bool storageIsTaken() const { return taken_; }
    bool storageIsWritable() const;

private:
    int lock_ = -1; // the system lets go of it when the game is killed
    bool taken_ = false;
};

// The one way from a name that a server or a table gave to a place in a folder. None for a name that could lead anywhere else:
// empty, absolute, with a step that is empty, "." or "..", with a backslash, a drive's colon or a control character. Nor for one that is
// too long to be stored.
std::optional<Path> resolveName(const Path& folder, std::string_view name);

// The operations below never throw, and those without a callback may be used on any thread.

bool fileExists(const Path&); // a folder is no file
bool removeFile(const Path&); // true if it is gone, also if it never was there
// Every file in a folder and below it, in name order and without the hidden ones. A file lists itself; what does not exist, nothing.
std::vector<Path> listFiles(const Path&);

// None for a file that is missing or cannot be read; whether that is worth a line in the log is for the caller to say.
std::optional<Bytes> readFile(const Path&);
void readFileInBackground(Path, Callback<std::optional<Bytes>> done);

// All or nothing: whenever the game is killed or the disk is full, the file is either the old one or the new one. Makes the folders
// on the way, and logs a failure.
enum class Readers { Anyone, OwnerOnly };
bool writeFile(const Path&, std::string_view content, Readers = Readers::Anyone);
// These also wait for the disk, so that what is then noted about the file is still true after a power cut.
bool writeFileDurably(const Path&, std::string_view content);
void writeFileInBackground(Path, Bytes content, Callback<bool> done);

} // namespace engine

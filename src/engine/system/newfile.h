#pragma once
#include "engine/system/files.h"

namespace engine {

// A file that grows out of sight and gets its name only when it is whole: whenever the game is killed or the disk is full, there is
// either the old file or the new one. Makes the folders on the way, and logs what goes wrong, after which it takes nothing more.
class NewFile {
public:
    // Whether that is a file of ours under way, or what a killed game has left of one.
    static bool isUnfinished(const Path&);

    explicit NewFile(Path, Readers = Readers::Anyone);
    ~NewFile(); // one that is not finished leaves nothing behind
    NewFile(const NewFile&) = delete;
    NewFile& operator=(const NewFile&) = delete;

    bool write(std::string_view);
    bool finish(bool waitForDisk);
    // Under that name, on the disk, and never over another file: false if there is one, and then another name may be tried.
    bool finishAs(const Path&);
    bool failed() const { return file_ < 0; }

private:
    bool finish(const Path&, bool waitForDisk, int (*rename)(const char* from, const char* to));
    void fail(const std::string& reason);

    const Path path_;
    std::string temporary_;
    int file_ = -1;
};

} // namespace engine

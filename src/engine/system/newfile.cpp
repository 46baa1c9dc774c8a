#include "engine/system/newfile.h"
#include "engine/core/log.h"
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

// The hidden names that files begin with; the letters differ. Some stand among the player's own files, so nobody else may use such names.
static constexpr std::string_view Unfinished = ".morvane-unfinished-", Letters = "XXXXXX";

static std::string lastError() { return std::generic_category().message(errno); }

// `rename` for a name that no file has yet.
static int renameToFree(const char* from, const char* to)
{
    const int result = renameat2(AT_FDCWD, from, AT_FDCWD, to, RENAME_NOREPLACE);
    if (result == 0 || errno != EINVAL) return result;
    const int claim = open(to, O_CREAT | O_EXCL | O_CLOEXEC, 0644); // not every network drive can do it in one step
    if (claim < 0) return claim;
    close(claim);
    return rename(from, to);
}

NewFile::NewFile(Path path, Readers readers) : path_(std::move(path)), temporary_(path_.parent_path() / concat(Unfinished, Letters))
{
    std::error_code noFolder;
    std::filesystem::create_directories(path_.parent_path(), noFolder);
    if (!noFolder) file_ = mkostemp(temporary_.data(), O_CLOEXEC); // at first only its owner can read it
    if (file_ < 0)
        fail(noFolder ? noFolder.message() : lastError());
    else if (readers == Readers::Anyone)
        fchmod(file_, 0644);
}

NewFile::~NewFile()
{
    if (file_ < 0) return;
    close(file_);
    removeFile(temporary_);
}

bool NewFile::isUnfinished(const Path& file)
{
    const std::string name = file.filename();
    return name.starts_with(Unfinished) && name.size() == Unfinished.size() + Letters.size();
}

bool NewFile::write(std::string_view content)
{
    while (file_ >= 0 && !content.empty()) {
        const ssize_t written = ::write(file_, content.data(), content.size());
        if (written < 0 && errno != EINTR) fail(lastError());
        if (written > 0) content.remove_prefix(written);
    }
    return file_ >= 0;
}

bool NewFile::finish(bool waitForDisk) { return finish(path_, waitForDisk, ::rename); }

bool NewFile::finishAs(const Path& path) { return finish(path, true, renameToFree); }

bool NewFile::finish(const Path& path, bool waitForDisk, int (*rename)(const char* from, const char* to))
{
    if (file_ < 0) return false;
    if ((waitForDisk && fsync(file_) != 0) || rename(temporary_.c_str(), path.c_str()) != 0) {
        if (errno != EEXIST) fail(lastError());
        return false;
    }
    close(std::exchange(file_, -1));
    return true;
}

void NewFile::fail(const std::string& reason)
{
    logError("Files", "cannot write ", path_.native(), ": ", reason);
    if (file_ < 0) return;
    close(std::exchange(file_, -1));
    removeFile(temporary_);
}

} // namespace engine

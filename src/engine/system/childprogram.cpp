/*
 * Runs another program and talks with it over a socket pair, whose far end is the child's standard
 * input and output. The constructor starts it and sets one deadline, against which `ready`
 * measures each wait to send or read. What has been read but not yet asked for stays in `unread_`,
 * which `receive` and `receiveBytes` share, so raw bytes may follow a line. The destructor kills
 * the child's process group and collects the child.
 */
#include "engine/system/childprogram.h"
#include "engine/core/log.h"
#include <csignal>
#include <poll.h>
#include <spawn.h>
#include <sys/mman.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

namespace engine {

using Clock = std::chrono::steady_clock;

constexpr int SharedFile = 3;
constexpr size_t LongestMessage = 1 << 16;

// -1 if the system has no room for it.
static int fileInMemory(std::string_view content)
{
    const int file = memfd_create("shared", MFD_CLOEXEC);
    if (file < 0 || pwrite(file, content.data(), content.size(), 0) == ssize_t(content.size())) return file;
    close(file);
    return -1;
}

// The process, which leads a group of its own; or -1, with the reason in `errno`.
static int spawn(const ChildProgram::Start& start, int socket, int shared)
{
    std::vector<char*> arguments{const_cast<char*>(start.program.c_str())};
    for (const std::string& argument : start.arguments) arguments.push_back(const_cast<char*>(argument.c_str()));
    arguments.push_back(nullptr);

    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    // The copies stay open in the child although the originals are close-on-exec. The socket is
    // copied before number 3 is overwritten, as it may have that number itself.
    posix_spawn_file_actions_adddup2(&files, socket, STDIN_FILENO);
    posix_spawn_file_actions_adddup2(&files, socket, STDOUT_FILENO);
    posix_spawn_file_actions_adddup2(&files, shared, SharedFile);
    posix_spawn_file_actions_addclosefrom_np(&files, SharedFile + 1); // libraries open theirs without a thought of children
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETPGROUP);

    pid_t process;
    const int error = posix_spawn(&process, arguments[0], &files, &attributes, arguments.data(), environ);
    posix_spawnattr_destroy(&attributes);
    posix_spawn_file_actions_destroy(&files);
    // `posix_spawn` returns its error instead of setting `errno`, and the clean-up calls above
    // could have changed it.
    errno = error;
    return error ? -1 : process;
}

ChildProgram::ChildProgram(const Start& start) : deadline_(Clock::now() + start.timeLimit)
{
    int ends[2] = {-1, -1};
    const int shared = socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends) == 0 ? fileInMemory(start.sharedFile) : -1;
    if (shared >= 0) process_ = spawn(start, ends[1], shared);
    if (const int error = errno; process_ < 0)
        logWarning("ChildProgram", "cannot start ", start.program.native(), ": ", std::generic_category().message(error));
    // If the game kept the child's end open, it would not see the stream end when the child dies.
    for (const int file : {ends[1], shared})
        if (file >= 0) close(file);
    socket_ = ends[0];
    // If the stop was already requested, this runs at once, so `socket_` has to be set before. The
    // shutdown wakes a `poll` that is waiting.
    onGiveUp_.emplace(start.giveUp, [this] { shutdown(socket_, SHUT_RDWR); });
}

ChildProgram::~ChildProgram()
{
    // Waits for a callback that is running on another thread, so that it cannot shut down a
    // descriptor number already closed and given out again.
    onGiveUp_.reset();
    if (process_ > 0) {
        kill(-process_, SIGKILL);
        kill(process_, SIGKILL); // it may have left its group
        while (waitpid(process_, nullptr, 0) < 0 && errno == EINTR) {
        }
    }
    if (socket_ >= 0) close(socket_);
}

// Waits until the socket can be used so, or is closed. False once the time is up, however much there is to read.
bool ChildProgram::ready(short event) const
{
    for (pollfd watched{socket_, event}; process_ > 0;) {
        // Rounded up, so that 0.4 ms left means a wait of 1 ms and not the end. A `poll` cut short
        // by a signal goes round again with the time that remains.
        const auto left = std::chrono::ceil<std::chrono::milliseconds>(deadline_ - Clock::now()).count();
        if (left <= 0) break;
        if (poll(&watched, 1, int(left)) > 0) return true;
    }
    return false;
}

bool ChildProgram::send(std::string_view message)
{
    for (std::string rest = concat(message, '\n'); !rest.empty();) {
        // Without NOSIGNAL, writing to a child that has died would end the game.
        const ssize_t sent = ready(POLLOUT) ? ::send(socket_, rest.data(), rest.size(), MSG_NOSIGNAL | MSG_DONTWAIT) : -1;
        if (sent < 0) return false;
        rest.erase(0, sent);
    }
    return true;
}

bool ChildProgram::readMore()
{
    char piece[4096];
    const ssize_t size = ready(POLLIN) ? recv(socket_, piece, sizeof piece, MSG_DONTWAIT) : -1;
    if (size > 0) unread_.append(piece, size);
    return size > 0;
}

std::optional<Bytes> ChildProgram::receiveBytes(size_t count)
{
    while (unread_.size() < count)
        if (!readMore()) return {};
    Bytes bytes = unread_.substr(0, count);
    unread_.erase(0, count);
    return bytes;
}

std::optional<std::string> ChildProgram::receive()
{
    // The limit is checked before each read, so an unfinished line is given up once it exceeds
    // 65536 bytes.
    while (unread_.find('\n') == Bytes::npos)
        if (unread_.size() > LongestMessage || !readMore()) return {};
    // From "ab\ncd" this takes three bytes, returns "ab" and leaves "cd" for the next call. It
    // cannot fail, since the bytes are already there.
    auto line = receiveBytes(unread_.find('\n') + 1);
    line->pop_back();
    return line;
}

} // namespace engine

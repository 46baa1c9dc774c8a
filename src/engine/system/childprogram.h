#pragma once
#include "engine/system/files.h"
#include <chrono>
#include <functional>
#include <stop_token>

namespace engine {

// Another program that works for the game for a short while. It reads messages, one a line, from its standard input and answers on its
// standard output. Besides these and the log's stream it gets one open file, number 3, and no other of the game's.
// Every call blocks, so use it on a background thread. One that cannot start, has died or is too late simply gives no answer.
class ChildProgram {
public:
    struct Start {
        Path program; // never looked for on the search path, and no shell reads the arguments
        std::vector<std::string> arguments;
        std::string_view sharedFile;         // what it finds in its file number 3, which lies in memory
        std::chrono::milliseconds timeLimit; // of real time, for the whole conversation
        std::stop_token giveUp;              // lets another thread end the waiting early
    };
    explicit ChildProgram(const Start&);
    ~ChildProgram(); // ends it, and whatever it has started
    ChildProgram(const ChildProgram&) = delete;
    ChildProgram& operator=(const ChildProgram&) = delete;

    bool send(std::string_view message);
    std::optional<std::string> receive(); // the next line, without its end
    std::optional<Bytes> receiveBytes(size_t count);

private:
    bool ready(short event) const;
    bool readMore();

    std::chrono::steady_clock::time_point deadline_;
    int process_ = -1, socket_ = -1;
    Bytes unread_;
    std::optional<std::stop_callback<std::function<void()>>> onGiveUp_;
};

} // namespace engine

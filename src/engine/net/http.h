#pragma once
#include "engine/core/loop.h"
#include "engine/core/scheduler.h"
#include "engine/core/strings.h"
#include <atomic>
#include <list>

namespace engine {

// One without headers and body is a download, and follows redirections. A call, which may carry a token, goes to the address that it
// names and nowhere else. What comes compressed is unpacked.
struct HttpRequest {
    std::string url; // https with a certificate that is checked; plain http only to the loopback address
    std::vector<std::pair<std::string, std::string>> headers; // sent in this order, those without a value too
    std::optional<Bytes> body;                                // with one it is a POST, else a GET
    double idleSeconds = 30;                                  // of real time without a byte, after which the connection counts as dead
    size_t maxBytes = 32 << 20;                               // a reply that is longer, once unpacked, is a failure
};

struct HttpResponse {
    int status = 0;                           // 0 if no server answered
    Bytes body;                               // whole, or empty after a failure
    std::string error;                        // for the log: "status 404", "the connection fell silent". Never holds a header or a path.
    bool ok() const { return error.empty(); } // the status was 2xx and every byte came
};

// Counts what has been lost on the way since anything came, and says whether and when to ask for it again.
class Retries {
public:
    bool another(int atOnce = 1) { return ++failures_ < MostTries * atOnce; } // with so many requests side by side
    void reset() { failures_ = 0; }
    static void afterPause(Callback<> ask) { setTimer(PauseMilliseconds, std::move(ask)); }

private:
    static constexpr int MostTries = 4;
    static constexpr double PauseMilliseconds = 1000;

    std::atomic<int> failures_ = 0;
};

// Requests that run side by side on one thread of their own, which starts with the first of them.
class Http : public Service<Http> {
public:
    using Done = Callback<HttpResponse&>;        // the body may be moved out
    using Progress = Callback<int64_t, int64_t>; // bytes so far and in all (0 if unknown), at most once a step

    Http();
    ~Http() override;

    // `done` is called once, and never before this returns. If its owner ends first, the request is broken off;
    // one sent without `done` runs to its end.
    void send(HttpRequest, Done done = {}, Progress progress = {});

private:
    struct Waiting {
        Ref<struct TransferState> state;
        Done done;
        Progress progress;
        int64_t reported = 0;

        bool abandoned() const { return done.owner() && !done; }
        void report();
    };
    void watch();

    std::list<Waiting> waiting_;
    std::unique_ptr<class TransferThread> thread_;
};

bool isWithinReach(const std::string& url); // a network leads there; to this machine, the loopback does
bool mayBeAsked(const std::string& url);    // it is https, or plain http on this machine

// Makes any text one harmless step of an address: all but letters, digits and "-._~" becomes "%XX", and so do the dots of "." and "..".
std::string percentEncode(std::string_view);

} // namespace engine

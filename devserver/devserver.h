#pragma once
#include "engine/core/json.h"
#include <filesystem>
#include <functional>
#include <map>

namespace devserver {
class World;
}

// A stand-in for the game, account and content servers on the loopback address. It runs on threads of its own from its making to
// its end, and may be spoken to from any.
class DevServer {
public:
    struct Options {
        std::filesystem::path content;        // the packer's output; the build's own if empty
        std::filesystem::path state;          // where the accounts are kept between runs; nowhere if empty
        int port = 0;                         // any free one
        std::function<double()> clock;        // milliseconds since 1970, asked from any thread; the real time if empty
        std::string accessToken = "lamplite"; // must be the game's setting of that name
    };

    // One request as it came in.
    struct Received {
        std::string path; // of a call, below its server's root: "user/nickname/post"; of a download, "assets/<version>/<name>"
        std::map<std::string, std::string> headers; // by their names in lower case
        engine::Json body;
    };

    explicit DevServer(Options);
    ~DevServer();

    // "http://127.0.0.1:40123/", the host of both servers and of the content. Empty if it could not start; the log says why.
    std::string address() const;

    // Changes a setting or arranges a misbehaviour: "gold 100", "fail next 2 on nickname". False if it is not understood.
    bool command(std::string_view);
    static std::string commandHelp();

    // Whether a reply waits for the clock. A stepped run must then step on rather than wait for the loop to settle.
    bool holding() const;

    // What has come in so far, oldest first; all of it, or where the path contains a word.
    std::vector<Received> received(std::string_view word = {}) const;

    // Lets a test look at the accounts, or arrange them, between two calls.
    void edit(const std::function<void(devserver::World&)>&);

private:
    class Host;
    std::unique_ptr<Host> host_;
};

/*
 * Runs the server as a program of its own until a signal ends it. readOptions turns the arguments
 * into the server's options, or main prints the usage and the commands. The signals are blocked,
 * the server starts its threads, and main prints the address and sleeps in sigwait.
 */
#include "devserver/devserver.h"
#include <csignal>
#include <iostream>

namespace {

constexpr int UsualPort = 8470; // where the game looks unless told otherwise

constexpr auto Usage = R"(morvane-server [--port N] [--content FOLDER] [--state FILE]

Stands in for the game, account and content servers until it is interrupted, and prints its address.
Port 0 is any free one. Without a state file the accounts end with it.
MORVANE_ACCESS_TOKEN sets the token that it expects at the game login, as it sets the game's.

While it runs:  curl -d 'COMMAND' <address>control

)";

std::optional<DevServer::Options> readOptions(const std::vector<std::string>& words)
{
    // Every option has a value, so an odd count, as with a lone "--help", leads to the usage.
    if (words.size() % 2) return {};
    DevServer::Options options{.port = UsualPort};
    if (const char* token = std::getenv("MORVANE_ACCESS_TOKEN")) options.accessToken = token;
    for (size_t i = 0; i < words.size(); i += 2) {
        const std::string &name = words[i], &value = words[i + 1];
        // A port that is no number or out of range matches none of the names below either, so
        // "--port 70000" ends in the last branch and is refused.
        if (const double port = engine::toNumber(value); name == "--port" && port >= 0 && port <= 65535)
            options.port = int(port);
        else if (name == "--content")
            options.content = value;
        else if (name == "--state")
            options.state = value;
        else
            return {};
    }
    return options;
}

} // namespace

int main(int argc, char** argv)
{
    const auto options = readOptions({argv + 1, argv + argc});
    if (!options) {
        std::cerr << Usage << DevServer::commandHelp();
        return 2;
    }

    sigset_t endings; // blocked before the server's threads start, so that they come to this one
    sigemptyset(&endings);
    for (const int ending : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&endings, ending);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);

    const DevServer server(*options);
    if (server.address().empty()) return 1;
    // endl flushes, so a script that reads the address through a pipe gets it before the wait
    // begins.
    std::cout << server.address() << std::endl;
    int ending = 0;
    // sigwait returns 0 once a signal has come, which becomes the exit status. Returning normally
    // also destroys the server, which ends its threads.
    return sigwait(&endings, &ending);
}

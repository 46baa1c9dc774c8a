/*
 * Answers the game's calls and downloads over HTTP from one world in memory. Host::route tells the
 * server's threads what to do with each path. A call or download takes the lock through enter,
 * which also sets the world's time, and goes to receive, which logs it and picks the trouble that
 * befalls it. A call is then worked out by answer, a file is read from the content folder, and
 * deliver sends the result, spoiled if need be. command and edit reach the same world under the
 * same lock.
 */
#include "devserver/devserver.h"
#include "devserver/battles.h"
#include "devserver/call.h"
#include "devserver/commands.h"
#include "engine/core/log.h"
#include "engine/system/files.h"
#include <httplib.h>

using namespace devserver;
using namespace std::chrono_literals;

namespace {

constexpr auto Loopback = "127.0.0.1";
constexpr int Threads = 16;           // a held reply keeps one
constexpr size_t LongestLog = 10'000; // requests
constexpr size_t LongestBody = 1 << 20;

double realTime() { return std::chrono::duration<double, std::milli>(std::chrono::system_clock::now().time_since_epoch()).count(); }

std::string readBody(const httplib::ContentReader& reader)
{
    std::string body;
    // Returning false stops the reading. The piece that crosses the limit has been appended by
    // then, so the body can end up longer than LongestBody.
    reader([&body](const char* data, size_t size) { return body.append(data, size).size() <= LongestBody; });
    return body;
}

DevServer::Received note(std::string path, const httplib::Request& request, Json body = {})
{
    DevServer::Received noted{std::move(path), {}, std::move(body)};
    // Of headers that differ only in case, or are repeated, the last one stays.
    for (auto& [name, value] : request.headers) noted.headers[engine::lowerCase(name)] = value;
    return noted;
}

void deliver(httplib::Response& response, const Trouble& trouble, std::string body, const char* type)
{
    if (trouble.kind != Trouble::Drop && trouble.kind != Trouble::Half) return response.set_content(trouble.spoil(std::move(body)), type);
    // One byte more than there is, so that the reply is cut short even when the body is empty.
    // Half of a body of 6 promises 7 bytes and sends 3; Drop promises 7 and sends none.
    const size_t promised = body.size() + 1;
    body.resize(trouble.kind == Trouble::Half ? body.size() / 2 : 0);
    // The library calls this after the handler has returned, so it keeps its own copy of the body.
    // Returning false makes it close the connection with the promise unkept.
    response.set_content_provider(promised, type, [body](size_t, size_t, httplib::DataSink& sink) {
        sink.write(body.data(), body.size());
        return false;
    });
}

} // namespace

// The world behind its lock, and the HTTP server in front of it.
class DevServer::Host {
public:
    explicit Host(Options);
    ~Host();

    // The world, brought up to the present, is the caller's for as long as it keeps the lock.
    std::unique_lock<std::mutex> enter();
    void save();
    bool command(std::string_view);

    // Constant, so it may be read without the lock, as sendFile does.
    const Options options;
    World world;
    std::deque<Received> log;
    std::multiset<double> held; // when each is due

private:
    void route();
    void listen();
    Trouble receive(const Received&, std::unique_lock<std::mutex>&);
    void answerCall(const std::string& root, const Received&, httplib::Response&);
    void sendFile(const Received&, const std::string& name, httplib::Response&);

    // Guards the world, the log, held, ended_ and troubles_.
    std::mutex mutex_;
    std::condition_variable ending_;
    bool ended_ = false;
    Troubles troubles_;
    httplib::Server http_;
    socket_t socket_ = -1;
    std::thread listener_;
};

DevServer::Host::Host(Options given) : options(std::move(given)), world(options.content)
{
    // The lock is dropped at once, as no other thread exists yet; the call is for world.now, which
    // enter sets.
    enter();
    world.accessToken = options.accessToken;
    // Leaving here starts no listener and keeps the address empty, which is how main learns of the
    // failure.
    if (!options.state.empty() && !loadState(world, options.state)) return; // rather than write over it
    if (world.accounts.empty()) world.addResidents();
    armResidents(world);
    route();
    listen();
}

DevServer::Host::~Host()
{
    if (!listener_.joinable()) return;
    {
        const auto lock = enter();
        ended_ = true;
    }
    // Delayed replies must wake and finish first: the listener ends only when the server's threads
    // have, and join waits for the listener.
    ending_.notify_all();
    http_.stop();
    listener_.join();
}

void DevServer::Host::route()
{
    using httplib::Request, httplib::Response, httplib::ContentReader;
    http_.Post("/control", [this](const Request&, Response& response, const ContentReader& reader) {
        const bool understood = command(readBody(reader));
        response.status = understood ? 200 : 400;
        response.set_content(understood ? "ok\n" : devserver::commandHelp(), "text/plain");
    });
    // "/game/user/nickname/post" is split into the root "game" and the path "user/nickname/post".
    http_.Post("/([^/]*)/(.+)", [this](const Request& request, Response& response, const ContentReader& reader) {
        answerCall(request.matches[1], note(request.matches[2], request, json::parse(readBody(reader))), response);
    });
    // The log gets the path from "assets/" on, but the file is looked up by what follows the
    // version, so any version finds it.
    http_.Get(".*?/(assets/[^/]*/(.+))", [this](const Request& request, Response& response) {
        sendFile(note(request.matches[1], request), request.matches[2], response);
    });
    http_.Get("/.*", [](const Request&, Response& response) {
        response.set_content("This page of Morvane's stands in for the real one.\n", "text/plain");
    });
}

void DevServer::Host::listen()
{
    http_.new_task_queue = [] { return new httplib::ThreadPool(Threads); };
    http_.set_tcp_nodelay(true);
    http_.set_keep_alive_max_count(1); // an idle connection would keep its thread, and the server from stopping at once
    // The library's own choice lets two servers share a port.
    http_.set_socket_options([this](socket_t socket) {
        socket_ = socket;
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });

    // -1 stands for failure, whether the port was given or left to the system.
    const int port = !options.port ? http_.bind_to_any_port(Loopback) : http_.bind_to_port(Loopback, options.port) ? options.port : -1;
    if (port < 0) return engine::logError("DevServer", "cannot listen on port ", options.port);
    ::listen(socket_, SOMAXCONN); // the library lets five connections wait; a sixth would try again only after a second
    // Set before the listener starts, since DevServer::address reads it without the lock.
    world.address = concat("http://", Loopback, ":", port, "/");
    listener_ = std::thread([this] { http_.listen_after_bind(); });
    while (!http_.is_running()) std::this_thread::yield(); // until then it would not hear `stop`
}

std::unique_lock<std::mutex> DevServer::Host::enter()
{
    std::unique_lock lock(mutex_);
    // The clock counts milliseconds, the world seconds. It is asked under the lock, so a clock
    // must not call back into the server.
    world.now = Time(options.clock() / 1000);
    return lock;
}

void DevServer::Host::save()
{
    if (!options.state.empty()) saveState(world, options.state);
}

bool DevServer::Host::command(std::string_view line)
{
    const auto lock = enter();
    if (!obey(line, world, troubles_)) return false;
    save();
    return true;
}

// Notes the request and tells what befalls it. A delay is over when this returns.
Trouble DevServer::Host::receive(const Received& request, std::unique_lock<std::mutex>& lock)
{
    log.push_back(request);
    if (log.size() > LongestLog) log.pop_front();
    const Trouble trouble = troubles_.take(request.path);
    if (trouble.kind != Trouble::Delay) return trouble;

    // With the clock at 5000, a delay of 2 is due at 7000. Waiting lets go of the lock, so other
    // requests go on meanwhile. It wakes every millisecond because a clock stepped by a test
    // notifies nobody. The iterator erases just this entry, even if another reply is due at the
    // same moment.
    const auto due = held.insert(options.clock() + trouble.number * 1000);
    while (!ended_ && options.clock() < *due) ending_.wait_for(lock, 1ms);
    held.erase(due);
    world.now = Time(options.clock() / 1000);
    // A server that is ending fails the call, so that answerCall no longer works on the world.
    return {ended_ ? Trouble::Fail : Trouble::None};
}

void DevServer::Host::answerCall(const std::string& root, const Received& request, httplib::Response& response)
{
    auto lock = enter();
    const Trouble trouble = receive(request, lock);
    Answer given{.status = 500};
    if (trouble.kind == Trouble::Code)
        given = {.envelope = envelope(world, engine::toInt(trouble.number), trouble.message)};
    else if (trouble.kind != Trouble::Fail)
        given = answer(world, root, request);
    // Comes before deliver, so with a trouble such as Drop or Half the call has taken effect and
    // been saved, and only its reply suffers.
    save();
    response.status = given.status;
    deliver(response, trouble, json::write(given.envelope), "application/json");
}

void DevServer::Host::sendFile(const Received& request, const std::string& name, httplib::Response& response)
{
    auto lock = enter();
    const Trouble trouble = receive(request, lock);
    // Reading a file needs nothing of the world, so other requests need not wait for it.
    lock.unlock();
    const auto file = engine::resolveName(options.content, name);
    auto content = file ? engine::readFile(*file) : std::nullopt;
    if (trouble.kind == Trouble::Fail || trouble.kind == Trouble::Code)
        response.status = 500;
    else if (!content)
        response.status = 404;
    else
        deliver(response, trouble, std::move(*content), "application/octet-stream");
}

DevServer::DevServer(Options options)
{
    if (options.content.empty()) options.content = MORVANE_SERVED_DIR;
    // Must be filled in before Host is made: its constructor already asks the clock.
    if (!options.clock) options.clock = realTime;
    host_ = std::make_unique<Host>(std::move(options));
}

// Defined here because the unique_ptr needs the complete Host to delete it.
DevServer::~DevServer() = default;

std::string DevServer::address() const { return host_->world.address; }

bool DevServer::command(std::string_view line) { return host_->command(line); }

std::string DevServer::commandHelp() { return devserver::commandHelp(); }

bool DevServer::holding() const
{
    const auto lock = host_->enter();
    // Looks at the earliest one only. If replies are due at 7000 and 9000, this is false at 7000
    // until the first has woken and left, then true again for the second.
    return !host_->held.empty() && *host_->held.begin() > host_->options.clock();
}

std::vector<DevServer::Received> DevServer::received(std::string_view word) const
{
    const auto lock = host_->enter();
    std::vector<Received> found;
    std::ranges::copy_if(host_->log, std::back_inserter(found), [word](auto& one) { return one.path.find(word) != one.path.npos; });
    return found;
}

void DevServer::edit(const std::function<void(World&)>& change)
{
    const auto lock = host_->enter();
    // Runs with the lock held, which is not recursive, so the change must not call command,
    // received, holding or edit of this server.
    change(host_->world);
    host_->save();
}

#pragma once
#include "devserver/account.h"
#include "devserver/devserver.h"
#include "game/base/prelude.h"
#include "tests/support/tempfolder.h"
#include <atomic>

// Ends a scenario: what it expected did not happen.
struct Failure : std::runtime_error {
    template <class... A> explicit Failure(const A&... what) : runtime_error(concat(what...)) { }
};

// The real game on a device of its own, with a stand-in server, off screen and on the stepped clock. It starts when it is first
// played, so that a scenario can arrange the server and the language before.
class Game {
public:
    Game();

    std::string language = "en";
    DevServer& server() { return server_; }
    devserver::Account account(); // of the player who is signed in, as the server holds it now
    const engine::Path& storage() { return storages_[device_].path; }
    engine::LogCapture log;
    std::string remark; // why the last condition did not hold, for the report of a failure

    const std::string& device() const { return device_; }
    void device(const std::string& name); // quits, and takes that one with whatever it has kept

    // Unless it runs. `arrange` has the device's files and records before the game reads them.
    void start(const std::function<void()>& arrange = {});
    void fromNowOn(std::function<void()> arrange); // in the game that runs, and at every later start
    void quit();                                   // as a kill would: the device keeps what was written
    void wipe();                                   // and a new device keeps nothing; the server keeps its accounts
    void install();                                // puts every downloaded file on the device
    bool running() const { return services_.has_value(); }
    std::optional<int> exitCode() const; // once the game has ended itself

    std::function<void()> frame = [] { engine::Loop::getInstance().step(); }; // a benchmark puts its stopwatch around it
    void step(int frames = 1);
    void wait(double seconds);
    // Steps until the condition holds; false if it does not within so many seconds of the game's time.
    bool until(const std::function<bool()>& holds, double seconds);

    // On the 1280 x 720 stage.
    void tap(Point place) { drag(place, place, 0); }
    void drag(Point from, Point to, int moves = 10);
    void rest(Point); // a second finger, which stays there until it is lifted
    void lift();
    void back();
    void background(bool);
    void sleep(double seconds); // the device does; the game's timers stand still, and the server's clock goes on

private:
    void settle();

    std::atomic<double> serverTime_ = engine::Loop::SteppedStart;
    DevServer server_{{.clock = [this] { return serverTime_.load(); }}};
    std::string device_ = "Wren";
    std::map<std::string, TempFolder> storages_;
    Point resting_;
    std::vector<std::function<void()>> atEveryStart_;
    std::optional<Services> services_;
};

/*
 * Runs the game and its server in one thread of play, on clocks that move only when told. start()
 * builds the services and is called by step() and until() as needed; wait(), drag() and the other
 * gestures all come down to step(). Quitting destroys the services, while the storage folders,
 * kept by device name, and the server live on for the next start.
 */
#include "tests/drive/game.h"
#include "devserver/world.h"
#include "engine/core/random.h"
#include "engine/display/stage.h"
#include "engine/system/device.h"
#include "engine/system/files.h"
#include "engine/system/lifecycle.h"
#include "game/player/playerdatamanager.h"
#include "game/shell/morvane.h"
#include "tests/support/content.h"
#include "tests/support/replies.h"

using namespace std::chrono_literals;
using engine::Lifecycle, engine::Loop;

// Of real time, for other threads to finish what one step has asked of them.
constexpr auto Patience = 120s;
const engine::Path PaintedScene = packedContent() / "storage/assets/chapterThumbnail/bg_manor.png";

// Never the machine's own camera, whatever the environment names.
Game::Game()
{
    setenv("MORVANE_SERVER", server_.address().c_str(), 1);
    setenv("MORVANE_CAMERA", PaintedScene.c_str(), 1);
}

devserver::Account Game::account()
{
    devserver::Account held;
    server_.edit([&](devserver::World& world) {
        const auto found = world.accounts.find(json::integer64(player().yappoId()));
        if (found == world.accounts.end()) throw Failure("nobody is signed in");
        // A copy, so the tickets refilled below are those due by now, while the server's own
        // account stays as it was.
        held = found->second;
        held.refillTickets(world.now);
    });
    return held;
}

void Game::device(const std::string& name)
{
    // Comes first because storage() follows device_. A name not used before gets a new, empty
    // folder.
    quit();
    device_ = name;
}

void Game::fromNowOn(std::function<void()> arrange)
{
    // Has to run before the move below, which leaves `arrange` without its function.
    if (running()) arrange();
    atEveryStart_.push_back(std::move(arrange));
}

void Game::start(const std::function<void()>& arrange)
{
    if (running()) return;
    // From here on running() is true, so a start() from within an arrangement returns at once.
    services_.emplace();
    Loop::getInstance().useSteppedClock();
    // The same seed at every start, so that a scenario can be repeated.
    engine::seedRandom(1);
    Services::start<engine::Files>(packedContent() / "app", storage());
    engine::Device::getInstance().language = language;
    // The standing arrangements come before the one for this start, which can therefore override
    // them, and both before Morvane reads anything.
    for (const auto& always : atEveryStart_) always();
    if (arrange) arrange();
    Services::start<Morvane>();
}

void Game::quit() { services_.reset(); }

void Game::wipe()
{
    // The game must be gone before its folder is.
    quit();
    storages_.erase(device_);
}

void Game::install() { installContentIn(storage()); }

std::optional<int> Game::exitCode() const { return running() ? Loop::getInstance().exitCode() : std::nullopt; }

void Game::settle()
{
    if (!awaitReplies(server_, Patience)) throw Failure("the game hangs: another thread never finishes");
}

void Game::step(int frames)
{
    start();
    for (int i = 0; i < frames && !exitCode(); ++i) {
        // Lets replies already on their way arrive before the server's clock moves. At 50 frames a
        // second that clock gains 20 ms a frame.
        settle();
        serverTime_ += 1000 / Loop::getInstance().frameRate;
        settle(); // for a reply that the clock has just let go
        frame();
    }
}

void Game::wait(double seconds)
{
    // The condition never holds, so only the time limit or the end of the game stops it.
    until([] { return false; }, seconds);
}

bool Game::until(const std::function<bool()>& holds, double seconds)
{
    start();
    // The condition is tested before the limit: one that holds already costs no frame, and one
    // that comes true in the last frame still counts. The thousandth of a millisecond taken off
    // keeps rounding in the summed frame times from adding a frame.
    for (const double limit = engine::now() + seconds * 1000 - 1e-3; !holds(); step())
        if (engine::now() >= limit || exitCode()) return false;
    return true;
}

void Game::drag(Point from, Point to, int moves)
{
    const auto touch = [this](engine::Touch::Phase phase, Point place) {
        engine::stage().touch(0, phase, place);
        step();
    };
    touch(engine::Touch::Began, from);
    // Ten moves go by tenths and end exactly on `to`, twelve frames with press and release. With 0
    // moves nothing lies between the two, which makes a tap. `i` is a double so that i / moves is
    // no integer division.
    for (double i = 1; i <= moves; ++i)
        touch(engine::Touch::Moved, {std::lerp(from.x, to.x, i / moves), std::lerp(from.y, to.y, i / moves)});
    touch(engine::Touch::Ended, to);
}

void Game::rest(Point place)
{
    // Finger 1, as drag() uses finger 0 and both may be down together.
    engine::stage().touch(1, engine::Touch::Began, resting_ = place);
    step();
}

void Game::lift()
{
    engine::stage().touch(1, engine::Touch::Ended, resting_);
    step();
}

void Game::back()
{
    Lifecycle::getInstance().keyDown.emit(Lifecycle::BackKey);
    step();
}

void Game::sleep(double seconds)
{
    background(true);
    // Time passes in one jump with no frame between.
    Loop::getInstance().sleep(seconds * 1000);
    serverTime_ += seconds * 1000;
    background(false);
}

void Game::background(bool away)
{
    auto& lifecycle = Lifecycle::getInstance();
    // Signals only a real change: a second background(true) finds the game inactive already and
    // does nothing.
    if (lifecycle.active() == away) (away ? lifecycle.deactivate : lifecycle.activate).emit();
}

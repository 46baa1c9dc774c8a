/*
 * Starts a movie outside of a chapter and tells whether it plays by comparing what comes out of
 * the game before and after a wait: the pixels for `moving`, the seconds of sound heard for
 * `sounding`. `listen` has to come before `sounding`, which throws if there is no `Ear` yet.
 */
#include "tests/drive/movies.h"
#include "engine/app/application.h"
#include "game/resources/gamesound.h"
#include "game/services/moviecontroller.h"
#include "game/services/moviemanager.h"
#include "tests/media/hearing.h"

namespace movies {

constexpr double WatchSeconds = 0.5;
constexpr double ListenSeconds = 3; // one piece is played in each, and the last may not have reached the file yet
constexpr int WatchedRows = 400;    // above the subtitles and the controls

void play(Game& game, const std::string& name)
{
    auto& manager = MovieManager::getInstance();
    gameBgmSoundVolume(0);
    manager.completeMovie.on(&GameSound::getInstance(), &GameSound::gameBgmSoundResume);
    manager.init(concat("video/", name, ".mp4"));
    // Waits for the first picture, for one second at most. A movie that is not playing ends the
    // wait too, and running out of time is not reported here.
    game.until([&] { return !manager.isPlay() || manager.movieController()->texture; }, 1);
}

bool playing() { return MovieManager::getInstance().isPlay(); }

void listen(Game& game)
{
    Services::renew<engine::Mixer>();
    game.step();
    Services::get<Ear>();
}

bool moving(Game& game)
{
    const auto look = [] {
        auto picture = engine::Application::getInstance().picture();
        return std::vector(picture.at(0, 0), picture.at(0, WatchedRows));
    };
    const auto before = look();
    game.wait(WatchSeconds);
    return look() != before;
}

bool sounding(Game& game)
{
    const Ear* ear = Services::find<Ear>();
    if (!ear) throw Failure("`listen` comes first");
    const double before = ear->heardSoFar().seconds();
    game.wait(ListenSeconds);
    return ear->heardSoFar().seconds() > before;
}

} // namespace movies

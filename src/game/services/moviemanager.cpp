/*
 * Puts one movie at a time on the overlay: a backdrop for taps, the picture, the control bar and,
 * once their file has been read, the subtitles. init() clears the former movie, takes holds on the
 * game and builds the screen, whose frame handler then lays out the views, feeds them the time and
 * hides idle controls. The buttons pause or seek the player. The film's end and a skip that exits
 * both arrive in close(), which clears up and then signals.
 */
#include "game/services/moviemanager.h"
#include "engine/display/stage.h"
#include "game/base/adbrixmanager.h"
#include "game/base/gameinfo.h"
#include "game/resources/assetcache.h"
#include "game/resources/gamesound.h"
#include "game/resources/resourcemanager.h"
#include "game/services/moviecontroller.h"
#include "game/services/movieplayer.h"
#include "game/services/subtitleview.h"

namespace {

constexpr auto JumpSound = "Sound_44", SkipSound = "Sound_45";

// Seconds: of a jump, of what a skip leaves when it does not end the movie, and until unused controls hide.
constexpr double MOVE_VALUE = 7, SKIP_VALUE = 3, HideDelay = 3;

// For "video/prologue.mp4" in "ja" this tries "video/prologue_ja.srt" and falls back to
// "video/prologue.srt", which is not checked for existence here.
std::string subtitleName(const engine::Path& movie)
{
    const std::string& language = gameInfo().language;
    const std::string own = concat("video/", movie.stem().string(), "_", language, ".srt");
    if (AssetCache::exists(own)) return own;
    if (const auto other = engine::replaceFirst(own, "_en", "_ja"); language == "ja" && AssetCache::exists(other)) return other;
    return engine::Path(movie).replace_extension("srt").string();
}

// Expects cues in order of their start, since the search stops at the first that lies ahead. Both
// ends are exclusive: a cue from 2 to 4 shows at 3, but not at exactly 2 or 4.
const engine::SubtitleCue* cueAt(const std::vector<engine::SubtitleCue>& cues, double position)
{
    for (const auto& cue : cues) {
        if (cue.end < position) continue;
        if (cue.start > position) break;
        if (cue.start < position && position < cue.end) return &cue;
    }
    return nullptr;
}

} // namespace

void MovieManager::init(const std::string& videoFileName)
{
    // Also releases the former movie's holds before new ones are taken.
    reset();
    retention("video_start");
    auto& stage = engine::stage();
    holds_ = {engine::Scheduler::getInstance().stop.hold(), stage.hideRoot.hold(), blockBackKey()};

    screen_ = stage.overlay->add(make<Container>());
    screen_->onFrame({this, &MovieManager::update});
    backdrop_ = screen_->add(engine::covering(make<Quad>(1, 1)));
    backdrop_->touched.on(this, [this](const Touch& touch) {
        if (touch.lifted()) isOpenPlayer() ? closePlayer() : openPlayer();
    });

    // Untouchable, so that taps on the picture reach the backdrop beneath it.
    player_ = screen_->add(untouchable(make<MovieControllerv>()));
    player_->finished.on(this, &MovieManager::close);
    player_->initPlayVideo(AssetCache::pathOf(videoFileName));
    player_->checkSound();

    addControls();
    loadSubtitles(videoFileName);
    fit();
}

void MovieManager::addControls()
{
    controls_ = screen_->add(make<MoviePlayer>());
    const auto onClick = [this](const Ref<BaseButton>& button, Callback<> action) {
        button->button_click.on(this, [this, action] {
            // Set before the action runs, because a jump ahead or a skip then moves it on to its
            // target.
            usedAt_ = player_->getTime();
            action();
        });
    };
    onClick(controls_->btn_pause, {this, [this] { pause(true); }});
    onClick(controls_->play_btn, {this, [this] { pause(false); }});
    onClick(controls_->prev_btn, {this, &MovieManager::jumpBack});
    onClick(controls_->next_btn, {this, &MovieManager::jumpAhead});
    onClick(controls_->skip_btn, {this, &MovieManager::skip});
}

void MovieManager::loadSubtitles(const std::string& videoFileName)
{
    const engine::Path file = AssetCache::pathOf(subtitleName(videoFileName));
    const auto arrived = [this, file](const std::optional<Bytes>& srt) {
        if (!srt) return;
        cues_ = engine::parseSubtitles(*srt);
        // A file with content but no cue counts as damaged; an empty one is accepted as a movie
        // without subtitles.
        if (cues_.empty() && !srt->empty()) resources().dropDamaged(file);
        subtitles_ = screen_->add(make<SubtitleView>());
    };
    // The screen owns the wait, so a file that arrives after the movie was closed adds nothing.
    engine::readFileInBackground(file, {screen_.get(), arrived});
}

// Every frame, since the window may change and the film's own size is known only with its first picture.
void MovieManager::fit()
{
    const Rect picture = player_->screenArea(), view = engine::stage().viewport();
    const double scale = view.width / GameInfo::GAME_WIDTH;
    sized(gameInfo().NATIVE_WIDTH, gameInfo().NATIVE_HEIGHT, backdrop_);
    at(picture, player_);
    // The bar's foot meets the bottom of the picture: at a scale of 1.5 its top lies 120 * 1.5 =
    // 180 above it.
    at(view.x, picture.bottom() - MoviePlayer::Height * scale, controls_)->scale(scale);
    if (subtitles_) at(view.x, 0, subtitles_)->scale(scale);
}

void MovieManager::update()
{
    const double position = player_->getTime();
    fit();
    controls_->showTime(position, player_->getDuration());
    if (subtitles_) subtitles_->setData(cueAt(cues_, position), isOpenPlayer());
    // Measured in film time, so the controls stay while the film is paused. After a jump back from
    // 20 to 13 they stay until it passes 23.
    if (position - usedAt_ > HideDelay) closePlayer();
}

void MovieManager::openPlayer()
{
    // The bar refuses while it is fading, and the idle time then keeps its old start.
    if (isPlay() && controls_->open(true)) usedAt_ = player_->getTime();
}

void MovieManager::closePlayer()
{
    if (isPlay()) controls_->open(false);
}

bool MovieManager::isOpenPlayer() const { return isPlay() && controls_->isOpen(); }

void MovieManager::pause(bool paused)
{
    paused ? player_->pauseVideo() : player_->resumeVideo();
    controls_->showPaused(paused);
}

void MovieManager::jumpBack()
{
    const double target = player_->getTime() - MOVE_VALUE;
    // Within the first seven seconds the button does nothing; from 10 it goes to 3.
    if (target <= 0) return;
    effectSound(JumpSound);
    player_->seekingVideo(target);
}

void MovieManager::jumpAhead()
{
    const double target = player_->getTime() + MOVE_VALUE;
    // The target must lie more than a second before the end: in a film of 60 seconds a jump from
    // 51 lands on 58, but one from 52 is refused.
    if (target >= player_->getDuration() - 1) return;
    effectSound(JumpSound);
    // Without the new mark, seven seconds would seem to have passed unused and the controls would
    // hide at once.
    player_->seekingVideo(usedAt_ = target);
}

void MovieManager::skip()
{
    retention("video_skip");
    if (gameInfo().isSkipExit) return close();
    // A film of 60 seconds skips to 57, and past that the button does nothing. While the length is
    // unknown the target is -3, so nothing happens either.
    const double target = player_->getDuration() - SKIP_VALUE;
    if (player_->getTime() > target) return;
    effectSound(SkipSound);
    player_->seekingVideo(usedAt_ = target);
}

void MovieManager::close()
{
    // Clearing first means that listeners find the game released and may start another movie at
    // once.
    reset();
    completeMovie.emit();
}

void MovieManager::reset()
{
    discard(subtitles_);
    discard(controls_);
    discard(player_);
    discard(backdrop_);
    discard(screen_);
    holds_.clear();
}

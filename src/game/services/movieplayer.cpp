/*
 * Builds the control bar and draws the state it is given; it does not touch the film itself. The
 * owner listens to the buttons and passes in the time and the paused state. Opening or closing
 * just sets the wanted state, kept in the touchable flag, and a frame handler moves the opacity
 * towards it.
 */
#include "game/services/movieplayer.h"
#include "game/base/formatting.h"
#include "game/base/gameinfo.h"
#include "game/resources/pictures.h"

namespace {

// The shade begins 60 above the bar, which makes it 180 high.
constexpr Rect Shade{0, -60, GameInfo::GAME_WIDTH, 60 + MoviePlayer::Height};
constexpr Rect Gauge{238, 18, 803, 4};
constexpr Point CurrentPlace{134, 5}, TotalPlace{1055, 5};
const TextStyle TimeStyle{.width = 90, .height = 30, .size = 22, .colour = 0xB9B9B9};
constexpr double ButtonsY = 74, PrevX = 530, PauseX = 640, NextX = 750, SkipX = 1200; // their centres
constexpr int FadeFrames = 10;

// The jumps are heard only when they are made, so those buttons have no sound of their own.
constexpr ButtonLook PauseButton{.type = "btn_pause", .skin = {"movie_pause"}, .sound = "Sound_43"};
constexpr ButtonLook PlayButton{.type = "play_btn", .skin = {"movie_play"}, .sound = "Sound_43"};
constexpr ButtonLook PrevButton{.type = "prev_btn", .skin = {"movie_prev"}, .sound = ""};
constexpr ButtonLook NextButton{.type = "next_btn", .skin = {"movie_next"}, .sound = ""};
constexpr ButtonLook SkipButton{.type = "skip_btn", .skin = {"movie_skip"}, .sound = ""};

} // namespace

MoviePlayer::MoviePlayer()
{
    const auto face = add(untouchable(make<Container>()));
    face->add(at(Shade, image("movie_shade")));
    face->add(at(Gauge, make<Quad>(1, 1, Palette::Cream, 0.25)));
    mask_mc = face->add(at(Gauge, make<Quad>(1, 1, Palette::Amber)));
    point_mc = face->add(at(Gauge.centre(), centred(image("movie_point"))));
    current_txt = face->add(at(CurrentPlace, make<Text>(TimeStyle)));
    total_txt = face->add(at(TotalPlace, make<Text>(TimeStyle)));

    const auto button = [this](const ButtonLook& look, double x) { return add(at(x, ButtonsY, centred(make<BaseButton>(look)))); };
    prev_btn = button(PrevButton, PrevX);
    btn_pause = button(PauseButton, PauseX);
    // Shares its place with the pause button; showPaused() keeps one of the two visible.
    play_btn = button(PlayButton, PauseX);
    next_btn = button(NextButton, NextX);
    skip_btn = button(SkipButton, SkipX);

    visible = touchable = false;
    alpha = 0;
    showPaused(false);
    showTime(0, 0);
    onFrame({this, &MoviePlayer::fade});
}

bool MoviePlayer::open(bool wanted)
{
    // A change of direction is refused until the fade under way has ended, and the caller learns
    // of it.
    if (fading()) return false;
    touchable = wanted;
    return true;
}

void MoviePlayer::fade()
{
    // Counting in whole tenths lands on exactly 0 or 1, which fading() compares with; adding 0.1
    // ten times would miss 1. For example, 0.3 becomes 3, then 4, then 0.4.
    alpha = (std::round(alpha * FadeFrames) + (isOpen() ? 1 : -1)) / FadeFrames;
    visible = alpha > 0;
}

void MoviePlayer::showPaused(bool paused)
{
    btn_pause->visible = !paused;
    play_btn->visible = paused;
}

void MoviePlayer::showTime(double position, double duration)
{
    current_txt->text(minutesAndSeconds(int(position)));
    total_txt->text(minutesAndSeconds(int(duration)));
    // The length is 0 until it is known, which must not be divided by.
    const double played = duration > 0 ? position / duration : 0;
    mask_mc->width(Gauge.width * played);
    // Halfway, the gauge is 401.5 wide and the point stands at 238 + 402 = 640.
    point_mc->x = Gauge.x + std::lerp(1, Gauge.width, played);
}

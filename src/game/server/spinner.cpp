/*
 * Builds the waiting overlay once, in the constructor; from then on a frame hook turns its two
 * rings by equal steps in opposite directions.
 */
#include "game/server/spinner.h"
#include "engine/display/stage.h"
#include "game/base/gameinfo.h"
#include "game/resources/pictures.h"

namespace {

constexpr Rect Screen{0, 0, GameInfo::GAME_WIDTH, GameInfo::GAME_HEIGHT};
constexpr double Dimming = 0.4, TurnPerFrame = 0.1;

} // namespace

Spinner::Spinner()
{
    add(engine::covering(make<Quad>(Screen.width, Screen.height, 0x000000, Dimming))); // no picture: it must do so even if none is loaded
    const auto inner = add(at(Screen.centre(), centred(image("icon_lodng_in"))));
    const auto outer = add(at(Screen.centre(), centred(image("icon_lodng_out"))));
    // The step is fixed per frame and ignores elapsed time, so the speed follows the frame rate.
    onFrame({this, [inner, outer] {
                 inner->rotation += TurnPerFrame;
                 outer->rotation -= TurnPerFrame;
             }});
}

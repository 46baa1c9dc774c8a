/*
 * Shows a counter's amount as glowing text on a button, rewrites it at each change signal from the
 * player's data, and passes clicks to `sendClick`.
 */
#include "game/camera/cameracontrols.h"
#include "game/camera/glowingtext.h"
#include "game/player/playerdatamanager.h"
#include "game/ui/buttonmanager.h"

namespace {

constexpr Point AmountPlace{52, 6};
const TextStyle Amount{.width = 182, .height = 40, .size = 34};

} // namespace

CameraCounter::CameraCounter(const CounterPanel::Kind& kind, const char* skin)
    : BaseButton({.type = kind.type, .skin = {skin}, .downSkin = skin})
{
    const auto show = [text = add(at(AmountPlace, make<GlowingText>(Amount))).get(), amount = kind.amount] { text->text(amount()); };
    player().userData.change.on(this, show);
    button_click.on(this, sendClick);
    // Fills in the first amount without waiting for a change.
    show();
}

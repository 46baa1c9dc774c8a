/*
 * Makes the button for one bonus game. The constructor draws track, picture and name, then ends in
 * close, which covers the picture and gives the reason, or in open, which wires up the touch and
 * sends the bonus type out as an event. The choice is made once, so a slot does not open by itself
 * when the player's level rises.
 */
#include "game/ranking/modes/minigameselectslot.h"
#include "game/base/events.h"
#include "game/base/formatting.h"
#include "game/guide/texts.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"
#include "game/ui/look.h"

namespace {

constexpr MenuText OpensAtLevel{297};

constexpr Skin Background{"menu_bonusmodeslot_bg", {20, 20, 20, 20}};
constexpr Point Size{322, 530}, LockCentre{161, 220};
constexpr Rect Title{34, 22, 254, 40}, Picture{34, 72, 254, 364}, Name{22, 452, 278, 52}, Reason{44, 270, 234, 80};
constexpr uint32_t WordsColour = 0xA5DCE6;

// Both tests look at the name that was passed in, so 04 becomes 03 and does not go on to 05.
std::string textureFor(const std::string& imageName)
{
    return imageName == "menu_img_bonus03" ? "menu_img_bonus05" : imageName == "menu_img_bonus04" ? "menu_img_bonus03" : imageName;
}

Ref<Quad> cover(uint32_t colour, double opacity)
{
    return at(Picture.x, Picture.y, make<Quad>(Picture.width, Picture.height, colour, opacity));
}

} // namespace

MiniGameSelectSlot::MiniGameSelectSlot(const Data& game) : Button(scale9(Background, Size.x, Size.y))
{
    add(label(Title, 25, WordsColour, "Track." + insertZero(game.track)));
    add(at(Picture, image(textureFor(game.imageName))));
    add(label(Name, 30, WordsColour, game.name));
    // The lock comes before the level, so a locked game stays shut at any level. Otherwise
    // reaching exactly the game's level is enough.
    if (game.locked)
        close(0x172123, 0.8, "Lock");
    else if (player().userData.level() < game.level)
        close(0x000000, 0.7, OpensAtLevel(game.level));
    else
        open(game.bonusType);
}

void MiniGameSelectSlot::close(uint32_t colour, double opacity, const std::string& why)
{
    // The cover goes on before the lock and the words, which would otherwise lie beneath it.
    add(cover(colour, opacity));
    add(at(LockCentre, centred(image("menu_minigame_lock"))));
    add(label(Reason, 25, 0x759297, why));
    touchable = false;
}

// It stays dark for as long as the finger is down, wherever that goes.
void MiniGameSelectSlot::open(int bonusType)
{
    // The handler keeps a plain pointer, so the cover has to remain a child of this slot for as
    // long as touches can come.
    Quad* highlight = add(cover(0x000000, 0.65)).get();
    highlight->visible = false;
    touched.on(this, [highlight](const Touch& touch) { highlight->visible = touch.phase != Touch::Ended; });
    triggered.on(this, [bonusType] { MenuUIEvent::getInstance().select_minigame.emit(bonusType); });
}

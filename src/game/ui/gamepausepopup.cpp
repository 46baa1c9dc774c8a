/*
 * Draws the pause menu over a dark sheet and makes its buttons from a table. A click on an entry
 * plays that entry's sound, goes out on the bus and then removes the menu; what the choice leads
 * to is up to the bus's listeners.
 */
#include "game/ui/gamepausepopup.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"

using namespace ButtonType;

namespace {

constexpr ButtonText Resume{20}, Exit{34}, ExitToMainMenu{35}, Options{36};
constexpr auto Resumed = "Sound_47", Chosen = "Sound_46";
// A step of 102 with a height of 70 leaves 32 between entries.
constexpr double EntryWidth = 316, EntryHeight = 70, EntryStep = 102;
constexpr Point FirstEntry{482, 232}, IconCentre{563, 142};
constexpr Rect TitleBox{601, 108, 190, 68}, Divider{380, 188, 520, 2}, Gleam{380, 188, 520, 96}; // the gleam is turned upward

constexpr auto GameResumeButton = ButtonTypeB.as(GAME_MENU_RESUME_BUTTON).sized(EntryWidth, EntryHeight).labelled(Resume);
constexpr auto GamePauseMenuButton = CancleButton.sized(EntryWidth, EntryHeight);

struct Entry {
    ButtonLook look;
    const char* sound;
};
// The order here is the order on the screen, from the top down.
constexpr Entry Entries[] = {
    {GameResumeButton, Resumed},
    {GamePauseMenuButton.as(GAME_EXIT_BUTTON).labelled(Exit), Chosen},
    {GamePauseMenuButton.as(GAME_MAIN_EXIT_BUTTON).labelled(ExitToMainMenu), Chosen},
    {GamePauseMenuButton.as(GAME_OPTION_BUTTON).labelled(Options), Chosen},
};

} // namespace

void GamePausePopup::init()
{
    initBackImage();
    const auto gleam = add(at(Gleam, image("bg_gradient3")));
    // Multiplying flips the picture but keeps the scale that `at` gave it, so it reaches up from
    // the divider at 188 to 92.
    gleam->scaleY *= -1;
    gleam->alpha = 0.2;
    add(at(Divider, scale9(Skins::Divider)));
    add(at(IconCentre, centred(image("common_icon_pause"))));
    add(at(TitleBox, make<Text>(TextStyle{.size = 46, .colour = Palette::Cream, .align = Align::Left}, "PAUSE")));

    Point place = FirstEntry;
    for (const Entry& entry : Entries) {
        // Holding `entry` by reference is sound because the table is static and outlives the
        // popup.
        add(at(place, make<BaseButton>(entry.look)))->button_click.on(this, [this, &entry](const ButtonClickData& click) {
            effectSound(entry.sound);
            sendClick(click);
            remove();
        });
        // The four entries come to stand at 232, 334, 436 and 538.
        place.y += EntryStep;
    }
}

/*
 * Carries what the bonus games share: the start, the score, the pause and the help layer. A game
 * is stopped from its construction until the derived class calls `removeStop`; after that
 * `gameStop` opens the pause menu, and the menu's buttons come back through the `ButtonBus` to
 * `onGameMenuHandler`.
 */
#include "game/pvp/battle/basebonusgame.h"
#include "game/base/adbrixmanager.h"
#include "game/base/constants.h"
#include "game/base/formatting.h"
#include "game/base/scenes.h"
#include "game/progress/chaptergamehelpmanager.h"
#include "game/pvp/battle/chaptergamehelp.h"
#include "game/resources/resourcemanager.h"
#include "game/ui/buttontype.h"
#include "game/ui/popupmanager.h"
#include "game/ui/popuptype.h"

void BaseBonusGame::startGame(Callback<> started, Callback<Json> ended)
{
    ended_ = std::move(ended);
    // Asked before `viewHelp`, so that the answer speaks of earlier starts and not of this one.
    helpViewed_ = ChapterGameHelpManager::isHelpView(helpType_);
    ChapterGameHelpManager::viewHelp(helpType_);
    started();
    initGame();
    ButtonBus::getInstance().button_click.on(this, &BaseBonusGame::onGameMenuHandler);
}

int BaseBonusGame::getScore() const { return Numberic::arrayToInt(digits_); }

// The digits are stored units first, so 120 is kept as 0, 2, 1 and `getScore` puts it together
// again.
void BaseBonusGame::score(int value) { digits_ = Numberic::intToArray(value); }

void BaseBonusGame::gameStop()
{
    // A second call while the game is stopped ends here and opens no second menu. Clearing
    // `resumeDone_` lets one resume through for this pause.
    if (std::exchange(stopped_, true)) return;
    resumeDone_ = false;
    openPauseMenu();
}

void BaseBonusGame::openPauseMenu() { popups().getPopup(PopupType::GAME_PAUSE_POPUP); }

void BaseBonusGame::resumeGame()
{
    if (std::exchange(resumeDone_, true)) return;
    removeStop();
    resumed();
}

void BaseBonusGame::onGameMenuHandler(const ButtonClickData& click)
{
    if (click.buttonType == ButtonType::GAME_MENU_RESUME_BUTTON) {
        resumeGame();
    } else if (click.buttonType == ButtonType::GAME_EXIT_BUTTON) {
        retention("pause_exti");
        changeScreen({.id = SceneInfo::SCENE_MAIN, .menuPage = MenuPageInfo::START_MINIGAME});
    } else if (click.buttonType == ButtonType::GAME_MAIN_EXIT_BUTTON) {
        retention("pause_main");
        changeScreen({.id = SceneInfo::SCENE_MAIN});
    } else if (click.buttonType == ButtonType::GAME_OPTION_BUTTON) {
        // Closing the options leads back to the pause menu directly. `gameStop` would not do, as
        // the game is still stopped and it would return at once.
        popups().getPopup(PopupType::OPTION_POPUP, {this, &BaseBonusGame::openPauseMenu});
    }
}

void BaseBonusGame::createChapterGameHelp(Callback<> closed)
{
    discard(help_);
    help_ = add(make<ChapterGameHelp>(helpType_, std::move(closed)));
}

void BaseBonusGame::removeChapterGameHelp()
{
    if (help_) helpViewed_ = true;
    discard(help_);
}

void BaseBonusGame::remove()
{
    if (!ended()) resources().removeBonusGame();
    Container::remove();
}

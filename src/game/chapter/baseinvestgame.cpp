/*
 * Holds the flow of a small game, which starts, stops and resumes, and leaves the steps themselves
 * to virtual hooks. A flag each keeps stop and resume from running twice in a row, and each of
 * them clears the flag of the other.
 */
#include "game/chapter/baseinvestgame.h"

#include "game/base/events.h"
#include "game/base/gameinfo.h"
#include "game/player/chapterrun.h"
#include "game/progress/chaptergamehelpmanager.h"
#include "game/ui/buttontype.h"

void BaseInvestGame::startGame(Callback<> started, Callback<const UserDataServer::ChapterEnd&> ended)
{
    started_ = std::move(started);
    ended_ = std::move(ended);
    if (const auto& chapter = run().nowChapterInfo) level_ = chapter->chapterLevel;
    isHelpSeen_ = ChapterGameHelpManager::isHelpView(helpType_);
    ChapterGameHelpManager::viewHelp(helpType_);
    // The hooks come after the callbacks, the level and the help's state are set, so that they can
    // use them.
    createObject();
    initGame();
    ButtonBus::getInstance().button_click.on(this, &BaseInvestGame::onGameMenuHandler);
}

void BaseInvestGame::onGameMenuHandler(const ButtonClickData& click)
{
    if (click.buttonType == ButtonType::GAME_MENU_RESUME_BUTTON) resumeGame();
    if (click.buttonType == ButtonType::GAME_PAUSE_BUTTON) gameStop();
}

void BaseInvestGame::gameStop()
{
    if (isStopped_) return;
    gameInfo().IS_VIEW_WAITING_SCREEN = false;
    initStop();
    // Clears `isResumeReady_`, without which the next `resumeGame` would return at its guard.
    removeResumeReady();
}

void BaseInvestGame::resumeGame()
{
    if (isResumeReady_) return;
    removeStop();
    initResumeReady();
}

void BaseInvestGame::removeChapterGameHelp()
{
    if (help_) isHelpSeen_ = true;
    discard(help_);
}

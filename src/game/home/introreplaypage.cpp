/*
 * Plays the opening film with the game music stopped, and at its end sends a back click on every
 * frame until the page is gone.
 */
#include "game/home/introreplaypage.h"
#include "game/resources/gamesound.h"
#include "game/services/intromovie.h"
#include "game/ui/buttonmanager.h"

void leaveMenuPage(BaseMenuPage& page)
{
    page.onFrame({&page, [] { sendClick({.buttonType = ButtonType::MENU_BACK_PAGE_BUTTON}); }});
}

void IntroReplayPage::init()
{
    stopGameBgm();
    movie_ = make<IntroMovie>();
    movie_->complete.on(this, [this] { leaveMenuPage(*this); });
    movie_->init();
}

void IntroReplayPage::remove()
{
    discard(movie_);
    BaseMenuPage::remove();
}

/*
 * Builds the page at once if the battle textures are loaded, or else after loading them behind the
 * spinner. `waiting_` makes sure that a spinner shown here is hidden once, even if the page is
 * removed first.
 */
#include "game/pvp/pvppage.h"
#include "game/resources/pictures.h"
#include "game/resources/resourcemanager.h"
#include "game/server/tsmanager.h"

void PvpPage::init()
{
    if (hasTexture("img_pvp_bg_team1") && hasTexture("vs")) return setUI(); // one of each atlas
    waiting_ = true;
    transport().showPreLoader();
    resources().loadPvPTexture({this, [this] {
                                    stopWaiting();
                                    setUI();
                                }});
}

void PvpPage::remove()
{
    stopWaiting();
    BaseMenuPage::remove();
}

void PvpPage::stopWaiting()
{
    if (std::exchange(waiting_, false)) transport().hidePreLoader();
}

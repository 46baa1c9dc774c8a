/*
 * Sets the game slots side by side. Both ways of adding one ask nextPlace, which counts the page's
 * children, so the order of the calls is the order on the screen, and any other child would take
 * up a place too.
 */
#include "game/ranking/modes/selectbonusmode.h"
#include "game/base/constants.h"
#include "game/base/formatting.h"
#include "game/progress/minigamedata.h"
#include "game/ranking/modes/minigameselectslot.h"

constexpr Point FirstSlot{63, 140};
constexpr double SlotStep = 416;

void SelectBonusMode::init() { addSlot(BonusGameInfo::BG_FIGHT_KING, 1, 1); }

void SelectBonusMode::addSlot(int bonusType, int track, int level)
{
    // The picture's number is one above the type: type 2 asks for number 3.
    const MiniGameSelectSlot::Data game{.bonusType = bonusType,
                                        .imageName = concat("menu_img_bonus", insertZero(bonusType + 1)),
                                        .name = MiniGameInfoManager::getInstance().getMiniGameData(bonusType)->title,
                                        .track = track,
                                        .level = level};
    add(at(nextPlace(), make<MiniGameSelectSlot>(game)));
}

void SelectBonusMode::addLockedSlot(const std::string& name)
{
    // bonusType keeps its default, which is never sent, since a locked slot does not open.
    add(at(nextPlace(), make<MiniGameSelectSlot>(MiniGameSelectSlot::Data{.imageName = "menu_img_bonus04", .name = name, .locked = true})));
}

// The first slot stands at x 63, the second at 479.
Point SelectBonusMode::nextPlace() const { return {FirstSlot.x + children().size() * SlotStep, FirstSlot.y}; }

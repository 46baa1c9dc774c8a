/*
 * Ties together what belongs to one login: it empties the account, moves an evolved card into its
 * predecessor's roles and announces top bar locks.
 */
#include "game/player/playerdatamanager.h"
#include "game/base/gameinfo.h"
#include "game/player/scramblematchingdata.h"

PlayerDataManager::PlayerDataManager()
{
    gameInfo().keysReset.on(this, [this](int keys) { userData.key(keys); });
}

void PlayerDataManager::resetData()
{
    // Everything that uses `leaving` comes before the reset is emitted, since that ends this
    // manager.
    PlayerDataManager& leaving = player();
    leaving.yappoId("");
    leaving.charInventory.remove();
    leaving.itemInventory.remove();
    Account::getInstance().reset.emit();
}

// `old` is a copy of the `Ref`: a caller may pass one of the very roles overwritten below, and the
// later lookups still need the old card. Where it is in no team, the index is -1 and the team
// ignores the call.
void PlayerDataManager::replaceCard(Card old, const Card& evolved)
{
    evolved->itemEquipData = old->itemEquipData;
    for (Card* role : {&equipCharData, &tmpCharData, &selectCharData})
        if (*role == old) *role = evolved;
    PvpData& lineUp = pvpMatchingData.getPvpData01();
    lineUp.setCharData(lineUp.getCharDataSlotIndex(*old), evolved);
    ScrambleData& onLadder = getScrambleMatchingData().getMyData();
    for (PvpTeam* team : {&onLadder.attack, &onLadder.defence}) team->setCharData(team->getCharDataSlotIndex(*old), evolved);
}

void PlayerDataManager::lock(TopBarLock control, bool on)
{
    locks_[size_t(control)] = on;
    lockChanged.emit(control, on);
}

/*
 * Adds, removes and picks out the player's cards for the pages. A card comes in through `accept`,
 * which also tells the album, and additions and removals end in `update()`. Team places and recall
 * marks are kept on the cards themselves, so they are set and reset by walking the list.
 */
#include "game/player/charinventory.h"
#include "game/player/collections.h"
#include "game/player/playerdatamanager.h"

namespace {

// "0012" and "12" are the same card.
int64_t serial(const std::string& charNo) { return json::integer64(charNo); }

// The places in the attack and defence teams play no part here.
bool isSpare(const CharData& card) { return !card.bRecall && !player().pvpMatchingData.getPvpData01().isSelectCharData(card); }

} // namespace

bool CharInventory::insertCharData(const Card& card)
{
    if (!hasRoomFor(1)) return false;
    accept(card);
    return true;
}

void CharInventory::accept(const Card& card)
{
    append(card);
    CollectionCharManager::getInstance().checkNewCollectionChar(card->charInfoDataId);
    update();
}

void CharInventory::removeCharData(int index)
{
    discard(getCharData(index));
    update();
}

void CharInventory::removeCharDataToCharNo(const std::string& charNo)
{
    discard(getCharDataSearchCharNo(charNo));
    update();
}

// The list comes by value, so it stays whole while cards leave the inventory, even if the caller
// passes `getCharList()`.
void CharInventory::removeCharList(List cards)
{
    for (const Card& card : cards) discard(card);
    update();
}

bool CharInventory::isFullLevel(const std::string& charNo) const
{
    // Compared as numbers, whereas `getCharDataSearchCharNo` wants the same text.
    const Card card = first([](const CharData& card) { return serial(card.charNo); }, serial(charNo));
    return card && card->isMaxLevel();
}

CharInventory::List CharInventory::cloneCharListMaterial() const { return all(isSpare); }

CharInventory::List CharInventory::clonePvpList() const
{
    // Compared by address, so a second card of the main character's kind stays in the list.
    return all([](const CharData& card) { return !card.bRecall && &card != player().equipCharData.get(); });
}

CharInventory::List CharInventory::getAbleEvolveCharListForGrade(const Card& target, int grade) const
{
    return all([&](const CharData& card) {
        // The target cannot be its own material. A card of unknown id reads as grade 0, so without
        // the `getCharInfoData()` check it would match a request for that grade.
        return &card != target.get() && isSpare(card) && card.isEvolveMaterial() && card.getCharInfoData() && card.grade() == grade;
    });
}

CharInventory::List CharInventory::getCharListForGrade(int grade) const
{
    return all([&](const CharData& card) { return card.grade() == grade; });
}

void CharInventory::resetPvpOrder()
{
    for (const Card& card : list_) card->apvpOrder = card->dpvpOrder = 0;
}

void CharInventory::setOrder(int CharData::*order, const std::vector<PvpOrderEntry>& team)
{
    // A member whose card is not in the inventory is passed over. `order` selects which of the two
    // teams is written.
    for (const PvpOrderEntry& member : team)
        for (const Card& card : list_)
            if (serial(card->charNo) == serial(member.charNo)) *card.*order = engine::toInt(member.pvpOrder);
}

void CharInventory::resetRecalChar()
{
    for (const Card& card : list_) card->bRecall = false;
}

#pragma once
#include "game/player/inventory.h"
#include "game/player/pvpdata.h"

// The player's cards, and what the growth and team pages ask of them.
class CharInventory : public Inventory<CharData> {
public:
    CharInventory() : Inventory(100) { }

    // The pages' choices of `SortManager`, kept between visits: the list page's, and that of the upgrade and evolution pages.
    int sortType = 0, sortKind = 0;
    int sortUpType = 0, sortUpKind = 0;

    // Each of these announces `change`, unless a full inventory refuses the card. A card that leaves is marked as gone.
    bool insertCharData(const Card&);
    void insertEvolvedCharData(const Card& card) { accept(card); } // however full it is: the two it was made of are about to leave
    void removeCharData(int index);
    void removeCharDataToCharNo(const std::string& charNo);
    void removeCharList(List cards);

    const List& getCharList() const { return list_; }
    bool isHaveChar(const Card& card) const { return std::ranges::count(list_, card) > 0; }
    bool isFullLevel(const std::string& charNo) const;
    bool isEvolveChar() const { return first(&CharData::isEvolveMaterial) != nullptr; }

    // The first such card, or none.
    Card getCharData(int index) const { return first(&CharData::index, index); }
    Card getCharDataSearchCharNo(const std::string& charNo) const { return first(&CharData::charNo, charNo); }
    Card getFullLevelChar() const { return first(&CharData::bLevelUp); }
    Card getRecallCharData() const { return first(&CharData::bRecall); }

    // Lists for a page to sort and show.
    List cloneCharList() const { return list_; }
    List cloneCharListMaterial() const;                                      // neither on a recall nor in the fight-king line-up
    List clonePvpList() const;                                               // neither on a recall nor the main character
    List getAbleEvolveCharListForGrade(const Card& target, int grade) const; // materials of any family
    List getAbleEvolveCharList() const { return all(&CharData::isAbleEvolve); }
    List getCharListForGrade(int grade) const;

    // Cards that are not named keep their place, so reset first.
    void resetPvpOrder();
    void setAPvpOrder(const std::vector<PvpOrderEntry>& team) { setOrder(&CharData::apvpOrder, team); }
    void setDPvpOrder(const std::vector<PvpOrderEntry>& team) { setOrder(&CharData::dpvpOrder, team); }
    void resetRecalChar();

private:
    void accept(const Card&);
    void setOrder(int CharData::*order, const std::vector<PvpOrderEntry>&);
};

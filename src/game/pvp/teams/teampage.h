#pragma once
#include "game/menu/sortlists.h"
#include "game/player/pvpteam.h"
#include "game/pvp/pvppage.h"
#include "game/pvp/teams/pvpinvencharslot.h"
#include "game/ui/scrollview.h"

// What both team pages share: the player's cards in a strip along the bottom, sorted by two drop-downs. A tap on a card puts it
// into the chosen place of the team, or takes it out again.
class TeamPage : public PvpPage {
protected:
    struct Plan {
        ScrollLayout strip;
        Point stripPlace, promptPlace, sortsPlace, managerPlace;
        ButtonLook manager;
    };
    void addStrip(const Plan&); // last: an open drop-down darkens all that was added before
    void markTeam();            // in the strip

    virtual void completeData() = 0; // the teams have come from the server
    virtual int editing() const { return 0; }
    virtual const PvpTeam& team() const = 0;
    virtual int chosenPlace() const = 0;
    virtual void setCharData(int place, const Card&) = 0; // after a card, the choice moves on to the next empty place

private:
    void loaded(bool ok);
    void sortCharList();
    void fillStrip();
    void onSelectScrollItem(int index);
    PvpInvenCharSlot* slotOf(const Card&) const;

    std::vector<Card> cards_;
    std::map<std::string, Ref<PvpInvenCharSlot>> slots_; // by `charNo`
    Ref<VScrollView> strip_;
    Ref<SortLists> sorts_;
    bool loaded_ = false;
};

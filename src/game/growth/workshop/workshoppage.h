#pragma once
#include "game/growth/lists/listpage.h"
#include "game/growth/workshop/mergepanel.h"

// Where a target is given a material: the two and a start button at the left, the candidates at the right. The page's record keeps
// the choice for the way back. A page whose target is gone, or can grow no further, steps back at once.
class WorkshopPage : public ListPage {
public:
    void setData(Ref<MenuPageData>) override;

    // For the handler, once the player has agreed. List, button and back key are locked; `held` is the moment to ask the server.
    void startUgradeMotion(Callback<> held);
    void endUgradeMotion(); // whatever the answer was: the motion plays out, and no material is chosen

protected:
    // Above the info panel. `remembered` is chosen again if it is still a candidate.
    void addBench(const MergePanel::Look&, const Owned& target, const ButtonLook& start, Ref<PossessionGrid> candidates, Owned remembered);
    void tapped(const Owned&) override;
    void sortPicked(int) override;

    Ref<BaseButton> start_;

private:
    virtual void build() = 0; // from the record
    virtual bool accepts(const Owned&) { return true; }
    virtual void chosen(const Owned& material) = 0; // or none: into the record and the start button's click

    void choose(const Owned&);
    void sort();
    void inventoryChanged(bool dropped) override;

    Owned material_;
    Ref<MergePanel> panel_;
    Hold backKey_;
};

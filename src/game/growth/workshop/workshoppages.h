#pragma once
#include "game/growth/workshop/infopanels.h"
#include "game/growth/workshop/workshoppage.h"

// Tells the chance and the price of an upgrade with the chosen material.
class UpgradePage : public WorkshopPage {
protected:
    template <class Thing> void addInfo(Thing& target);
    template <class Thing> void quote(const Thing& target, const Thing* material);
    void addHint();

private:
    void tapped(const Owned&) override;

    Ref<UpgradePageInfoPanel> info_;
};

// Any spare card will do, but not one of a battle team.
class CharUpgradePage : public UpgradePage {
    void build() override;
    bool accepts(const Owned&) override;
    void chosen(const Owned&) override;
};

// The target may be worn; any item of the inventory will do.
class ItemUpgradePage : public UpgradePage {
    void build() override;
    void chosen(const Owned&) override;
};

// Only a fully grown card of the target's grade will do.
class CharEvolvePage : public WorkshopPage {
    void build() override;
    void chosen(const Owned&) override;
    void pulse();

    size_t pulseFrame_ = 0;
};

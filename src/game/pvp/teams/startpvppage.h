#pragma once
#include "game/pvp/teams/pvpcharinfo.h"
#include "game/pvp/teams/teampage.h"

// Where a duel is prepared: the player's line-up, and for gold a look at the opponent's, or another opponent. The line-up goes to
// the server only with the start.
class StartPvpPage : public TeamPage {
    void setUI() override;
    void completeData() override;
    const PvpTeam& team() const override;
    int chosenPlace() const override { return own_->getSelectIndex(); }
    void setCharData(int place, const Card&) override;

    void preview();
    void loadEnemy(bool another);
    void showEnemy();
    void compare();

    Ref<PvpCharInfo> own_, enemy_;
    Ref<BaseButton> previewButton_, changeButton_;
};

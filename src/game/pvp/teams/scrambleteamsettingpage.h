#pragma once
#include "game/pvp/teamrow.h"
#include "game/pvp/teams/pvpstatlists.h"
#include "game/pvp/teams/teampage.h"

// Both ladder teams side by side, with the chosen card and the party effects of the team that is being filled.
class ScrambleCharInfo : public Container {
public:
    ScrambleCharInfo(); // empty, and deaf until it is given teams

    Signal<> refreshInvenChar; // the player has turned to the other team

    int nSelectPosition() const { return position_; }
    int getSelectIndex() const { return index_; }
    void setData(const PvpTeam& attack, const PvpTeam& defence);
    void setCharDataToIndex(int index, const Card&); // of the team that is being filled
    void nextCharSlotSelect() { selectPvpChar(position_, edited().row->nextEmpty(index_)); }

private:
    TeamBox& edited() const { return *boxes_[position_ - 1]; }
    void selectPvpChar(int position, int index);
    void showCard(const Card&);
    void setFightValue();

    std::array<Ref<TeamBox>, 2> boxes_;
    std::array<Ref<Text>, 3> effects_;
    Ref<PvpSelectCursor> cursor_;
    Ref<Text> name_;
    Ref<PvpCardDetails> details_;
    int position_, index_ = 0;
};

// Where the player fills the two ladder teams. The menu saves them when the page is left, unless they were never loaded.
class ScrambleTeamSettingPage : public TeamPage {
    void setUI() override;
    void completeData() override;
    int editing() const override { return panel_->nSelectPosition(); }
    const PvpTeam& team() const override;
    int chosenPlace() const override { return panel_->getSelectIndex(); }
    void setCharData(int place, const Card&) override;

    Ref<ScrambleCharInfo> panel_;
};

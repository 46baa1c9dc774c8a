#pragma once
#include "game/cards/pvpcharslot.h"
#include "game/guide/texts.h"
#include "game/player/pvpteam.h"

// The three places of a team, a `step` apart.
class TeamRow : public Container {
public:
    explicit TeamRow(TeamPlace::Kind); // small slots, side by side
    TeamRow(double scale, Point step); // whole cards

    Signal<int /* place */> select_ui_panel;

    PvpTeam team() const;
    void setCharData(const PvpTeam&);
    TeamPlace& getPvpCharSlot(int place) const { return *slots_[size_t(place) < slots_.size() ? place : 0]; }
    int nextEmpty(int place) const; // the first after it, round the row; itself if there is no other

private:
    void addSlot(int place, Ref<TeamPlace>, Point step);

    std::array<Ref<TeamPlace>, PvpTeam::SIZE> slots_;
};

// One of the player's two ladder teams in its box, with what it is worth.
class TeamBox : public Container {
public:
    TeamBox(int position, double width, double height, GameText valueLabel);

    const Ref<TeamRow> row;
    void showFightValue(); // and leaves the party bonus set for this team

private:
    const int position_;
    Ref<Text> value_;
};

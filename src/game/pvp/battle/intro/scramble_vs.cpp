/*
 * Builds the ladder's introduction from the shared parts of VersusIntro, which shows, moves and
 * fades them, so no showFrame() is needed here.
 */
#include "game/pvp/battle/intro/scramble_vs.h"
#include "game/pvp/battle/backdrop.h"
#include "game/pvp/battle/intro/pvp_playerlevel.h"
#include "game/resources/resourcemanager.h"

namespace {

// From frame 27 to 130 a plate drifts 104 * 0.24 = 24.96 inward.
constexpr double Pause = 33, LeaderY = 22, PlateDrift = 0.24;
constexpr Point Emblem{516, 241}, Plates[] = {{70, 509}, {761, 509}};

} // namespace

Scramble_VS::Scramble_VS(BattleSides sides, Callback<> done) : VersusIntro(std::move(sides), Pause, std::move(done)) { }

void Scramble_VS::build()
{
    add(backdrop(resources().getPvpBackground(0)));
    for (const int index : {0, 1}) addLeader(index, LeaderY);
    appearAt(LeadersEnter, add(make<FrameLines>()));
    appearAt(EmblemAppears, add(at(Emblem, image("vs"))));
    for (const int index : {0, 1})
        fadeIn(add(at(Plates[index], make<PVP_PlayerLevel>(PVP_PlayerLevel::Scramble, side(index)))), inward(index) * PlateDrift);
}

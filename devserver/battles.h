#pragma once
#include "devserver/world.h"

// How battles are decided and what they do to the ladder. No fight is simulated here: the game makes up one that ends as it is told.
namespace devserver {

constexpr int LadderScores = 0; // the ladder is the ranking of that bonus game, because one call serves both

// Gives the residents who have none their teams.
void armResidents(World&);

// The cards that have a place in that team, by their places. Whoever has set no defence stands alone with their main character.
std::vector<Card> teamOf(const Account&, int Card::*order);
Json teamRows(const Account&, int Card::*order);
Json chosenTeamRows(const Account&, int Card::*order); // without that stand-in
// With its party bonuses and what its cards wear; the position is a `TeamPosition`.
int teamValue(const World&, const Account&, int Card::*order, int position);
// The chance of the attacker is A⁴ / (A⁴ + D⁴), and twice the other's value always wins. The operator may have fixed the player's luck.
bool attackerWins(World&, int attackValue, int defenceValue, bool playerAttacks = true);

int scoreOf(const Account&, int game = LadderScores);
int rankOf(const World&, const Account&, int game = LadderScores); // whoever has no score comes after all who have
std::vector<Account*> opponentsOf(World&, const Account&);         // the three directly above, the best first

// Decides a battle and writes it into both logs. A win against somebody above swaps the two places.
bool fightOnLadder(World&, Account& attacker, Account& defender);

} // namespace devserver

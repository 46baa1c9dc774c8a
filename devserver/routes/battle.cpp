// The ladder and the duel. A battle is settled as it starts, so that ending the game dodges nothing.
#include "devserver/battles.h"
#include "devserver/rules.h"
#include "devserver/secrets.h"
#include "game/player/buffdata.h"
#include "game/player/scramblematchingdata.h"

namespace devserver {
namespace {

using BonusGameInfo::BG_FIGHT_KING, BonusGameInfo::BG_SCRAMBLE;

// Pays for battles, decides them and hands out their rewards, all in the call that starts them.
// Both startOnLadder and startMiniGame charge a ticket, decide the winner and then call begin,
// which updates the tally and leaves a token in the player's one running battle. The end calls go
// through finish, which takes that battle out, checks the token and reports. Streaks are kept in
// the tally of each game, and the rewards read them after begin has counted the new result.
constexpr int NoStreak = -5, NoTeam = -8, CoolingDown = -9;
constexpr int Won = 1, Lost = 2;
constexpr Time Cooldown = Minute; // after a defeat
constexpr int StreakCubic = 2, StreakGold = 300;
constexpr int WinPoints = 30, LossPoints = 5, StreakPoints = 5; // the last for each earlier win in the row

// In the sheet "Minigame_List".
namespace Column {
// Column numbers, to be used on the row that gameRow returns.
constexpr int Tickets = 7, LeastGold = 14, MostGold = 15, PreviewPrice = 19, RewardedStreak = 20;
}

GuideRow gameRow(const Call& call, int game) { return call.world.sheet("Minigame_List").row(game); }

// Replaces one whole line-up; the member pointer says which. A place of 0 means that the card is
// not in it, so an empty list dissolves the team.
void saveTeam(Call& call, std::string_view field, int Card::*order)
{
    Account& player = call.player();
    // Cards that the new list leaves out must lose their old place, and the check for duplicates
    // below relies on starting from zeros.
    for (Card& card : player.cards) card.*order = 0;
    for (const Json& member : call.list(field)) {
        Card& card = ownCard(player, json::integer64(member, "charNo"));
        const int place = json::integer(member, "pvpOrder");
        // Places run from 1 to the team's size. A card named twice is caught by its order being
        // set already, and two cards that both ask for place 2 by the count, which finds the first
        // of them.
        require(place >= 1 && place <= PvpTeam::SIZE && !(card.*order) && !std::ranges::count(player.cards, place, order), NotAllowed);
        card.*order = place;
    }
}

// The ladder keeps its scores under a key of its own, while its tally goes by the game's number.
// The userid sent here is the account's number, which startOnLadder expects back as targetUserid,
// and totalWin carries the current streak.
Json standing(const World& world, const Account& account, int game)
{
    const int ranking = game == BG_SCRAMBLE ? LadderScores : game;
    const Tally tally = account.battles.tally(game);
    return {
        {"userid", concat(account.idx)},
        {"nickName", account.nickname},
        {"userLevel", account.level},
        {"rank", rankOf(world, account, ranking)},
        {"score", scoreOf(account, ranking)},
        {"totalScore", scoreOf(account, ranking)},
        {"win", tally.wins},
        {"lost", tally.losses},
        {"totalWin", tally.streak},
    };
}

void sendStanding(Call& call, int game) { call.response["RankInfo"] = {{"myRank", standing(call.world, call.player(), game)}}; }

void payTicket(Call& call, int game)
{
    // Any running buff of this kind makes the game free, whatever its value.
    if (runningBuff(call.world, BuffData::FREE_TICKETS)) return;
    pay(call.player(), PriceType::TICKET, gameRow(call, game).integer(Column::Tickets));
}

// The profile goes out before any reward: the game's result page adds that itself.
Battle& begin(Call& call, int game, bool won)
{
    Battles& battles = call.player().battles;
    Tally& tally = battles.tallies[game];
    ++(won ? tally.wins : tally.losses);
    // The streak has to be saved before the next line clears it. After four wins a defeat leaves
    // lostStreak at 4, which keepStreak can bring back. A win or a second defeat in a row sets it
    // to 0, and the offer is gone.
    tally.lostStreak = won ? 0 : tally.streak;
    tally.streak = won ? tally.streak + 1 : 0;

    // Replaces a battle that was never ended, whose token is then worthless. The caller gets a
    // reference to the stored battle, so what settleDuel writes is there for the end call.
    battles.running = {.token = newSecret(), .game = game};
    call.response["gameInfo"] = {{"gameToken", battles.running.token}};
    call.sendUserInfo();
    return battles.running;
}

int drawGold(Call& call, int game)
{
    const int least = gameRow(call, game).integer(Column::LeastGold), most = gameRow(call, game).integer(Column::MostGold);
    // Both ends are included: with 100 and 300 the roll is over 201 values and gives 100 to 300.
    // If the most is below the least, the least is paid.
    return least + call.world.roll(std::max(most - least, 0) + 1);
}

// With 5 in the column, the streaks 5, 10 and 15 are rewarded. A streak of 0 never is, and an
// empty or zero column is read as 1, which avoids a division by zero and rewards each win.
bool streakIsRewarded(const Call& call, int game)
{
    const int streak = call.player().battles.tally(game).streak;
    return streak && streak % std::max(gameRow(call, game).integer(Column::RewardedStreak), 1) == 0;
}

Battle finish(Call& call, bool onLadder)
{
    // The battle is taken out before it is checked, so the same token cannot end it twice.
    const Battle battle = std::exchange(call.player().battles.running, {});
    // The test for an empty token keeps a call without a token from matching when no battle is
    // running. A ladder battle ends only by the ladder's route, and the others only by theirs.
    require(!battle.token.empty() && battle.token == call.text("gameToken") && (battle.game == BG_SCRAMBLE) == onLadder, Unknown);
    countDeed(call.world, call.player(), Deed::BonusGame);
    sendStanding(call, battle.game);
    call.sendUserInfo();
    return battle;
}

// The ladder

// They come back at midnight in Greenwich.
int& playsLeft(Call& call)
{
    Battles& battles = call.player().battles;
    // The exchange stamps the present time and gives back the last one. If the two fall on
    // different days, the plays are filled up first. Any use of the count should come through
    // here, or it may see what was left on an earlier day.
    if (std::exchange(battles.playsCounted, call.world.now) / Day != call.world.now / Day) battles.playsLeft = ScrambleData::PLAYS;
    return battles.playsLeft;
}

// The two orders are separate fields, so a card may stand in both teams.
void saveScrambleTeams(Call& call)
{
    saveTeam(call, "defenceChars", &Card::defenceOrder);
    saveTeam(call, "attackChars", &Card::attackOrder);
}

void matching(Call& call)
{
    const Account& player = call.player();
    Json targets{{"user_row", Json::array()}};
    for (const Account* other : opponentsOf(call.world, player)) {
        targets["user_row"].push_back(standing(call.world, *other, BG_SCRAMBLE));
        // The size is read after the row was added, so the keys begin with user_1 and match the
        // rows in order.
        const std::string user = concat("user_", targets["user_row"].size());
        targets[user + "_char"] = teamRows(*other, &Card::defenceOrder);
        targets[user + "_item"] = itemList(*other);
    }
    // A cooldown that is already over would give a negative wait.
    const Time wait = std::max<Time>(player.battles.cooldownEnd - call.world.now, 0);
    // This assigns the whole response, so the standing and the user info have to be added after
    // it.
    call.response = {
        {"defenceData", chosenTeamRows(player, &Card::defenceOrder)},
        {"attackData", chosenTeamRows(player, &Card::attackOrder)},
        {"targetUserData", targets},
        {"gameInfo", {{"retryGameTime", wait}, {"leftPlayCount", playsLeft(call)}}},
    };
    sendStanding(call, BG_SCRAMBLE);
    call.sendUserInfo();
}

Json giveWinReward(Call& call)
{
    Account& player = call.player();
    // At the top of the ladder a win brings the first keycut of the sheet that the player does not
    // have yet. Once all are found, the winner gets cubic or gold like everybody else.
    if (rankOf(call.world, player) == 1)
        for (const GuideRow row : call.world.sheet("Keycut_Collection").rows())
            if (player.keycuts.insert(row.text(1)).second) return {{"rewardType", "gameCollec"}, {"gameCollec", row.text(1)}};
    const bool inCubic = streakIsRewarded(call, BG_SCRAMBLE);
    const int amount = inCubic ? StreakCubic : drawGold(call, BG_SCRAMBLE);
    (inCubic ? player.cash : player.gold) += amount;
    return {{"rewardType", inCubic ? "crystal" : "gold"}, {"qty", amount}};
}

void startOnLadder(Call& call)
{
    Account& player = call.player();
    // Kept in a variable because the iterator below points into it. Only somebody who is among the
    // opponents now can be challenged.
    const auto opponents = opponentsOf(call.world, player);
    const auto opponent = std::ranges::find(opponents, json::integer64(call.text("targetUserid")), &Account::idx);
    require(opponent != opponents.end(), Unknown);
    require(std::ranges::any_of(player.cards, &Card::attackOrder), NoTeam);
    require(call.world.now >= player.battles.cooldownEnd, CoolingDown);
    // The count is compared before it is lowered: with 1 left the battle starts and leaves 0.
    require(playsLeft(call)-- > 0, TooPoor);
    payTicket(call, BG_SCRAMBLE);

    // From here on nothing may refuse: that would not undo what happens to the opponent.
    const bool won = fightOnLadder(call.world, player, **opponent);
    // It assigns gameInfo, so the result and the reward are merged in afterwards. It also has to
    // come before giveWinReward, which looks at the streak including this win.
    begin(call, BG_SCRAMBLE, won);
    call.response["gameInfo"].update({{"result", won ? Won : Lost}, {"score", scoreOf(player)}});
    if (won)
        call.response["gameInfo"].update(giveWinReward(call));
    else
        player.battles.cooldownEnd = call.world.now + Cooldown;
}

void resetPlays(Call& call)
{
    pay(call.player(), PriceType::CUBIC, ScrambleData::RESET_PRICE);
    // Sets the full number and does not add to it, so plays that were left are not kept on top.
    // The cooldown ends too.
    playsLeft(call) = ScrambleData::PLAYS;
    call.player().battles.cooldownEnd = 0;
    call.sendUserInfo();
}

// The win is told from the attacker's side, whichever side the reader of the log was on.
void gameLog(Call& call)
{
    Json& rows = call.response["gameLogData"] = Json::array();
    for (const LoggedBattle& battle : call.player().battles.log)
        rows.push_back({
            {"targetUserId", battle.defender},
            {"nickName", battle.otherName},
            {"win", int(battle.attackerWon)},
            {"preRank", battle.rankBefore},
            {"nextRank", battle.rankAfter},
            {"acharCode", battle.attackLead.code},
            {"acharLevel", battle.attackLead.level},
            {"acharUp", battle.attackLead.up},
            {"dcharCode", battle.defenceLead.code},
            {"dcharLevel", battle.defenceLead.level},
            {"dcharUp", battle.defenceLead.up},
        });
}

// The duel, and the bonus games that have no rules of their own

// Everybody who has a line-up takes their turn, the lowest level first.
const Account& duelEnemy(const Call& call)
{
    std::vector<const Account*> others;
    for (const auto& [idx, other] : call.world.accounts)
        if (idx != call.player().idx && !other.login.withdrawn && std::ranges::any_of(other.cards, &Card::pvpOrder))
            others.push_back(&other);
    require(!others.empty(), Unknown);
    // The sort is stable, so players of the same level keep their order, and the same turn finds
    // the same enemy while the line-ups and levels stay as they are.
    std::ranges::stable_sort(others, {}, &Account::level);
    // The turn only grows and wraps around here: with three others, turn 4 meets the second of
    // them.
    return *others[call.player().battles.duelTurn % others.size()];
}

void payForALook(Call& call)
{
    pay(call.player(), PriceType::GOLD, gameRow(call, BG_FIGHT_KING).integer(Column::PreviewPrice));
    call.sendUserInfo();
}

void duelMatching(Call& call)
{
    // Asking for another enemy costs as much as a look at one, and it is paid before the turn
    // moves on.
    if (call.text("reload") == "y") {
        payForALook(call);
        ++call.player().battles.duelTurn;
    }
    const Account& enemy = duelEnemy(call);
    call.response["targetUserData"] = {
        {"user_row", standing(call.world, enemy, BG_FIGHT_KING)},
        {"user_char_row", teamRows(enemy, &Card::pvpOrder)},
        {"user_item_row", itemList(enemy)},
    };
    sendStanding(call, BG_FIGHT_KING);
    call.sendUserInfo();
}

// Needs begin to have run, for the streak must already include this duel. The amounts are noted in
// the battle as well as given to the player, because endMiniGame only reports them.
void settleDuel(Call& call, Battle& battle, bool won)
{
    Account& player = call.player();
    battle.points = won ? WinPoints : LossPoints;
    // The first win in a row adds nothing and the third adds (3 - 1) * 5 = 10, which makes 40
    // points with the 30 for winning.
    battle.streakPoints = won ? (player.battles.tally(BG_FIGHT_KING).streak - 1) * StreakPoints : 0;
    battle.gold = won ? drawGold(call, BG_FIGHT_KING) : gameRow(call, BG_FIGHT_KING).integer(Column::LeastGold);
    battle.streakGold = streakIsRewarded(call, BG_FIGHT_KING) ? StreakGold : 0;
    player.scores[BG_FIGHT_KING] += battle.points + battle.streakPoints;
    player.gold += battle.gold + battle.streakGold;
    // Only now, after the fight, does the next enemy come up, so the player meets the one whom
    // duelMatching showed.
    ++player.battles.duelTurn;
}

// In any game but the duel the attack team meets nobody, and wins nothing.
void startMiniGame(Call& call)
{
    // Checked before the number is narrowed to int, and it keeps the ladder out, which has its own
    // start.
    if (call.number(0) >= BG_SCRAMBLE) reject("that game does not start here");
    const int game = int(call.number(0));
    const bool duel = game == BG_FIGHT_KING;
    if (duel) {
        // saveTeam would accept an empty list and dissolve the line-up, so it is refused first.
        require(!call.list("selectCharNo").empty(), NoTeam);
        saveTeam(call, "selectCharNo", &Card::pvpOrder);
    }
    payTicket(call, game);

    const int attack = teamValue(call.world, call.player(), duel ? &Card::pvpOrder : &Card::attackOrder, TeamPosition::ATTACK);
    const int defence = duel ? teamValue(call.world, duelEnemy(call), &Card::pvpOrder, TeamPosition::DEFENCE) : 0;
    const bool won = attackerWins(call.world, attack, defence);
    Battle& battle = begin(call, game, won);
    if (duel) settleDuel(call, battle, won);
    call.response["gameInfo"]["resultData"] = {{"result", won ? Won : Lost}, {"score", battle.points}};
}

void endMiniGame(Call& call)
{
    const Battle battle = finish(call, false);
    call.response["gameInfo"] = {
        {"score", battle.points}, {"bonusScore", battle.streakPoints}, {"userGold", battle.gold}, {"continuousGold", battle.streakGold}};
}

// Buys back the duel streak that the last defeat ended. With 4 lost the price is that of 4, and
// the next win makes it 5.
void keepStreak(Call& call)
{
    Tally& tally = call.player().battles.tallies[BG_FIGHT_KING];
    require(tally.lostStreak > 0, NoStreak);
    pay(call.player(), PriceType::CUBIC, streakPrice(tally.lostStreak));
    // Clearing the lost streak here means that it can be bought back only once.
    tally.streak = std::exchange(tally.lostStreak, 0);
    call.sendUserInfo();
}

} // namespace

// A # in a path stands for a number that a handler can read with call.number. The route
// mini/#/chars ignores it and fills the duel's line-up.
const std::vector<Route> BattleRoutes{
    {"pvp/matching/get", matching},
    {"pvp/chars/post", saveScrambleTeams},
    {"pvp/start/post", startOnLadder},
    {"pvp/end/post", [](Call& call) { finish(call, true); }},
    {"pvp/gameLog/get", gameLog},
    {"pvp/resetGameCount/post", resetPlays},
    {"mini/#/chars/post", [](Call& call) { saveTeam(call, "selectCharNo", &Card::pvpOrder); }},
    {"mini/1/matching/get", duelMatching},
    {"mini/1/targetView/get", payForALook},
    {"mini/#/start/post", startMiniGame},
    {"mini/end/post", endMiniGame},
    {"mini/1/loseClear/post", keepStreak},
};

} // namespace devserver

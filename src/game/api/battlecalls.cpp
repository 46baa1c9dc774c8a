// The ladder, the duel, and the start and the end of a battle in either.
#include "game/api/battlereplies.h"
#include "game/api/userdataserver.h"
#include "game/base/gameinfo.h"
#include "game/base/localmemory.h"
#include "game/guide/texts.h"
#include "game/player/newmarkmanager.h"
#include "game/player/request.h"
#include "game/player/scramblemanager.h"
#include "game/progress/gamecollectmanager.h"
#include "game/progress/rankingdatamanager.h"

namespace {

using BonusGameInfo::BG_FIGHT_KING, BonusGameInfo::BG_SCRAMBLE;

constexpr ErrorText NotEnoughCubic{10};
constexpr int DuelTeamsNumber = BG_SCRAMBLE; // under which the server keeps them, odd as it is

Json teamList(const std::vector<PvpOrderEntry>& team)
{
    // Made an array at once, because an empty team must be sent as [] and a fresh `Json` would be
    // null.
    Json list = Json::array();
    for (const auto& [charNo, pvpOrder] : team) list.push_back({{"charNo", charNo}, {"pvpOrder", pvpOrder}});
    return list;
}

// What becomes of a team that was sent.
void answerSave(const Reply& reply, const Callback<bool>& done)
{
    // The message comes before `done`, which hears only whether it worked.
    if (!reply.ok()) notiErrorCode(reply.code());
    done(reply.ok());
}

// Steps through both levels without a check, so callers have to test the result, or "RankInfo",
// for being an object before they trust its numbers.
const Json& myRank(const Json& response) { return json::field(json::field(response, "RankInfo"), "myRank"); }

// What the response leaves out stays as it was.
void readMatching(const Json& response)
{
    ScrambleMatchingData& lobby = getScrambleMatchingData();
    ScrambleData& own = lobby.getMyData();
    // Comes before the fields below are read, so that the server's values have the last word over
    // what it sets.
    lobby.setMyData();
    takeProfile(response);
    if (json::field(response, "RankInfo").is_object()) own.rank = json::integer(myRank(response), "rank");
    // An empty array is still an answer and replaces the team; only a missing one leaves it alone.
    if (json::field(response, "defenceData").is_array()) own.setPvpDfData(json::list(response, "defenceData"));
    if (json::field(response, "attackData").is_array()) own.setPvpAtData(json::list(response, "attackData"));
    if (const Json& game = json::field(response, "gameInfo"); game.is_object()) {
        own.retryGameTime = json::integer(game, "retryGameTime");
        own.leftPlayCount = json::integer(game, "leftPlayCount");
    }

    const Json& targets = json::field(response, "targetUserData");
    const Json::array_t& users = json::list(targets, "user_row");
    // The rows count from 0 but the keys from 1: `users[0]` belongs to "user_1_char" and
    // "user_1_item". The smaller size limits the loop, and an opponent without a "_char" key keeps
    // what it had.
    for (size_t i = 0; i < std::min(lobby.opponents.size(), users.size()); ++i) {
        const std::string user = concat("user_", i + 1);
        if (json::has(targets, user + "_char"))
            lobby.opponents[i].setPvpData(users[i], json::list(targets, user + "_char"), json::list(targets, user + "_item"));
    }
}

void readDuelMatching(const Json& response)
{
    PvpMatchingData& duel = player().pvpMatchingData;
    if (const Json& standing = myRank(response); standing.is_object()) {
        PvpData& own = duel.getPvpData01();
        // The names differ on the two sides: "lost" becomes `lose`, and "totalWin" becomes
        // `straightWin`.
        own.win = json::integer(standing, "win");
        own.lose = json::integer(standing, "lost");
        own.straightWin = json::integer(standing, "totalWin");
    }
    if (const Json& enemy = json::field(response, "targetUserData"); enemy.is_object())
        duel.getPvpData02().setPvpEnemyData(json::field(enemy, "user_row"), json::list(enemy, "user_char_row"),
                                            json::list(enemy, "user_item_row"));
    takeProfile(response);
}

PvpWinReward takeWinReward(const Json& game)
{
    // A reward with "gameCollec" is a piece of the collection: it is marked as complete here, and
    // its name takes the place of the quantity. As this changes the collection, it should run once
    // for each win.
    if (!json::has(game, "gameCollec")) return {json::text(game, "rewardType"), json::text(game, "qty")};
    GameCollectManager::getInstance().setKeyCutComplete(json::text(game, "gameCollec"));
    return {json::text(game, "rewardType"), json::text(game, "gameCollec")};
}

// The player's rows exist only once a ranking has been looked at, and some games have none.
void readMiniGameEnd(const Json& response, int bonusGameType)
{
    // Taken before the check, so a game without a ranking still updates the profile.
    takeProfile(response);
    const Json& standing = myRank(response);
    if (!standing.is_object()) return;
    if (const auto own = rankings().getMyRank()) {
        own->rank = json::integer(standing, "rank");
        own->score = json::number(standing, "score");
        own->win = json::integer(standing, "win");
        own->lose = json::integer(standing, "lost");
    }
    // Either the list or the player's row in it may be absent. Among friends only the score is
    // brought up to date.
    const FriendRankingDataList* amongFriends = rankings().getFriendRankList(bonusGameType);
    if (const auto own = amongFriends ? amongFriends->getMyRankingData() : nullptr) own->score = json::number(standing, "score");
}

} // namespace

// Takes over what the server says at the start of a battle and returns the battle's data, or null
// if there is no result. The profile, the token and `bViewMatching` are updated even when it
// returns null for want of a result.
Json readBattleStart(const Json& response, bool onLadder)
{
    const Json& game = json::field(response, "gameInfo");
    if (!game.is_object()) return {};
    takeProfile(response);
    if (json::has(game, "gameToken")) scramble().gameToken = json::text(game, "gameToken");
    PvpMatchingData& record = player().pvpMatchingData;
    // Ends the preview that `previewEnemyData` switched on.
    record.bViewMatching = false;

    // The ladder may put the result straight into "gameInfo", any other battle puts it into
    // "resultData". A duel without "resultData" is not flat, finds no "result" and so returns
    // null.
    const bool flat = onLadder && !json::has(game, "resultData");
    const Json& battle = flat ? game : json::field(game, "resultData");
    const int verdict = json::integer(battle, "result");
    // Flat, 0 or a missing result means that there is none. So {"result": 2} on the ladder is a
    // defeat, whereas nested {"resultData": {"result": 0}} is a defeat too and must not be taken
    // for a missing one.
    if (flat ? !verdict : !json::has(battle, "result")) return {}; // nested, 0 is a defeat
    record.bWin = verdict == 1;
    // A flat defeat clears the reward of an earlier win. A nested result leaves the reward
    // untouched.
    if (flat) record.pvpWinRewardData = record.bWin ? std::optional(takeWinReward(game)) : std::nullopt;
    return battle;
}

void UserDataServer::loadScrambleMatchingData(Callback<bool> done)
{
    // `done` comes after the reading, so it finds the lobby already up to date. A reply without an
    // object changes nothing.
    const auto arrived = [done](const Reply& reply) {
        if (reply.response.is_object()) readMatching(reply.response); // a refusal, too, may describe the lobby
        done(reply.ok());
    };
    request("scrambleMatching", {}, {}, arrived);
}

void UserDataServer::saveScrambleSelectChars(const std::vector<PvpOrderEntry>& defence, const std::vector<PvpOrderEntry>& attack,
                                             Answer done)
{
    request("saveScrambleSelectChar", "pvp/chars/post", {{"defenceChars", teamList(defence)}, {"attackChars", teamList(attack)}}, done);
}

void UserDataServer::saveScrambleTeams(Callback<bool> done)
{
    const ScrambleData& own = getScrambleMatchingData().getMyData();
    const auto defence = own.defence.orderEntries(), attack = own.attack.orderEntries();
    CharInventory& cards = player().charInventory;
    // Clears the old marks first, or cards that have left a team would keep theirs. The new ones
    // are set before the request goes out, not by its answer.
    cards.resetPvpOrder();
    cards.setAPvpOrder(attack);
    cards.setDPvpOrder(defence);
    saveScrambleSelectChars(defence, attack, {&player(), [done](const Reply& reply) { answerSave(reply, done); }});
}

void UserDataServer::getScrambleHistory(Answer done) { request("getScrambleHistory", {}, {}, done); }

void UserDataServer::getScrambleRanking(Answer done) { request("getScrambleRanking", "rank/0/get", {}, done); }

void UserDataServer::getScrambleReward(Answer done)
{
    request("getScrambleReward", {}, {}, [done](const Reply& reply) {
        if (reply.ok()) {
            // The reset time and the mark on the mail button are set only when the server has
            // granted the reward, and before `done`, which can rely on both.
            LocalRecord(LocalMemory::KEY_RANK_RESET).save({{"time", gameInfo().rankResetMiniGame1}});
            newMarks().set(NewMark::bMailButton, true);
        }
        done(reply);
    });
}

void UserDataServer::resetScrambleFightCount(Callback<bool> done)
{
    const auto answered = [done](const Reply& reply) {
        if (reply.ok()) {
            const Json& profile = json::field(reply.response, "UserInfo");
            // The reply is asked only for the cash, and a missing "userCash" leaves the old
            // amount. The plays and the waiting time are not read from it but set to their fresh
            // values here.
            if (json::has(profile, "userCash")) player().userData.cash(json::integer(profile, "userCash"));
            ScrambleData& own = getScrambleMatchingData().getMyData();
            own.leftPlayCount = ScrambleData::PLAYS;
            own.retryGameTime = 0;
        }
        messageRefusal(reply, {{AnyOther, NotEnoughCubic()}});
        done(reply.ok());
    };
    request("resetScrambleFightCount", {}, {}, answered);
}

void UserDataServer::reloadMatchingData(int bonusGameType, bool reload, Answer done)
{
    request("matching", path("mini/{}/matching/get", bonusGameType), {{"reload", reload ? "y" : "n"}}, [done](const Reply& reply) {
        // After a refusal the duel stays as it was, and `done` still gets the reply.
        if (reply.ok()) readDuelMatching(reply.response);
        done(reply);
    });
}

void UserDataServer::previewEnemyData(int bonusGameType, Answer done)
{
    request("previewEnemy", path("mini/{}/targetView/get", bonusGameType), {}, [done](const Reply& reply) {
        if (reply.ok()) {
            takeProfile(reply.response);
            // Stays on until `readBattleStart` takes in the start of a battle.
            player().pvpMatchingData.bViewMatching = true;
        }
        done(reply);
    });
}

void UserDataServer::saveSelectChars(int bonusGameType, const std::vector<PvpOrderEntry>& team, Answer done)
{
    request("saveSelectChar", path("mini/{}/chars/post", bonusGameType), {{"selectCharNo", teamList(team)}}, done);
}

void UserDataServer::saveServerCharData(Callback<bool> done)
{
    const auto answered = [done](const Reply& reply) {
        player().pvpMatchingData.backupServerCharData();
        answerSave(reply, done);
    };
    // The team goes out under `DuelTeamsNumber`, although `startBonusGame` sends the same team
    // again with the start of a duel.
    saveSelectChars(DuelTeamsNumber, player().pvpMatchingData.getPvpData01().team().orderEntries(), {&player(), answered});
}

void UserDataServer::winning(Answer done)
{
    request("chapter", "mini/1/loseClear/post", {}, [done](const Reply& reply) {
        // The new profile is in place before `done` looks at it.
        if (reply.ok()) takeProfile(reply.response);
        done(reply);
    });
}

void UserDataServer::startBonusGame(int bonusGameType, Callback<const Reply&, const Json&> done)
{
    const bool onLadder = bonusGameType == BG_SCRAMBLE;
    // `done` gets null both for a refusal and for a reply without a result, so it has to look at
    // the reply to tell the two apart. `readBattleStart` has already changed the player's data by
    // then.
    const auto answered = [=](const Reply& reply) { done(reply, reply.ok() ? readBattleStart(reply.response, onLadder) : Json()); };
    if (onLadder) return request("scrambleStart", {}, {{"targetUserid", scramble().targetId}}, answered);
    Json body;
    // Only the duel sends its team along; for other games the body stays null.
    if (bonusGameType == BG_FIGHT_KING) body["selectCharNo"] = teamList(player().pvpMatchingData.getPvpData01().team().orderEntries());
    request("miniGameStart", path("mini/{}/start/post", bonusGameType), body, answered);
}

void UserDataServer::endBonusGame(int bonusGameType, const Json& report, Answer done)
{
    const bool onLadder = bonusGameType == BG_SCRAMBLE;
    // For the ladder a success is not read here, as only the other games bring a standing for
    // `readMiniGameEnd`; `done` gets the reply in each case.
    request(onLadder ? "scrambleEnd" : "miniGameEnd", onLadder ? "" : "mini/end/post", report, [=](const Reply& reply) {
        if (!reply.ok())
            player().pvpMatchingData.pvpWinRewardData.reset(); // no page will show it, and the next profile brings it
        else if (!onLadder)
            readMiniGameEnd(reply.response, bonusGameType);
        done(reply);
    });
}

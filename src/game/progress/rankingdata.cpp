/*
 * Keeps the total and the friend ranking of a bonus game and decides when each must be fetched
 * again. A load asks the server if the list is out of date or the player's own entry no longer
 * fits its place; otherwise it answers `done` with false. A reply goes through `fetch` to the
 * subclass's `read`, which rebuilds the rows around `own_`. That entry is shared with the rows, so
 * a new score written into it shows there too.
 */
#include "game/progress/rankingdata.h"
#include "game/base/gameinfo.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/friendmanager.h"
#include "game/progress/rankingdatamanager.h"

namespace {

void readRow(RankingData& entry, const Json& row)
{
    entry.playerId = json::text(row, "userid");
    entry.nick = json::text(row, "nickname");
    entry.rank = json::integer(row, "rank");
    entry.score = json::integer(row, "score");
}

// What the server gives as 0 stays as it is.
void readStanding(RankingData& own, const Json& myRank)
{
    own.playerId = player().yappoId();
    if (const int rank = json::integer(myRank, "rank")) own.rank = rank;
    if (const double score = json::number(myRank, "score")) own.score = score;
    if (const double rate = json::number(myRank, "rankPer")) own.rate = rate;
    if (const int win = json::integer(myRank, "win")) own.win = win;
    if (const int lose = json::integer(myRank, "lost")) own.lose = lose;
}

bool isOwn(const Json& row) { return json::text(row, "userid") == player().yappoId(); }

} // namespace

// True means that a fetch is due: more than 60 hours have passed. Before the first load the time
// is minus infinity, and adding to it changes nothing, so the answer is true as well.
bool RankingDataList::isLoaded() const { return !(gameInfo().getGameServerTime() <= loadTime_ + RESET_TIME); }

void RankingDataList::fetch(Call ask, Done done)
{
    loaded_ = std::move(done);
    const auto arrived = [this](const Json& response, bool) {
        // Taken out first, so that a refusal drops the callback too. A refusal also leaves
        // `loadTime_` alone, and the rows stay as they were.
        const Done done = std::exchange(loaded_, {});
        if (!json::has(response, "RankInfo")) return;
        read(json::field(response, "RankInfo"));
        loadTime_ = gameInfo().getGameServerTime();
        rankings().update();
        done(true);
    };
    ask(bonusType, {&rankings(), arrived});
}

int RankingDataList::ownPlace() const
{
    const auto found = std::ranges::find(rows_, own_);
    return found == rows_.end() ? 0 : int(found - rows_.begin()) + 1;
}

// A listed player is off when rank and place differ, say rank 4 in the third row; an unlisted one
// as soon as they have a score above 0.
bool RankingDataList::isOwnRankOff() const { return own_ && (ownPlace() ? ownPlace() != own_->rank : own_->score > 0); }

void TotalRankingDataList::load(Done done)
{
    if (isLoaded() || checkChangeMyRank()) return fetch(RecordCalls::miniGameTotalRanking, std::move(done));
    // `read` does this after a fetch; without one it must happen here, or the manager would keep
    // the entry of the game asked for before.
    rankings().setMyRank(own_);
    engine::answerLater(done, false);
}

void TotalRankingDataList::read(const Json& rankInfo)
{
    rows_.clear();
    own_ = make<RankingData>();
    for (auto& row : json::list(rankInfo, "allRank")) {
        RankingData& entry = *rows_.emplace_back(isOwn(row) ? own_ : make<RankingData>());
        readRow(entry, row);
        entry.charId = json::integer(row, "selectCharCode");
    }
    // `readStanding` skips zeros, so a rank of 5 from the player's row would otherwise outlive a 0
    // in "myRank".
    own_->score = own_->rank = 0; // "myRank" has the last word, also where it says 0
    readStanding(*own_, json::field(rankInfo, "myRank"));
    rankings().setMyRank(own_);
}

void FriendRankingDataList::load(Done done)
{
    if (isLoaded() || checkChangeMyRank()) return fetch(RecordCalls::miniGameFriendRanking, std::move(done));
    engine::answerLater(done, false);
}

void FriendRankingDataList::read(const Json& rankInfo)
{
    // Must be asked before the rows are cleared, since it looks for the own entry among them.
    const bool wasListed = ownPlace();
    RankingData& own = *getMyRank();
    own.name = player().userData.nickName;
    own.nick = maskGuestId(player().userData.name);
    readStanding(own, json::field(rankInfo, "myRank"));

    rows_.clear();
    for (auto& row : json::list(rankInfo, "friendRank")) {
        // The own row is read into `own` but not added yet. It overwrites the score from "myRank",
        // the reverse of the total ranking.
        RankingData& entry = isOwn(row) ? own : *rows_.emplace_back(make<RankingData>());
        readRow(entry, row);
        const auto known = friends().getYappoFriendList().getFriendData(entry.playerId);
        if (!isOwn(row)) entry.name = known ? known->name : "";
    }
    if (wasListed || own.score) rows_.push_back(own_);
    sortRank();
}

Ref<RankingData> FriendRankingDataList::getMyRank() { return own_ ? own_ : own_ = make<RankingData>(); }

void FriendRankingDataList::sortRank()
{
    // Scores are compared as whole numbers and ties keep their order. `read` adds the player last,
    // so they stand behind friends with an equal score.
    std::ranges::stable_sort(rows_, std::greater(), [](auto& row) { return engine::toInt(row->score); });
    int rank = 0;
    for (auto& row : rows_) row->rank = ++rank;
    if (!own_) return;
    own_->rank = ownPlace();
    // The server's rate only tells whether there is one to show; the value is worked out from the
    // rows: place 2 of 8 gives 25.
    if (own_->rate > 0) rate_ = engine::toInt(double(own_->rank) / rows_.size() * 100);
}

bool FriendRankingDataList::checkChangeMyRank()
{
    const bool trails = own_ && !ownPlace() && !rows_.empty() && rows_.back()->score > own_->score;
    // Being in the rows now makes `wasListed` true in the next `read`, which keeps the player
    // listed.
    if (trails) rows_.push_back(own_);
    return trails || isOwnRankOff();
}

/*
 * Names the path and parameters of each call and hands the reply to the caller's callback. The two
 * rankings share a helper that unpacks the reply first; the other calls pass it on whole.
 */
#include "game/progress/recordcalls.h"
#include "game/player/request.h"

namespace {

void askForRanking(std::string url, RecordCalls::Fetched done)
{
    // A refusal arrives as an empty Json with false, so the receiver is called either way and can
    // tell by a missing field.
    request(ServiceName::MINIGAME_RANKING, std::move(url), {},
            [done](const Reply& reply) { done(reply.ok() ? reply.response : Json(), reply.ok()); });
}

} // namespace

void RecordCalls::loadChapterClearList(Answer done) { request("chapter", "ingame/story/get", {}, done); }

void RecordCalls::loadUserChapterList(Answer done) { request("chapter", "ingame/userChapter/get", {}, done); }

void RecordCalls::loadFriendData(Answer done) { request("loadFriends", "friend/game/get", {}, done); }

void RecordCalls::recommendedFriends(const std::string& nickName, Answer done)
{
    // An empty nickname sends no search field at all.
    request("loadFriends", "friend/recomm/list/get", nickName.empty() ? Json() : Json{{"nickSearch", nickName}}, done);
}

void RecordCalls::acceptFriends(Answer done) { request("loadFriends", "friend/invite/list/get", {}, done); }

void RecordCalls::mailList(Answer done) { request("loadFriends", "message/get", {}, done); }

// Game 2 asks for "rank/2/get".
void RecordCalls::miniGameTotalRanking(int bonusGameType, Fetched done) { askForRanking(path("rank/{}/get", bonusGameType), done); }

void RecordCalls::miniGameFriendRanking(int bonusGameType, Fetched done) { askForRanking(path("rank/{}/friend/get", bonusGameType), done); }

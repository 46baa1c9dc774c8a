// Friends and the tickets they send each other. A refusal undoes nothing in the other's account, so every rule is checked first.
#include "devserver/call.h"
#include "devserver/rewards.h"

namespace devserver {
namespace {

// Answers the friend routes by comparing two accounts: the caller's and the one found by named().
// An invitation is kept only in the asker's invited set, while a friendship is kept in the friends
// sets of both. relation() turns these sets into one value, which the lists filter by and which
// most rules test. The handlers that change something first pass their checks through require,
// each with its own refusal code, and then write to one or both accounts. Tickets travel as mails,
// and ticketSent remembers when they went out.
constexpr int AlreadyFriends = -4, AlreadyAsked = -6, NeverAsked = -6, ListFull = -10;
constexpr int NoFriend = -2, AlreadySent = -4, NoGiftsLeft = -6;
constexpr size_t MostFriends = 50, MostRecommended = 10;
constexpr int GiftsPerDay = 20;

// friendRow sends the value itself as "state", so the order of the names is part of the answer's
// format.
enum Relation { Stranger, Friend, Asked, Asking, Oneself };

// Seen from the player's side. If account 3 holds 7 in its invited set, relation(3, 7) is Asked
// and relation(7, 3) is Asking. Friendship is tested before invitations, and Asked wins should
// both have invited each other.
Relation relation(const Account& player, const Account& other)
{
    if (other.idx == player.idx) return Oneself;
    if (player.friends.contains(other.idx)) return Friend;
    return player.invited.contains(other.idx) ? Asked : other.invited.contains(player.idx) ? Asking : Stranger;
}

// Zero for someone who has had no ticket yet, which passes the time check in sendTicket at once.
Time nextTicket(const Account& player, Serial to) { return player.ticketSent.contains(to) ? player.ticketSent.at(to) + Day : 0; }

int giftsLeft(const Account& player, Time now)
{
    // The day is a sliding one, not a calendar day: 3 tickets sent within the last Day leave 17.
    // One time per recipient is enough for the count, because sendTicket refuses a second ticket
    // to the same friend within that Day.
    return GiftsPerDay - std::ranges::count_if(player.ticketSent, [now](auto& sent) { return now < sent.second + Day; });
}

// Another player, as this one sees them.
Json friendRow(const Account& player, const Account& other)
{
    return {
        {"userid", concat(other.idx)},
        {"nickName", other.nickname},
        {"selectCharCode", other.mainCharacter()},
        {"lastLoginDate", other.lastLogin},
        {"userLevel", other.level},
        {"subChapterCount", other.subChapters.size()},
        {"nextChapter", other.nextChapter},
        {"ticketExpire", nextTicket(player, other.idx)},
        {"state", relation(player, other)},
    };
}

Json rowsOf(const Call& call, Relation wanted, size_t most = SIZE_MAX)
{
    Json rows = Json::array();
    for (auto& [idx, other] : call.world.accounts) {
        // Players without a nickname are left out of the recommendations only; friends and
        // requests are listed even if nameless.
        const bool hidden = other.login.withdrawn || (wanted == Stranger && other.nickname.empty());
        if (!hidden && relation(call.player(), other) == wanted && rows.size() < most) rows.push_back(friendRow(call.player(), other));
    }
    return rows;
}

// The one whom the path names.
Account& named(const Call& call)
{
    // Refusing the player's own number here means that no handler below has to deal with Oneself.
    const auto found = call.world.accounts.find(call.number(0));
    require(found != call.world.accounts.end() && !found->second.login.withdrawn && found->first != call.player().idx, Unknown);
    return found->second;
}

// Both lists count, since a friendship fills a place in each. It is tested on asking and again on
// accepting, as either list may have filled up in between.
bool haveRoom(const Account& one, const Account& other) { return one.friends.size() < MostFriends && other.friends.size() < MostFriends; }

// Clears the invitations in both directions, so none outlives the friendship. It does not look at
// the limit: the callers ask haveRoom first.
void befriend(Account& one, Account& other)
{
    one.invited.erase(other.idx);
    other.invited.erase(one.idx);
    one.friends.insert(other.idx);
    other.friends.insert(one.idx);
}

void listFriends(Call& call)
{
    // Accepting comes before the answer is built, so that new friends already appear in it. A
    // resident for whom there is no room stays in the invited set until a later call.
    Account& player = call.player();
    // The residents have said yes by the time the player looks again.
    for (auto& [idx, other] : call.world.accounts)
        if (other.login.kind == Login::Resident && player.invited.contains(idx) && haveRoom(player, other)) befriend(player, other);
    call.response = {
        {"friendData", rowsOf(call, Friend)},
        {"friendTicketCount", giftsLeft(player, call.world.now)},
        {"yappoData", {{"inviteCount", 0}}},
    };
}

void recommendOrSearch(Call& call)
{
    if (!call.has("nickSearch")) {
        call.response["friendData"] = rowsOf(call, Stranger, MostRecommended);
        return;
    }
    const std::string name = engine::lowerCase(call.text("nickSearch"));
    const Account* found =
        call.world.find([&](auto& other) { return !other.login.withdrawn && engine::lowerCase(other.nickname) == name; });
    // An empty search would match an account that has no nickname yet, hence the second test.
    // Without a match the client gets an empty object.
    call.response["searchData"] = found && !name.empty() ? friendRow(call.player(), *found) : Json::object();
}

void listRequests(Call& call) { call.response = {{"friendData", rowsOf(call, Asking)}, {"inviteData", rowsOf(call, Asked)}}; }

void request(Call& call)
{
    const Account& other = named(call);
    require(relation(call.player(), other) != Friend, AlreadyFriends);
    // Covers both directions: it also refuses when the other has already asked, in which case the
    // player should accept instead.
    require(relation(call.player(), other) == Stranger, AlreadyAsked);
    require(haveRoom(call.player(), other), ListFull);
    call.player().invited.insert(other.idx);
}

void accept(Call& call)
{
    Account& other = named(call);
    require(relation(call.player(), other) != Friend, AlreadyFriends);
    require(relation(call.player(), other) == Asking, NeverAsked);
    require(haveRoom(call.player(), other), ListFull);
    befriend(call.player(), other);
}

// The invitation lies in the other's account. erase returns how many it removed, so 0 means there
// was none, and nothing has changed when the refusal comes.
void decline(Call& call) { require(named(call).invited.erase(call.player().idx), NeverAsked); }

void cancelRequest(Call& call)
{
    // The other may have accepted in the meantime; then the player learns that they are friends,
    // not that the invitation is missing.
    require(relation(call.player(), named(call)) != Friend, AlreadyFriends);
    require(call.player().invited.erase(call.number(0)), NeverAsked);
}

void removeFriend(Call& call)
{
    // Taken out of the other's set first: if nothing was there, the refusal comes before the
    // player's own set is touched.
    require(named(call).friends.erase(call.player().idx), NoFriend);
    call.player().friends.erase(call.number(0));
}

// The value has no colon, and grant() in the mail routes reads a bare number as tickets.
void mailTicket(World& world, const Account& from, Account& to)
{
    world.sendMail(to, {.type = Mail::Ticket, .code = TicketMail, .value = "1", .sender = from.idx});
}

void sendTicket(Call& call)
{
    Account &player = call.player(), &other = named(call);
    require(relation(player, other) == Friend, NoFriend);
    // Two limits apply: one ticket per friend in a Day, with the exact end of the Day allowed, and
    // GiftsPerDay for all friends together.
    require(call.world.now >= nextTicket(player, other.idx), AlreadySent);
    require(giftsLeft(player, call.world.now) > 0, NoGiftsLeft);
    player.ticketSent[other.idx] = call.world.now;
    if (other.login.kind == Login::Resident)
        mailTicket(call.world, other, player); // they have no use for it, and return the favour
    else
        mailTicket(call.world, player, other);
    // Read after the new time was stored, so it is now plus one Day.
    call.response["ticketExpire"] = nextTicket(player, other.idx);
}

} // namespace

const std::vector<Route> FriendRoutes{
    {"friend/game/get", listFriends},
    {"friend/recomm/list/get", recommendOrSearch},
    {"friend/invite/list/get", listRequests},
    {"friend/invite/me/get", [](Call& call) { call.response["friendData"] = rowsOf(call, Asked); }},
    {"friend/yappo/#/invite/post", [](Call&) {}}, // there is no social platform to pass it on to
    {"friend/#/invite/post", request},
    {"friend/#/post", accept},
    {"friend/#/invite/delete", decline},
    {"friend/#/invite/me/delete", cancelRequest},
    {"friend/#/delete", removeFriend},
    {"friend/#/ticket/game/post", sendTicket},
    {"friend/#/ticket/yappo/post", sendTicket},
};

} // namespace devserver

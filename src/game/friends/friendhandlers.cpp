/*
 * Carries out what the friend buttons ask for. A click reaches FriendHandler, which passes its
 * person to one of the functions here; most of them go through ask to the server and change the
 * lists of friends() only when it has agreed. The rows on the page follow those lists, so nothing
 * here touches the display beyond popups. An invitation changes local data alone.
 */
#include "game/friends/friendhandlers.h"
#include "game/api/userdataserver.h"
#include "game/base/adbrixmanager.h"
#include "game/base/gameinfo.h"
#include "game/guide/texts.h"
#include "game/menu/mainhandlermanager.h"
#include "game/menu/menupagecontroller.h"
#include "game/menu/menuquestions.h"
#include "game/progress/friendmanager.h"
#include "game/resources/gamesound.h"
#include "game/ui/askpopupwrapper.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr MenuText IsNowAFriend{69}, HasBeenAsked{71}, AskToInvite{93}, AskToRemove{94}, WasRemoved{95}, TooManyFriends{96},
    AskToSendTicket{99}, RequestCancelled{362};
constexpr ErrorText AlreadyFriends{0}, NoSuchRequest{1}, TryAgain{2}, TheirListIsFull{7}, NoFriend{20}, AlreadySent{21}, AlreadyAsked{31},
    NoGiftsLeft{32};
constexpr auto DoneSound = "Sound_13", TicketSound = "Sound_07";
constexpr int SentToday = -4;

using Person = Ref<FriendData>;
using Call = void (UserDataServer::*)(const std::string&, RecordCalls::Answer);

void tell(const std::string& text) { popups().showMessagePopup(text); }

// Calls the server about somebody. A refusal is told in the words of its code.
void ask(Call call, const Person& person, RefusalWords refusals, std::function<void(const Reply&)> granted)
{
    // The table came by value, so this entry for the codes a caller did not list goes into a copy
    // of its own.
    refusals[AnyOther] = TryAgain();
    // Captures by value, because the answer comes after ask has returned; the copied Ref keeps the
    // person alive until then.
    const auto answered = [=](const Reply& reply) {
        if (reply.ok()) return granted(reply);
        messageRefusal(reply, refusals);
        // The same code, -4, stands for another refusal in the other calls, hence the check of
        // which call it was. Here the server knows of a ticket that the local data lacks, so the
        // person is brought up to date as if it had just been sent.
        if (call != &UserDataServer::sendTicket || reply.code() != SentToday) return;
        person->sendLastTime(gameInfo().getGameServerTime());
        person->update();
    };
    (api().*call)(person->id, {&friends(), answered});
}

bool hasRoom()
{
    // The player's own entry makes the comparison strict. With a limit of 50, 51 entries are 50
    // friends and no room, while 50 entries leave room for one more.
    const bool full = std::ssize(friends().getGameFreindList().getList()) > FriendManager::MAX_ACCEPT; // the player is among them
    if (full) notiPopup(TooManyFriends());
    return !full;
}

void takeOff(const Person& person, std::initializer_list<FriendManager::ListType> lists)
{
    for (const int list : lists) friends().getFriendDataList(list)->removeFriendData(*person);
}

void accept(const Person& person)
{
    retention("friendsGet_enter");
    if (!hasRoom()) return;
    ask(&UserDataServer::acceptFriend, person, {{-4, AlreadyFriends()}, {-6, NoSuchRequest()}}, [person](const Reply&) {
        effectSound(DoneSound);
        tell(concat(person->nick, ' ', IsNowAFriend()));
        friends().getGameFreindList().inserFriendData(person);
        takeOff(person, {FriendManager::FR_ACCEPT, FriendManager::FR_MY_REQUEST, FriendManager::FR_REQUEST});
        // Has to follow the insertion, so that the new friend is ranked too. The friends' list on
        // the page waits a step before it adds the row, for the same reason.
        friends().setUserRanking();
    });
}

void request(const Person& person)
{
    if (!hasRoom()) return;
    ask(&UserDataServer::reuqestFriend, person, {{-4, AlreadyFriends()}, {-6, AlreadyAsked()}, {-10, TheirListIsFull()}},
        [person](const Reply&) {
            tell(concat(person->nick, ' ', HasBeenAsked()));
            // The person may have been picked from the recommendations or from a search, so both
            // lists give them up.
            takeOff(person, {FriendManager::FR_REQUEST, FriendManager::FR_FIND});
            friends().getMyRequestList().inserFriendData(person);
        });
}

void reject(const Person& person)
{
    // Goes to the server directly, not through ask, so this function has no words for a refusal.
    // The person leaves the received requests when the callback runs.
    api().rejectFriend(person->id, {&friends(), [person] { takeOff(person, {FriendManager::FR_ACCEPT}); }});
}

void cancel(const Person& person)
{
    ask(&UserDataServer::cancelRequestFriend, person, {{-4, AlreadyFriends()}, {-6, NoSuchRequest()}}, [person](const Reply&) {
        effectSound(DoneSound);
        tell(RequestCancelled(person->nick));
        takeOff(person, {FriendManager::FR_ACCEPT, FriendManager::FR_MY_REQUEST});
    });
}

void removeFriend(const Person& person)
{
    const auto answered = [person](const Reply& reply) {
        // On a refusal the friend stays in the list and nothing is said.
        if (!reply.ok()) return;
        tell(person->name + WasRemoved());
        takeOff(person, {FriendManager::FR_GAME});
    };
    // Runs only if the player confirms. The question belongs to the current menu visit, the
    // server's answer to friends(), whose list it changes.
    const auto remove = [=] { api().removeFriend(person->id, {&friends(), answered}); };
    askPopup(concat(person->nick, ' ', AskToRemove()), {menu().visit(), remove});
}

void sendTicket(const Person& person)
{
    const auto sent = [person](const Reply& reply) {
        // The reply counts in seconds, the game in milliseconds: 1,800 becomes 1,800,000. A zero
        // gives no time of its own, and the wait then lasts until midnight.
        const double until = json::number(reply.response, "ticketExpire") * 1000;
        person->ticketExpireTime(until ? until : gameInfo().getMidnightTime());
        person->update();
        friends().friendTicketCount(friends().friendTicketCount() - 1);
    };
    const auto send = [=] {
        effectSound(TicketSound);
        ask(&UserDataServer::sendTicket, person, {{-2, NoFriend()}, {SentToday, AlreadySent()}, {-6, NoGiftsLeft()}}, sent);
    };
    askPopup(person->isYappoFriend ? "" : concat(person->nick, ' ', AskToSendTicket()), {menu().visit(), send});
}

// On the social platform, of which the server hears nothing.
void invite(const Person& person)
{
    const auto send = [person] {
        // With no server to wait for, the time and the count change as soon as the player
        // confirms.
        effectSound(DoneSound);
        person->sendLastTime(gameInfo().getGameServerTime());
        friends().inviteCount(friends().inviteCount() + 1);
        friends().getFriendInviteList().update();
        person->update();
    };
    askPopup(person->name + AskToInvite(), {menu().visit(), send});
}

// The function is a template argument, so each action yields a handler type of its own, which is
// what add needs to tell them apart. A click without a person does nothing.
template <void (*action)(const Person&)> struct FriendHandler : IMainHandler {
    void run() override
    {
        if (const Person person = request_.click.friendData) action(person);
    }
};

} // namespace

void registerFriendHandlers()
{
    using namespace HandlerType;
    handlers().add<FriendHandler<accept>>(ACEEPT_FIREND);
    handlers().add<FriendHandler<request>>(REQUEST_FRIEND);
    handlers().add<FriendHandler<reject>>(REJECT_FRIEND);
    handlers().add<FriendHandler<cancel>>(CANCEL_FRIEND);
    handlers().add<FriendHandler<removeFriend>>(REMOVE_FRIEND);
    handlers().add<FriendHandler<sendTicket>>(SEND_TICKET);
    handlers().add<FriendHandler<invite>>(INVITE_FRIEND);
}

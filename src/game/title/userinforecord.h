#pragma once
#include "game/player/userdata.h"
#include "game/server/reply.h"
#include "game/title/titlesceneevent.h"

// The account that was last signed in on this device. For a guest it is the only key to their progress.
struct UserInfoRecord {
    std::string guestId{};  // a guest's id or a member's e-mail address
    std::string guestIdx{}; // the account's index at the game server
    std::string userToken{};
    bool facebook = false;

    static UserInfoRecord load();
    bool save() const;
    bool isSaved() const { return !guestId.empty() && !guestIdx.empty(); }
    bool isMember() const { return checkEmailId(guestId); }
};

// Takes the account server's reply to a login. If it admits the player, the account, completed from the reply, is stored and becomes
// the one that plays, and the device forgets what it has kept of another player. If not, nothing changes. An account that cannot be
// stored would be lost at the next start: it does not play, and the player has been told.
enum class SignIn { Admitted, Refused, NotStored };
[[nodiscard]] SignIn signIn(UserInfoRecord account, const Reply&);

// Tells the player why the account server has refused a login by e-mail.
void notiLoginRefusal(const Reply&);

// The account server's result codes. Unlike the game server it knows one success only, `ERROR_NONE`.
enum AccountErrorCode {
    WRONG_PASSWORD = -1,
    ID_TAKEN = -4,
    UNKNOWN_ID = -1001,
    OTHER_KIND_OF_ACCOUNT = -1004,
    NO_EMAIL_ID = -1005,
    MALFORMED_PASSWORD = -1006,
    ACCOUNT_LOCKED = -1007,
    ACCOUNT_WITHDRAWN = -1008,
};

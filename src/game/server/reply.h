#pragma once
#include "game/base/prelude.h"
#include <map>

// The result codes that mean the same for every call. All others are the business of whoever asked.
enum ServerErrorCode {
    ERROR_NONE = 0,
    ERROR_SESSION_INVALID = -3,
    ERROR_ACCOUNT_RESTRICTED = -51,
    ERROR_MAINTENANCE_NOTICE = -202, // a success, with maintenance announced
    ERROR_NO_RESULT = -9999,         // never sent: the reply was empty or had no result code block
};

// What either server has answered. Read its members with `json::`; nothing in them can be trusted to be there.
struct Reply {
    Json resultCode, response;
    std::string body; // the whole text, for what a call puts beside `response`

    int code() const { return resultCode.is_object() ? json::integer(resultCode, "errorCode") : ERROR_NO_RESULT; }
    // The one test of success.
    bool ok() const { return code() == ERROR_NONE || code() == ERROR_MAINTENANCE_NOTICE; }
    // The player has been told and is on the way to the title: the caller stops without a word of its own.
    bool signedOut() const { return code() == ERROR_SESSION_INVALID || code() == ERROR_ACCOUNT_RESTRICTED; }
};

// Tells the player why a call was refused: in the caller's words for its code, or else by the code itself.
//     if (!reply.ok()) return notiRefusal(reply, {{-4, AlreadyFriends()}, {-6, NoSuchRequest()}});
// `ERROR_NONE` stands for a success that has not brought what it should have. A player who is being signed out has been told already:
// then it is silent, and `closed` hears nothing.
void notiRefusal(const Reply&, const std::map<int, std::string>& words = {}, Callback<> closed = {});
constexpr int AnyOther = 1;                           // in the words: all codes that are not named
void notiErrorCode(int code, Callback<> closed = {}); // by the code alone

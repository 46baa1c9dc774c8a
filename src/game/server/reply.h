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
    // The transport has told the player, who is on the way to the title.
    bool signedOut() const { return code() == ERROR_SESSION_INVALID || code() == ERROR_ACCOUNT_RESTRICTED; }
};

// What a refusal means to the player, by its code. Of a code that is not named they hear nothing, nor of a reply without a result.
//     if (!reply.ok()) return messageRefusal(reply, {{-4, AlreadyFriends()}, {-6, NoSuchRequest()}});
using RefusalWords = std::map<int, std::string>;
constexpr int AnyOther = 1; // in the words: all codes that are not named

// `closed` runs once the player has read it, and also where there was nothing to read.
void notiRefusal(const Reply&, const RefusalWords&, Callback<> closed = {});    // in "noti_popup"
void messageRefusal(const Reply&, const RefusalWords&, Callback<> closed = {}); // in "stringPopup"
void notiErrorCode(int code);                                                   // the bare code, for the few screens that show it

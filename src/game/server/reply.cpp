#include "game/server/reply.h"
#include "game/base/dialogs.h"
#include "game/guide/texts.h"

constexpr MenuText ContactSupport{85}, FailedWithCode{86};

void notiErrorCode(int code, Callback<> closed)
{
    dialogs().notice(concat(FailedWithCode(), code, "\n", ContactSupport()), std::move(closed));
}

void notiRefusal(const Reply& reply, const std::map<int, std::string>& words, Callback<> closed)
{
    if (reply.signedOut()) return;
    const int code = reply.ok() ? ERROR_NONE : reply.code();
    const auto known = words.contains(code) ? words.find(code) : words.find(AnyOther);
    if (known == words.end()) return notiErrorCode(code ? code : ERROR_NO_RESULT, std::move(closed));
    dialogs().notice(known->second, std::move(closed));
}

/*
 * Turns a refused reply into a dialog worded by the caller; both entry points share `tell` and
 * differ only in the dialog they pass it.
 */
#include "game/server/reply.h"
#include "game/base/dialogs.h"
#include "game/guide/texts.h"

constexpr MenuText ContactSupport{85}, FailedWithCode{86};

void notiErrorCode(int code)
{
    if (code != ERROR_NO_RESULT) dialogs().notice(concat(FailedWithCode(), code, "\n", ContactSupport()), {});
}

namespace {

void tell(const Dialogs::Hook<Callback<>>& dialog, const Reply& reply, const RefusalWords& words, Callback<> closed)
{
    const int code = reply.code();
    // With words for -4 and `AnyOther`, code -4 gets its own text and -6 the general one; without
    // `AnyOther`, -6 shows no dialog.
    const auto known = words.contains(code) ? words.find(code) : words.find(AnyOther);
    if (reply.ok() || code == ERROR_NO_RESULT || known == words.end()) return engine::answerLater(closed);
    dialog(known->second, std::move(closed));
}

} // namespace

void notiRefusal(const Reply& reply, const RefusalWords& words, Callback<> closed)
{
    tell(dialogs().notice, reply, words, std::move(closed));
}

void messageRefusal(const Reply& reply, const RefusalWords& words, Callback<> closed)
{
    tell(dialogs().message, reply, words, std::move(closed));
}

#pragma once
#include "engine/net/http.h"
#include "game/api/userdataserver.h"
#include "game/server/tsmanager.h"

// How the files of this room make a call.

// Each "{}" becomes the next value, which stays one step of the path whatever it holds.
template <class... A> std::string path(std::string pattern, const A&... steps)
{
    ((pattern = engine::replaceFirst(std::move(pattern), "{}", engine::percentEncode(concat(steps)))), ...);
    return pattern;
}

// `handle` waits in the name of the account, so it runs whatever has become of the page that asked.
template <class Handle> void request(std::string_view service, std::string url, const Json& body, Handle handle)
{
    transport().excute(service, std::move(url), body, {&player(), std::move(handle)});
}

// The same for a caller who does not see the reply and so could not tell that the player is being signed out.
template <class Handle> void requestUnlessSignedOut(std::string_view service, std::string url, const Json& body, Handle handle)
{
    request(service, std::move(url), body, [handle](const Reply& reply) {
        if (!reply.signedOut()) handle(reply);
    });
}

// A success that has brought something.
inline bool delivered(const Reply& reply) { return reply.ok() && reply.response.is_object(); }

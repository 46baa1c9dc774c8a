#pragma once
#include "engine/net/http.h"
#include "game/player/playerdatamanager.h"
#include "game/server/tsmanager.h"

// How the game API and the record managers make a call.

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

// Whether a profile, a card or an item holds anything that can be read. One that does not would turn the player's own into noughts.
inline bool isRecord(const Json& sent)
{
    return sent.is_object() && std::ranges::any_of(sent, [](const Json& value) { return value.is_number() || value.is_string(); });
}

// A success that has brought something.
inline bool delivered(const Reply& reply) { return reply.ok() && reply.response.is_object(); }

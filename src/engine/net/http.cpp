/*
 * Keeps an entry for each request until its reply is back. The transfer thread does the work and
 * an errand brings the reply to `finish`, while a check on each frame reports progress and cancels
 * requests whose owner has ended.
 */
#include "engine/net/http.h"
#include "engine/net/transfer.h"
#include "engine/system/crypto.h"

namespace engine {

Http::Http() { Loop::getInstance().frame.on(this, &Http::watch); }

Http::~Http() = default;

void Http::send(HttpRequest request, Done done, Progress progress)
{
    if (!thread_) thread_ = std::make_unique<TransferThread>();
    // A list, because `finish` holds on to this position while other entries come and go.
    const auto waiting = waiting_.insert(waiting_.end(), {make<TransferState>(), std::move(done), std::move(progress)});
    const auto finish = [this, waiting](HttpResponse& response) {
        // The entry is gone before `done` runs, so that may send further requests.
        Waiting last = std::move(*waiting);
        waiting_.erase(waiting);
        // Bytes that came since the last frame would otherwise go unreported.
        if (response.ok()) last.report();
        last.done(response);
    };
    const auto handOver = [errand = Errand(), finish = Done(this, finish)](HttpResponse response) {
        errand.post([finish, response = std::move(response)]() mutable { finish(response); });
    };
    thread_->add(std::make_unique<Transfer>(std::move(request), waiting->state, handOver));
}

void Http::watch()
{
    for (auto& waiting : waiting_) {
        waiting.report();
        // The exchange makes sure that the thread is woken once per request, not on every frame.
        if (waiting.abandoned() && !waiting.state->cancelled.exchange(true)) thread_->wake();
    }
}

void Http::Waiting::report()
{
    const int64_t received = state->received;
    if (!abandoned() && std::exchange(reported, received) != received) progress(received, state->total);
}

std::string percentEncode(std::string_view text)
{
    constexpr std::string_view Plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
    const bool dots = text == "." || text == "..";
    std::string encoded;
    // Works byte by byte, so "é" in UTF-8 becomes "%C3%A9", and ".." becomes "%2E%2E".
    for (const char& c : text) encoded += !dots && Plain.find(c) != Plain.npos ? std::string{c} : "%" + upperCase(toHex({&c, 1}));
    return encoded;
}

} // namespace engine

/*
 * Carries HTTP requests with libcurl on one background thread. `add` queues a transfer under the
 * mutex; `run` takes the queue over, starts each transfer on the shared multi handle, lets libcurl
 * work and hands its results to `complete`. Arriving bytes reach `receive` from within
 * `curl_multi_perform`. A transfer ends in `finish`, which reports and marks it as over, and the
 * loop then destroys it. Progress and the wish to cancel pass between the threads through the
 * atomics of the shared state.
 */
#include "engine/net/transfer.h"
#include "engine/system/device.h"
#include <arpa/inet.h>
#include <utility>

namespace engine {

using Clock = std::chrono::steady_clock;

struct Address {
    std::string scheme, host;

    bool loopback() const
    {
        in_addr number{};
        return host == "localhost" || host == "[::1]"
            || (inet_pton(AF_INET, host.c_str(), &number) == 1 && ntohl(number.s_addr) >> 24 == 127);
    }
};

// Read by the parser that will make the connection, so that the two cannot disagree about "http://127.0.0.1@elsewhere/".
static Address readAddress(const std::string& url)
{
    const std::unique_ptr<CURLU, void (*)(CURLU*)> parsed(curl_url(), curl_url_cleanup);
    // `c_str()` ends at a null byte, so only the part before it would be judged. The empty address
    // returned here has no scheme, and `mayBeAsked` refuses it.
    if (url.find('\0') != url.npos || curl_url_set(parsed.get(), CURLUPART_URL, url.c_str(), 0) != CURLUE_OK) return {};
    const auto part = [&](CURLUPart which) {
        char* text = nullptr;
        curl_url_get(parsed.get(), which, &text, 0);
        const std::unique_ptr<char, void (*)(void*)> owned(text, curl_free);
        return lowerCase(text ? text : "");
    };
    return {part(CURLUPART_SCHEME), part(CURLUPART_HOST)};
}

static bool isOnThisMachine(const std::string& url) { return readAddress(url).loopback(); }

bool isWithinReach(const std::string& url) { return Device::getInstance().online(isOnThisMachine(url)); }

bool mayBeAsked(const std::string& url)
{
    const Address address = readAddress(url);
    return address.scheme == "https" || (address.scheme == "http" && address.loopback());
}

Transfer::Transfer(HttpRequest request, Ref<TransferState> state, Finished finished, Ref<NewFile> file)
    : request_(std::move(request)), state_(std::move(state)), finished_(std::move(finished)), file_(std::move(file))
{
}

Transfer::~Transfer() { release(); }

// The easy handle leaves the multi handle before it is freed, and the header list goes last
// because the easy handle uses it. The exchanges leave null behind, so the destructor may run this
// again after `follow`.
void Transfer::release()
{
    if (multi_) curl_multi_remove_handle(std::exchange(multi_, nullptr), easy_);
    curl_easy_cleanup(std::exchange(easy_, nullptr));
    curl_slist_free_all(std::exchange(headers_, nullptr));
}

template <class T> T Transfer::info(CURLINFO which) const
{
    T value = 0;
    curl_easy_getinfo(easy_, which, &value);
    return value;
}

bool Transfer::succeeds() const { return info<long>(CURLINFO_RESPONSE_CODE) / 100 == 2; }

void Transfer::start(CURLM* multi)
{
    if (!mayBeAsked(request_.url)) return finish("the address is neither https nor on this machine");

    for (const auto& [name, value] : request_.headers) {
        const std::string line = value.empty() ? name + ";" : name + ": " + value; // the library leaves "name:" out
        if (line.find_first_of("\r\n\0", 0, 3) != line.npos) return finish("a header holds a line break");
        headers_ = curl_slist_append(headers_, line.c_str());
    }
    headers_ = curl_slist_append(headers_, "Expect:"); // a long body goes out without first asking for leave

    easy_ = curl_easy_init();
    curl_easy_setopt(easy_, CURLOPT_URL, request_.url.c_str());
    curl_easy_setopt(easy_, CURLOPT_HTTPHEADER, headers_);
    curl_easy_setopt(easy_, CURLOPT_WRITEFUNCTION, &Transfer::receive);
    curl_easy_setopt(easy_, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(easy_, CURLOPT_PRIVATE, this);
    curl_easy_setopt(easy_, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy_, CURLOPT_ERRORBUFFER, reason_);
    curl_easy_setopt(easy_, CURLOPT_ACCEPT_ENCODING, ""); // whatever the library can unpack
    if (const char* trusted = std::getenv("SSL_CERT_FILE")) curl_easy_setopt(easy_, CURLOPT_CAINFO, trusted); // as other programs do
    if (isOnThisMachine(request_.url)) curl_easy_setopt(easy_, CURLOPT_PROXY, "");
    if (request_.body) {
        // libcurl does not copy the body, so `request_` has to keep it until the handle is
        // released. The explicit size lets it contain null bytes.
        curl_easy_setopt(easy_, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request_.body->size()));
        curl_easy_setopt(easy_, CURLOPT_POSTFIELDS, request_.body->data());
        // When a kept connection breaks, the library quietly sends the request again. A purchase must not be made twice.
        curl_easy_setopt(easy_, CURLOPT_FRESH_CONNECT, 1L);
        curl_easy_setopt(easy_, CURLOPT_FORBID_REUSE, 1L);
    }
    if (curl_multi_add_handle(multi, easy_) != CURLM_OK) return finish("the request could not be started");
    multi_ = multi;
    lastMove_ = Clock::now();
}

// Returning anything but `count` makes libcurl break off with a write error, which then arrives in
// `complete`. With `maxBytes` at 1000 and 900 bytes stored, a piece of 200 would make 1100:
// `tooLong_` is set and the piece is dropped. A file has no such limit.
size_t Transfer::receive(char* bytes, size_t, size_t count, void* transfer)
{
    auto& self = *static_cast<Transfer*>(transfer);
    if (!self.succeeds()) return count; // nobody reads what a redirection or a failure has to say
    self.tooLong_ = !self.file_ && self.body_.size() + count > self.request_.maxBytes;
    if (self.tooLong_ || (self.file_ && !self.file_->write({bytes, count}))) return 0;
    if (!self.file_) self.body_.append(bytes, count);
    self.state_->total = std::max<int64_t>(self.info<curl_off_t>(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T), 0);
    self.state_->received = self.received_ += count;
    return count;
}

void Transfer::watch()
{
    if (over_) return;
    // Uploaded bytes and headers count too, so a long upload does not pass for silence. Any change
    // counts, not just growth, as a redirection starts a new handle at zero.
    const int64_t moved =
        info<curl_off_t>(CURLINFO_SIZE_UPLOAD_T) + info<long>(CURLINFO_HEADER_SIZE) + info<curl_off_t>(CURLINFO_SIZE_DOWNLOAD_T);
    if (std::exchange(moved_, moved) != moved) lastMove_ = Clock::now();
    if (state_->cancelled)
        finish("cancelled");
    else if (Clock::now() - lastMove_ > std::chrono::duration<double>(request_.idleSeconds))
        finish("the connection fell silent");
}

void Transfer::complete(CURLcode result)
{
    // Asked first, because `result` would only speak of the write error that `receive` provoked.
    if (tooLong_) return finish("the reply is too long");
    // One code stands for a wrong, an expired and an untrusted certificate; only the library's own words tell which.
    if (result == CURLE_PEER_FAILED_VERIFICATION && *reason_) return finish(reason_);
    if (result != CURLE_OK) return finish(curl_easy_strerror(result));
    // `next` belongs to the easy handle; the `std::string` parameter copies it before `follow`
    // releases that handle. A request with a body or headers of its own is not sent on, so a 302
    // ends it as "status 302".
    if (const char* next = info<char*>(CURLINFO_REDIRECT_URL); next && isDownload()) return follow(next);
    finish(succeeds() ? "" : concat("status ", info<long>(CURLINFO_RESPONSE_CODE)));
}

// Not left to the library, so that every address on the way meets the rule of `start`.
void Transfer::follow(std::string url)
{
    constexpr int MostRedirections = 5;
    if (++redirections_ > MostRedirections) return finish("too many redirections");
    if (isOnThisMachine(url) && !isOnThisMachine(request_.url)) return finish("a redirection leads onto this machine");
    // Kept aside because `release` clears `multi_`.
    CURLM* const multi = multi_;
    release();
    request_.url = std::move(url);
    start(multi);
}

// Runs on the transfers' thread. `over_` keeps `watch` from reporting a second time, and the loop
// erases the transfer in the same round. Without an easy handle the status is 0.
void Transfer::finish(std::string error)
{
    over_ = true;
    HttpResponse response{.status = easy_ ? int(info<long>(CURLINFO_RESPONSE_CODE)) : 0, .error = std::move(error)};
    if (response.ok()) response.body = std::move(body_);
    finished_(std::move(response));
}

TransferThread::TransferThread()
{
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi_ = curl_multi_init();
    thread_ = std::thread(&TransferThread::run, this);
}

TransferThread::~TransferThread()
{
    // The flag is set before the wake-up, so the woken loop sees it. Joining comes before the
    // cleanup because the transfers in `run` take their handles off `multi_` as they are
    // destroyed.
    ending_ = true;
    wake();
    thread_.join();
    curl_multi_cleanup(multi_);
    curl_global_cleanup();
}

void TransferThread::add(std::unique_ptr<Transfer> transfer)
{
    const std::lock_guard lock(mutex_);
    added_.push_back(std::move(transfer));
    wake();
}

void TransferThread::run()
{
    constexpr int BusyMilliseconds = 100, IdleMilliseconds = 3'600'000;
    std::vector<std::unique_ptr<Transfer>> running;
    while (!ending_) {
        // The lock covers the exchange alone. `start` may call `finished_`, and a callback that
        // adds another transfer would otherwise lock the mutex twice.
        std::unique_lock lock(mutex_);
        auto added = std::exchange(added_, {});
        lock.unlock();
        for (auto& transfer : added) running.emplace_back(std::move(transfer))->start(multi_);

        int count = 0;
        curl_multi_perform(multi_, &count);
        while (const CURLMsg* message = curl_multi_info_read(multi_, &count)) {
            Transfer* transfer = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
            // `message` must not be used after this call: a redirection removes the handle, and
            // the message is gone with it.
            transfer->complete(message->data.result);
        }
        for (auto& transfer : running) transfer->watch();
        std::erase_if(running, [](auto& transfer) { return transfer->over(); });
        // The short wait lets `watch` notice cancelling and silence while the network is quiet. A
        // wake-up sent before the poll begins still ends it, so a transfer added in between does
        // not wait an hour.
        curl_multi_poll(multi_, nullptr, 0, running.empty() ? IdleMilliseconds : BusyMilliseconds, nullptr);
    }
}

} // namespace engine

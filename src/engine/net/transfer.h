#pragma once
#include "engine/net/http.h"
#include "engine/system/newfile.h"
#include <atomic>
#include <curl/curl.h>
#include <mutex>
#include <thread>

namespace engine {

// All that the game's thread and the transfers' thread share of a request.
struct TransferState {
    std::atomic<int64_t> received = 0, total = 0;
    std::atomic<bool> cancelled = false;
};

// One request on the wire. Once it is added, the transfers' thread has it to itself, and calls `finished` there.
class Transfer {
public:
    using Finished = std::function<void(HttpResponse)>;

    // What arrives goes into the file, if there is one, and else into the response, which may not be longer than the request allows.
    Transfer(HttpRequest, Ref<TransferState>, Finished, Ref<NewFile> file = {});
    ~Transfer();
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    void start(CURLM*);
    void watch(); // gives up on a request that is cancelled or has fallen silent
    void complete(CURLcode);
    bool over() const { return over_; }

private:
    static size_t receive(char* bytes, size_t, size_t count, void* transfer);
    bool isDownload() const { return !request_.body && request_.headers.empty(); }
    bool succeeds() const; // by its status
    void release();
    void follow(std::string url);
    void finish(std::string error);
    template <class T> T info(CURLINFO) const;

    HttpRequest request_;
    const Ref<TransferState> state_;
    const Finished finished_;
    const Ref<NewFile> file_;
    CURLM* multi_ = nullptr;
    CURL* easy_ = nullptr;
    curl_slist* headers_ = nullptr;
    Bytes body_;
    char reason_[CURL_ERROR_SIZE] = "";
    int redirections_ = 0;
    int64_t received_ = 0, moved_ = 0;
    std::chrono::steady_clock::time_point lastMove_;
    bool tooLong_ = false, over_ = false;
};

// Drives all transfers, and sleeps while there are none. Those still under way when it ends are broken off.
class TransferThread {
public:
    TransferThread();
    ~TransferThread();

    void add(std::unique_ptr<Transfer>);
    void wake() { curl_multi_wakeup(multi_); }

private:
    void run();

    CURLM* multi_;
    std::mutex mutex_;
    std::vector<std::unique_ptr<Transfer>> added_;
    std::atomic<bool> ending_ = false;
    std::thread thread_;
};

} // namespace engine

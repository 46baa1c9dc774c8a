#pragma once
#include "engine/net/http.h"
#include "engine/system/files.h"

namespace engine {

// Brings a list of files from their addresses onto the disk, each whole or not at all. The next request goes out as soon as a file is
// written, without waiting for a step. A file that does not arrive is asked for again after a second. After three more tries in which
// no other came either, without a network, or if the disk refuses one, no further file is begun; letting it go breaks off those under way.
class FileFetch : public Owner {
public:
    struct File {
        std::string url;
        Path path;
    };
    enum Outcome { Stored, NotReceived, NotWritten };
    using Finished = Callback<size_t /* its place in the list */, Outcome>;

    FileFetch(std::vector<File>, size_t atOnce, Finished);
    ~FileFetch() override;

    Signal<int64_t, int64_t> progress; // bytes so far and in all of a file under way, at most once a step for each

private:
    struct Lane;
    void fetchNext(Lane&, const Errand&);
    void fetch(Lane&, size_t index, const Errand&);
    void fetchAgain(Lane*, size_t index);
    void reportProgress();

    const std::vector<File> files_;
    const Finished finished_;
    const Callback<Lane*, size_t> again_{this, &FileFetch::fetchAgain};
    std::atomic<size_t> next_ = 0;
    std::atomic<int> busy_ = 0; // lanes that have work
    Retries retries_;           // of all lanes together
    std::atomic<bool> stopped_ = false;
    std::vector<std::unique_ptr<Lane>> lanes_; // last: their threads use all of the above
};

} // namespace engine

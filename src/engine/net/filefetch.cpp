/*
 * Shares a list of files among lanes, each of which takes the next index from a common counter
 * when its last file is done. Results and retries travel through errands, while the atomic members
 * let the lanes agree on when to stop.
 */
#include "engine/net/filefetch.h"
#include "engine/core/log.h"
#include "engine/net/transfer.h"

namespace engine {

// One file after another. A thread of its own, so that waiting for the disk holds up no other lane.
struct FileFetch::Lane {
    const Ref<TransferState> state = make<TransferState>();
    int64_t reported = 0;
    TransferThread thread;
};

FileFetch::FileFetch(std::vector<File> files, size_t atOnce, Finished finished)
    : files_(std::move(files)), finished_(this, std::move(finished))
{
    while (lanes_.size() < std::min(atOnce, files_.size())) lanes_.push_back(std::make_unique<Lane>());
    // Set before the first lane starts, because a quick lane may use up the list and lower the
    // count while others are still being started.
    busy_ = lanes_.size();
    for (const auto& lane : lanes_) fetchNext(*lane, Errand());
    Loop::getInstance().frame.on(this, &FileFetch::reportProgress);
}

// Lanes that finish a file during destruction then begin no other.
FileFetch::~FileFetch() { stopped_ = true; }

void FileFetch::fetchNext(Lane& lane, const Errand& errand)
{
    const size_t index = next_++;
    if (stopped_ || index >= files_.size())
        --busy_;
    else
        fetch(lane, index, errand);
}

void FileFetch::fetch(Lane& lane, size_t index, const Errand& errand)
{
    const auto [url, path] = files_[index];
    const auto file = make<NewFile>(path);
    const auto store = [=, this, &lane](const HttpResponse& response) {
        // Only a failed transfer is worth another try; a file that could not be written is not.
        if (!response.ok() && !file->failed()) {
            logWarning("FileFetch", path.filename().native(), ": ", response.error);
            // The lane keeps its index and still counts as busy. The limit grows with the busy
            // lanes: with three, eleven failures in a row are retried and the twelfth gives up.
            if (retries_.another(busy_)) return errand.post([again = again_, &lane, index] { again(&lane, index); });
        }
        const Outcome outcome = !response.ok() && !file->failed() ? NotReceived : file->finish(true) ? Stored : NotWritten;
        // Set before `fetchNext`, which then retires this lane instead of taking another file.
        if (outcome != Stored) stopped_ = true;
        retries_.reset();
        errand.post([finished = finished_, index, outcome] { finished(index, outcome); });
        fetchNext(lane, errand);
    };
    lane.thread.add(std::make_unique<Transfer>(HttpRequest{.url = url}, lane.state, store, file));
}

void FileFetch::fetchAgain(Lane* lane, size_t index)
{
    // Without a network, trying again is pointless, so the whole list stops here.
    if (!isWithinReach(files_[index].url)) {
        stopped_ = true;
        return finished_(index, NotReceived);
    }
    // Another lane may have given up during the pause, hence the second look at `stopped_`.
    Retries::afterPause({this, [this, lane, index] {
                             if (!stopped_) fetch(*lane, index, Errand());
                         }});
}

void FileFetch::reportProgress()
{
    const Finished alive = finished_; // a listener may let it go
    for (size_t i = 0; alive && i < lanes_.size(); ++i) {
        Lane& lane = *lanes_[i];
        const int64_t received = lane.state->received, total = lane.state->total;
        // Reports only what changed, and nothing while the total is still below what has arrived.
        if (std::exchange(lane.reported, received) != received && received <= total) progress.emit(received, total);
    }
}

} // namespace engine

/*
 * Drives the steps of the game thread and carries work to other threads and back. `runJob` queues
 * a job for `Workers`, the job's errand posts the answer to the inbox, and a later `step` takes it
 * out and runs it. The inbox and the job queue each have a mutex; the lists behind `later`,
 * `betweenFrames` and `retire` have none and belong to the game thread. `finish` lets the workers
 * drain their queue before it closes the inbox.
 */
#include "engine/core/loop.h"
#include <cmath>
#include <condition_variable>
#include <ctime>
#include <mutex>
#include <thread>

namespace engine {

// Where other threads leave their news. It outlives the loop while any of them still holds an errand.
struct Inbox {
    std::mutex mutex;
    std::condition_variable quiet;
    std::vector<std::function<void()>> news;
    int errands = 0;
    bool open = true;
};

// Counts as one errand however often its `Errand` is copied, since the copies share it. Its
// reference keeps the inbox alive even after the loop is gone.
struct ErrandTicket {
    explicit ErrandTicket(Ref<Inbox> to) : inbox(std::move(to))
    {
        const std::lock_guard lock(inbox->mutex);
        ++inbox->errands;
    }
    ~ErrandTicket()
    {
        const std::lock_guard lock(inbox->mutex);
        // The lock is released before the member `inbox` goes, so the mutex still exists when it
        // is unlocked.
        if (--inbox->errands == 0) inbox->quiet.notify_all();
    }
    Ref<Inbox> inbox;
};

Errand::Errand() : ticket_(make<ErrandTicket>(Loop::getInstance().inbox_)) { }

void Errand::post(std::function<void()> news) const
{
    Inbox& inbox = *ticket_->inbox;
    const std::lock_guard lock(inbox.mutex);
    if (inbox.open) inbox.news.push_back(std::move(news));
}

// Threads for decoding and for files, started as they are needed. Jobs still waiting at the end are done first: one may be a save.
class Workers {
public:
    struct Job {
        std::function<void()> work, then;
        // Made when the job is queued, so a job that still waits for a thread already keeps the
        // loop busy.
        Errand errand;
    };

    ~Workers()
    {
        {
            const std::lock_guard lock(mutex_);
            // Set under the mutex: otherwise a worker that has just found nothing to do could miss
            // the wake-up and `join` would hang.
            ending_ = true;
        }
        wake_.notify_all();
        for (auto& thread : threads_) thread.join();
    }

    void add(Job job)
    {
        const std::lock_guard lock(mutex_);
        jobs_.push_back(std::move(job));
        // A thread is added only when more jobs wait than threads are idle. The limit is the
        // number of cores held between 2 and 8, so an unknown count, reported as 0, gives 2.
        if (idle_ < jobs_.size() && threads_.size() < std::clamp(std::thread::hardware_concurrency(), 2u, 8u))
            threads_.emplace_back(&Workers::serve, this);
        wake_.notify_one();
    }

private:
    std::optional<Job> next()
    {
        std::unique_lock lock(mutex_);
        ++idle_;
        wake_.wait(lock, [this] { return ending_ || !jobs_.empty(); });
        --idle_;
        // Only the end gets here with no jobs, so whatever was queued is done before a worker
        // stops.
        if (jobs_.empty()) return {};
        Job job = std::move(jobs_.front());
        jobs_.pop_front();
        return job;
    }

    void serve()
    {
        while (auto job = next()) {
            job->work();
            // `work` rides along unused so that its captures are destroyed on the game thread. The
            // job's own errand is dropped after this post, so `settle` cannot see zero errands
            // before the answer is in the inbox.
            job->errand.post([work = std::move(job->work), then = std::move(job->then)] { then(); });
        }
    }

    std::mutex mutex_;
    std::condition_variable wake_;
    std::deque<Job> jobs_;
    std::vector<std::thread> threads_;
    size_t idle_ = 0;
    bool ending_ = false;
};

Loop::Loop() : inbox_(make<Inbox>()), workers_(std::make_unique<Workers>()) { }

// Defined here because the `unique_ptr` needs the complete `Workers` to delete it.
Loop::~Loop() = default;

void Loop::useSteppedClock()
{
    steppedNow_ = lastStep_ = std::ceil(now());
    // Makes `unixTime` start at `SteppedStart`: with the clock at 13, the epoch is 13 less and the
    // sum comes out even.
    steppedEpoch_ = SteppedStart - lastStep_;
}

double Loop::now() const
{
    return steppedNow_ ? *steppedNow_ : std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start_).count();
}

double Loop::measureSleep()
{
#ifdef CLOCK_BOOTTIME
    const auto read = [](clockid_t clock) {
        timespec time{};
        clock_gettime(clock, &time);
        return time.tv_sec * 1e3 + time.tv_nsec / 1e6;
    };
    // The first clock counts time asleep and the second does not, so the difference is the sleep
    // since boot.
    return read(CLOCK_BOOTTIME) - read(CLOCK_MONOTONIC);
#else
    return 0;
#endif
}

double Loop::slept() const { return steppedNow_ ? steppedSleep_ : measureSleep() - sleptBefore_; }

double Loop::unixTime() const
{
    if (steppedNow_) return steppedEpoch_ + *steppedNow_ + steppedSleep_;
    return std::chrono::duration<double, std::milli>(std::chrono::system_clock::now().time_since_epoch()).count();
}

void Loop::step()
{
    if (steppedNow_) *steppedNow_ += 1000 / frameRate;
    const double last = std::exchange(lastStep_, now());

    std::vector<std::function<void()>> news;
    {
        const std::lock_guard lock(inbox_->mutex);
        // Taken out under the lock but run without it, as news may post again or drop an errand,
        // and both lock this mutex.
        news.swap(inbox_->news);
    }
    // Emptied before anything runs, so a call that is put off during this step waits for the next
    // one.
    const auto putOff = std::exchange(later_, {});
    for (auto& tell : news) tell();
    for (auto& call : putOff) call();

    frame.emit(steppedNow_ ? 1 / frameRate : (lastStep_ - last) / 1000);

    while (!between_.empty()) {
        // Moved out first because the call may add more; those still run in this step.
        const auto call = std::move(between_.front());
        between_.pop_front();
        call();
    }
    releaseRetired();
}

bool Loop::settle(std::chrono::milliseconds limit)
{
    std::unique_lock lock(inbox_->mutex);
    // The wait releases the mutex, so other threads can post and finish meanwhile. False means
    // that the limit passed first.
    return inbox_->quiet.wait_for(lock, limit, [this] { return inbox_->errands == 0; });
}

void Loop::finish()
{
    ending_.request_stop();
    // Joins the threads while the inbox is still open and unlocked, as their last jobs post to it.
    workers_ = nullptr;
    // Outlives the lock below: destroying the news may drop errands, which lock the same mutex.
    std::vector<std::function<void()>> unheard;
    {
        const std::lock_guard lock(inbox_->mutex);
        inbox_->open = false;
        unheard.swap(inbox_->news);
    }
    later_.clear();
    between_.clear();
}

void Loop::releaseRetired()
{
    while (!retired_.empty()) std::exchange(retired_, {}); // a destructor may retire more
}

void later(Callback<> call)
{
    if (call) Loop::getInstance().later_.push_back(std::move(call));
}

void betweenFrames(Callback<> call)
{
    if (call) Loop::getInstance().between_.push_back(std::move(call));
}

void retire(Ref<const void> thing)
{
    // Uses `find` because things may be retired when no loop is left; then the reference is simply
    // dropped here.
    if (auto* loop = Services::find<Loop>()) loop->retired_.push_back(std::move(thing));
}

void runJob(std::function<void()> work, std::function<void()> then)
{
    if (auto& workers = Loop::getInstance().workers_)
        workers->add({std::move(work), std::move(then), {}});
    else
        work(); // the game is ending: nobody is left to tell
}

} // namespace engine

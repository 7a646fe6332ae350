/*
 * Reads wished pictures on a worker thread and keeps them until the game's thread takes them.
 * `want` queues a job, `work` picks it up and stores the result, and `take` removes it, waiting or
 * reading by itself if need be. One mutex guards the list, and `changed` wakes either side
 * whenever jobs or results change.
 */
#include "engine/draw/read_ahead.h"

#include <algorithm>
#include <condition_variable>
#include <exception>
#include <list>
#include <mutex>
#include <optional>
#include <thread>

namespace qv
{

namespace
{

// Checked before a read begins, so the last picture may go beyond it.
constexpr int64_t mostWaiting = 6'000'000; // pixels that are read and not taken yet
constexpr int64_t longUnwanted = 10;       // frames

// A job waits while `begun` is false, is with the worker while `begun` is true and `read` is
// empty, and is finished once `read` has a value, be it a picture or an error.
struct Job {
    PictureWish wish;
    int64_t wanted; // in this frame
    bool begun = false;
    std::optional<Result<PictureFile>> read;
};

int64_t pixelsOf(const Job& job)
{
    const bool held = job.read && job.read->ok();
    return held ? int64_t{(*job.read)->bitmap.width} * (*job.read)->bitmap.height : 0;
}

} // namespace

struct ReadAhead::State {
    // Needs no lock, as the worker does not touch it.
    int64_t frame = 0;
    std::thread worker; // from the first wish on
    std::mutex mutex;   // for all below
    std::condition_variable changed;
    std::list<Job> jobs;
    bool ends = false;

    std::list<Job>::iterator find(const PictureWish& wish)
    {
        return std::find_if(jobs.begin(), jobs.end(), [&](const Job& job) { return job.wish == wish; });
    }

    /// From the end, for the game's thread takes them from the start.
    Job* next()
    {
        int64_t waiting = 0;
        for (const Job& job : jobs)
            waiting += pixelsOf(job);
        const auto found =
            std::find_if(jobs.rbegin(), jobs.rend(), [](const Job& job) { return !job.begun; });
        return found == jobs.rend() || waiting > mostWaiting ? nullptr : &*found;
    }

    template <class Which>
    void drop(Which which)
    {
        const std::lock_guard lock(mutex);
        // What is being read belongs to the worker.
        if (std::erase_if(
                jobs, [&](const Job& job) { return job.begun == job.read.has_value() && which(job); }) > 0)
            changed.notify_all();
    }

    void work()
    {
        std::unique_lock lock(mutex);
        while (!ends) {
            Job* job = next();
            if (!job) {
                changed.wait(lock);
                continue;
            }
            job->begun = true; // from now on nobody else removes it
            // A copy, because `forget` may blank the job's wish while the file is read without the
            // lock.
            const PictureWish wish = job->wish;
            lock.unlock();
            std::optional<Result<PictureFile>> read;
            // An exception that left the thread would end the program, so it becomes a failed
            // result for whoever takes the picture.
            try {
                read = readPicture(wish);
            } catch (const std::exception& error) {
                read = fail(error.what());
            }
            lock.lock();
            job->read = std::move(read);
            changed.notify_all();
        }
    }
};

ReadAhead::ReadAhead() : state_(std::make_unique<State>()) {}

ReadAhead::~ReadAhead()
{
    {
        const std::lock_guard lock(state_->mutex);
        // Under the lock, so that the worker cannot check `ends`, miss the change and then sleep
        // through the notification. The join below waits for a read in progress, as the worker
        // still uses the state.
        state_->ends = true;
    }
    state_->changed.notify_all();
    if (state_->worker.joinable())
        state_->worker.join();
}

bool ReadAhead::want(const PictureWish& wish)
{
    State& s = *state_;
    const std::lock_guard lock(s.mutex);
    if (const auto job = s.find(wish); job != s.jobs.end()) {
        job->wanted = s.frame;
        return job->read.has_value();
    }
    s.jobs.push_back({wish, s.frame});
    // The new thread first waits for the mutex, which is held until this method returns.
    if (!s.worker.joinable())
        s.worker = std::thread([&s] { s.work(); });
    s.changed.notify_all();
    return false;
}

Result<PictureFile> ReadAhead::take(const PictureWish& wish)
{
    State& s = *state_;
    {
        std::unique_lock lock(s.mutex);
        if (const auto job = s.find(wish); job != s.jobs.end()) {
            if (job->begun)
                s.changed.wait(lock, [&] { return job->read.has_value(); });
            // Empty if the worker had not begun. The job is removed all the same, so that it is
            // not read twice, and the file is read below without the lock.
            auto read = std::move(job->read);
            s.jobs.erase(job);
            // Taking a picture may bring the waiting pixels under the limit, so the worker has to
            // look again.
            s.changed.notify_all();
            if (read)
                return std::move(*read);
        }
    }
    return readPicture(wish);
}

void ReadAhead::nextFrame()
{
    ++state_->frame;
    // A job last wanted in frame 5 survives frame 15 and goes in frame 16.
    state_->drop([&](const Job& job) { return state_->frame - job.wanted > longUnwanted; });
}

void ReadAhead::forget()
{
    // `drop` locks the mutex itself, so the lock below must come after it.
    state_->drop([](const Job&) { return true; });
    const std::lock_guard lock(state_->mutex);
    for (Job& job : state_->jobs)
        job.wish = {}; // nobody will find what is still being read
}

} // namespace qv

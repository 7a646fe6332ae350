#pragma once

#include "client/rules/countdown.h"
#include "server/call.h"

namespace qv::server
{

/// What one worker does: he builds or upgrades, clears a plot, or opens a chest.
class Job
{
public:
    /// By the map id of the building, of the plot ("12000_7") or of the chest ("12001_101").
    Job(Player& owner, MapId id) : owner_(&owner), id_(std::move(id)) {}
    /// All that run, the one that ends first in front.
    static std::vector<Job> allOf(Player& owner);

    const MapId& id() const { return id_; }
    /// Its entry of `worker_line`.
    Value line() const;
    /// The row that holds its countdown.
    const Value& row() const;
    /// As the client shows and prices them: under an hourglass they pass faster than the clock's.
    int64_t secondsLeft() const;
    int64_t end() const { return countdown().build_end_time; }

    /// Refuses when no worker is free.
    void start(int64_t seconds);
    /// Ends it now, due or not, with all that it brings.
    void finish(Call& call);

private:
    friend void speedUpWorkers(Player& player);
    std::vector<std::string> path() const;
    Countdown countdown() const;
    void save(Countdown countdown);

    Player* owner_;
    MapId id_;
};

/// An hourglass for all workers; one that still runs is made longer.
void speedUpWorkers(Player& player);
/// Answers whether more of them run.
bool finishDueJobs(Call& call, Player& player);

/// The diamonds for one more worker; nothing when he has all.
std::optional<int64_t> priceOfNextWorker(const Player& player);

} // namespace qv::server

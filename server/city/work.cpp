/*
 * Runs the workers' jobs, each of which is an entry in `worker_line` plus a countdown in the row
 * of its building, plot or chest. `start` adds the entry and saves the countdown, `finish` removes
 * the entry and brings the rewards, and `finishDueJobs` does so for those whose time is over. The
 * end of a job is stored, not reckoned anew at each reading, so a change of the workers' hourglass
 * must save every running job again. A mine's production is pushed back to the end of its work by
 * the same saving.
 */
#include "server/city/work.h"

#include "client/rules/prices.h"
#include "client/tables/config_settings.h"
#include "client/tables/item_ids.h"
#include "server/city/chests.h"
#include "server/city/production.h"
#include "server/goals/deeds.h"
#include "server/shop/vip_cards.h"

#include <algorithm>

namespace qv::server
{

namespace
{

SpeedUp workersSpeedUp(const Player& player)
{
    return {player["worker_speed_time"].toInt(), player["worker_speed_cd"].toInt()};
}

/// Each kind of row has its own names for the same countdown.
struct CountdownFields {
    const char *start, *length, *spedUp, *end;
};

CountdownFields fieldsOf(const MapId& id)
{
    if (id.buildingId() == LandBuildId)
        return {"start_time", "expand_cd", "speed_time_complete", "end_time"};
    if (id.buildingId() == BoxBuildId)
        return {"start_time", "box_cd", "speed_time_complete", "end_time"};
    return {"build_start_time", "build_cd", "build_speed_time_complete", "build_end_time"};
}

/// A mine makes nothing while it is worked on, and what is left of its speed-up waits as well.
void rest(Building mine, int64_t from, int64_t to)
{
    // With work from 1000 to 1600 and a speed-up that would end at 1200, production resumes at
    // 1600 and the 200 seconds left run from there. If the end is moved later, both move along
    // with it.
    mine.setAction("startTime", to);
    const SpeedUp speedUp = speedUpOf(mine);
    if (const int64_t left = speedUp.secondsWithin(from, speedUp.end()); left > 0) {
        mine.set("speed_time", to);
        mine.set("speed_duration", left);
    }
}

} // namespace

std::vector<Job> Job::allOf(Player& owner)
{
    std::vector<Job> jobs;
    for (const Value& line : owner["worker_line"].items()) {
        if (line[0] == "land" || line[0] == "map_box")
            jobs.emplace_back(owner, MapId(line[0] == "land" ? LandBuildId : BoxBuildId, line[1]));
        else
            jobs.emplace_back(owner, MapId(line[1].toText()));
    }
    // `finishDueJobs` sets the player's clock to each end in turn and relies on this order; jobs
    // that end together keep their order in the line.
    std::ranges::stable_sort(jobs, {}, &Job::end);
    return jobs;
}

Value Job::line() const
{
    // `start` stores this value and `finish` erases whatever equals it, so its form must match the
    // entries that `allOf` reads.
    if (id_.buildingId() == LandBuildId || id_.buildingId() == BoxBuildId)
        return Value::list({id_.buildingId() == LandBuildId ? "land" : "map_box", checkint(id_.which())});
    return Value::list({"build", id_.text()});
}

std::vector<std::string> Job::path() const
{
    if (id_.buildingId() == LandBuildId)
        return {"land_expanding", id_.which()};
    if (id_.buildingId() == BoxBuildId)
        return {"map_box", "box_list", id_.which()};
    return {"buildings", id_.text()};
}

const Value& Job::row() const { return owner_->at(path()); }

Countdown Job::countdown() const
{
    Countdown countdown;
    countdown.take(row());
    return countdown;
}

int64_t Job::secondsLeft() const { return countdown().secondsLeft(owner_->now(), workersSpeedUp(*owner_)); }

void Job::save(Countdown countdown)
{
    // The end takes in the workers' hourglass as the record holds it now, so a new hourglass has
    // to be written before any job is saved.
    const int64_t end = countdown.end(workersSpeedUp(*owner_));
    const CountdownFields fields = fieldsOf(id_);
    Value changed = row();
    changed.set(fields.start, countdown.build_start_time);
    changed.set(fields.length, countdown.build_cd);
    changed.set(fields.spedUp, countdown.build_speed_time_complete);
    changed.set(fields.end, end);
    owner_->setIn(path(), changed);
    if (row()["action"].has("startTime") && owner_->building(id_).is("collect"))
        rest(owner_->building(id_), countdown.build_start_time, end);
}

void Job::start(int64_t seconds)
{
    Value lines = (*owner_)["worker_line"];
    // Checked before anything is written, so a refusal leaves both the line and the row as they
    // were.
    require(std::ssize(lines.items()) < (*owner_)["worker_line_num"].toInt(), Refused::noFreeWorker);
    lines.push(line());
    owner_->set("worker_line", lines);
    save({.build_start_time = owner_->now(), .build_cd = seconds});
}

// Works out everything from the row, so the countdown is corrected while the row still exists; for
// a plot the row itself goes afterwards. Each kind of job then brings its own reward.
void Job::finish(Call& call)
{
    Player& owner = *owner_;
    Value::Items lines = owner["worker_line"].items();
    std::erase(lines, line());
    owner.set("worker_line", Value::list(lines));
    // Clients reckon the end from the length and the latest speed-up. Where that is not the plain sum, the
    // length has to go, or the work would seem to run again once a later speed-up takes that one's place.
    if (const Countdown was = countdown(); was.build_start_time + was.build_cd > owner.now())
        save({.build_start_time = std::min(was.build_end_time, owner.now())});

    if (id_.buildingId() == LandBuildId) {
        const int64_t plot = checkint(id_.which());
        // With its row gone from `land_expanding`, the plot is one of the `clearedPlots` and can
        // be built on.
        owner.setIn(path(), {});
        owner.give("exp", expansionOf(plot).value().exp);
        leaveLandChest(call, owner, plot);
    } else if (id_.buildingId() == BoxBuildId) {
        emptyMapChest(owner, id_.which());
    } else if (const Building building = owner.building(id_); building.is("landBox")) {
        announceLandChest(owner, id_, emptyLandChest(building));
    } else {
        // The level was already raised when the work began, so an upgrade from 4 to 5 finds the
        // building at 5 and takes the experience listed under 4.
        owner.give("exp", upgradeOf(building.row(), building.level() - 1).exp);
        did(owner, "upgrade");
    }
}

void speedUpWorkers(Player& player)
{
    // Read before the fields are overwritten, since the jobs still have to be credited with what
    // it gave them.
    const SpeedUp earlier = workersSpeedUp(player);
    const int64_t seconds = ConfigHelp::getHourglassEffect(workLineHourglass).seconds;
    const bool extends = earlier.runs(player.now());
    player.set("worker_speed_time", extends ? earlier.start : player.now());
    player.set("worker_speed_cd", extends ? earlier.seconds + seconds : seconds);
    for (Job& job : Job::allOf(player)) {
        Countdown countdown = job.countdown();
        // A longer hourglass keeps its start, so its window still covers the time already passed.
        // A new one has a new window, and without this credit the jobs would lose what the earlier
        // one had saved them.
        if (!extends)
            countdown.credit(earlier, player.now());
        job.save(countdown);
    }
}

bool finishDueJobs(Call& call, Player& player)
{
    // Kept aside because `goTo` changes what `player.now()` answers; the clock is put back after
    // the loop.
    const int64_t now = player.now();
    for (Job& job : Job::allOf(player))
        if (job.end() <= now) {
            player.goTo(job.end()); // his cards may have run out since
            job.finish(call);
        }
    player.goTo(now);
    return !player["worker_line"].empty();
}

std::optional<int64_t> priceOfNextWorker(const Player& player)
{
    constexpr int64_t prices[] = {0, 100, 500, 1000, 2000}; // by how many he has
    // With 1 hired worker the next costs 100, with 4 it costs 2000, and with 5 there is no price
    // any more.
    const auto has = static_cast<size_t>(hiredWorkers(player));
    return has < std::size(prices) ? std::optional(prices[has]) : std::nullopt;
}

} // namespace qv::server

/*
 * Keeps the workers, what they are busy with, the plots of land and the workers' speed-up. Server
 * data replaces the stored lists, and remaining times are worked out against SERVERTIME() when
 * asked for. A work line turns its kind and id into a map id, by which its time is looked up; the
 * number of free workers and the cost of finishing early rest on that. A plot counts as being
 * cleared while it has a work line and time left.
 */
#include "client/player/record/work.h"

#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/rules/figure.h"
#include "client/runtime/events/game_event_names.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/diamond_prices.h"
#include "client/tables/item_ids.h"

#include <algorithm>

namespace qv::record
{

MapId WorkLine::mapId() const
{
    if (kind == "land")
        return {LandBuildId, checkint(id)};
    if (kind == "map_box")
        return {BoxBuildId, checkint(id)};
    return MapId(readText(id));
}

void Work::setWorkerLineNum(int64_t workers, bool notify)
{
    worker_line_num_ = workers;
    if (notify)
        announce(GameEvent::EVENT_CLEAN_ONE_WORK_LINE);
}

void Work::setConstructionWorker(const Value& lines, bool notify)
{
    // Without lines the list stays, yet the event is still raised if asked for. A line without
    // items has no kind or id to read and is skipped.
    if (!lines.isNone()) {
        worker_line_.clear();
        for (const auto& [key, line] : entriesOf(lines))
            if (!line.items().empty())
                worker_line_.push_back({readText(line[0]), line[1]});
    }
    if (notify)
        announce(GameEvent::EVENT_CLEAN_ONE_WORK_LINE);
}

Work::Workers Work::getFreeConstructionWorker(bool countAll) const
{
    const int64_t working = std::ranges::count_if(
        worker_line_, [&](const WorkLine& line) { return countAll || getWorkerTime(line.mapId()) > 0; });
    // There can be more lines than workers: 3 at work with 2 workers gives 2 busy and 0 free, not
    // -1.
    const int64_t busy = std::min(working, worker_line_num_);
    return {.isAnyFree = busy < worker_line_num_, .busy = busy, .free = worker_line_num_ - busy};
}

int64_t Work::getWorkerTime(const MapId& id) const
{
    if (const Building building = user().getBuildByBid(id))
        return std::max<int64_t>(building->getBuildingTimeShow(), 0);
    // A plot is among the buildings only once the map has drawn it.
    return id.buildingId() == LandBuildId ? secondsToClear(checkint(id.which())) : 0;
}

int64_t Work::getCleanOneWorkerCost(const MapId& building) const
{
    int64_t seconds = getWorkerTime(building);
    // Without a building the shortest time above 0 is sought: 300, 0 and 120 give 120, since 0
    // means that the work is over.
    if (!building)
        for (const WorkLine& line : worker_line_)
            if (const int64_t left = getWorkerTime(line.mapId());
                left > 0 && (seconds == 0 || left < seconds))
                seconds = left;
    return seconds > 0 ? getDiamondsByNeedTime(static_cast<double>(seconds), "build") : 0;
}

// Started at 1000 with a length of 600, it has 400 left at 1200 and gives -100 at 1700.
int64_t Work::getIsWorkerSpeed() const { return worker_speed_time_ + worker_speed_cd_ - SERVERTIME(); }

int64_t Work::secondsToClear(int64_t plot) const
{
    return std::max<int64_t>(figureOf(getLandExpandingById(plot)["end_time"]) - SERVERTIME(), 0);
}

std::vector<int64_t> Work::getLandingList() const
{
    std::vector<int64_t> plots;
    for (const WorkLine& line : worker_line_)
        if (line.kind == "land" && secondsToClear(checkint(line.id)) > 0)
            plots.push_back(checkint(line.id));
    return plots;
}

std::vector<int64_t> Work::getLandList() const
{
    // Works on a copy, so land_list_ keeps the plots being cleared: 1, 2 and 3 with 2 in work give
    // 1 and 3.
    std::vector<int64_t> plots = land_list_;
    for (const int64_t plot : getLandingList())
        std::erase(plots, plot);
    return plots;
}

void Work::setLandList(const Value& plots) { land_list_ = readNumbers(plots); }

Value Work::getLandExpandingById(int64_t plot) const { return entryOr(land_expanding_, plot); }

void Work::setLandExpanding(const Value& rows)
{
    land_expanding_.clear();
    for (const auto& [plot, row] : entriesOf(rows))
        if (row.isMap())
            land_expanding_[checkint(plot)] = row;
}

void Work::addLand() const { announceWithUid(GameEvent::EVENT_QV_EXTEND_LAND); }

void Work::addIsPushLandBox(int64_t plot)
{
    // Entered before the event, so that a listener asking getIsPushLandBox() already gets true.
    landBoxList_.insert(plot);
    announce(GameEvent::EVENT_PUSH_LAND_BOX, Value::map({{"landId", plot}}));
    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec28);
}

} // namespace qv::record

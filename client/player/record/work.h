#pragma once

#include "client/player/record/part.h"
#include "client/rules/map_id.h"
#include "client/rules/speed_up.h"

#include <map>
#include <set>
#include <vector>

namespace qv::record
{

/// What a worker is busy with.
struct WorkLine {
    std::string kind; // "land", "map_box", or any other word for a building
    Value id;         // of the plot or the chest, or the building's map id

    MapId mapId() const;
};

/// The workers, and the land that they clear.
class Work : public Part<Work>
{
public:
    int64_t getWorkerLineNum() const { return worker_line_num_; }
    void setWorkerLineNum(int64_t workers, bool notify = true);
    /// Of the busy ones.
    const std::vector<WorkLine>& getWorkerLine() const { return worker_line_; }
    /// From a list of [kind, id]; nothing leaves them as they are.
    void setConstructionWorker(const Value& lines, bool notify);

    struct Workers {
        bool isAnyFree = false;
        int64_t busy = 0;
        int64_t free = 0;
    };
    /// With `countAll` a worker whose time is up is busy until the server has said that he is done.
    Workers getFreeConstructionWorker(bool countAll = false) const;
    /// Seconds until the work on it ends.
    int64_t getWorkerTime(const MapId& building) const;
    /// The diamonds for finishing that work at once, without a building the work that ends first; 0 for none.
    int64_t getCleanOneWorkerCost(const MapId& building = {}) const;

    /// The workers' hourglass: its start and its length.
    int64_t getWorkerSpeedTime() const { return worker_speed_time_; }
    void setWorkerSpeedTime(int64_t time) { worker_speed_time_ = time; }
    int64_t getWorkerSpeedCd() const { return worker_speed_cd_; }
    void setWorkerSpeedCd(int64_t seconds) { worker_speed_cd_ = seconds; }
    SpeedUp workLineSpeedUp() const { return {worker_speed_time_, worker_speed_cd_}; }
    /// The seconds that it still runs; 0 or less when it does not.
    int64_t getIsWorkerSpeed() const;

    /// Plots: all that are his, those still being cleared, and those that can be built on.
    const std::vector<int64_t>& getLandListAll() const { return land_list_; }
    std::vector<int64_t> getLandingList() const;
    std::vector<int64_t> getLandList() const;
    void setLandList(const Value& plots);
    /// By plot: the row of its countdown, from which the map makes a building.
    const std::map<int64_t, Value>& getLandExpanding() const { return land_expanding_; }
    Value getLandExpandingById(int64_t plot) const;
    void setLandExpanding(const Value& rows);
    /// Lets the map draw its land anew.
    void addLand() const;

    /// Whether the chest of a plot has been pushed since the login.
    bool getIsPushLandBox(int64_t plot) const { return landBoxList_.contains(plot); }
    void addIsPushLandBox(int64_t plot);

private:
    int64_t secondsToClear(int64_t plot) const;

    int64_t worker_line_num_ = 1;
    std::vector<WorkLine> worker_line_;
    int64_t worker_speed_time_ = 0;
    int64_t worker_speed_cd_ = 0;
    std::vector<int64_t> land_list_;
    std::map<int64_t, Value> land_expanding_;
    std::set<int64_t> landBoxList_;
};

} // namespace qv::record

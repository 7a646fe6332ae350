#pragma once

#include "client/player/build_item_model.h"
#include "client/player/record/buildings.h"

#include <optional>
#include <vector>

namespace qv
{

/// One offer of the store, as it was when its page was listed: the building at level 1.
class BuildStoreItemModel : public BuildItemModel
{
public:
    using Reason = record::Buildings::Reason;

    explicit BuildStoreItemModel(int64_t buildingId);

    /// The first thing that stands in its way; nothing when it can be built and paid.
    std::optional<Reason> reason() const;
    bool isNeedLevel() const { return reason() == Reason::needLevel; }
    bool isBuildLimit() const { return reason() == Reason::buildLimit; }
    /// The level of the main city that allows one more.
    int64_t getNeed() const { return obstacle_ ? obstacle_->need : 0; }

    /// How many stand in the city.
    int64_t getHadBuildOfLimitNum() const { return inCity_; }
    /// How many the main city allows now; -1 for any number.
    int64_t allowedCount() const { return allowed_; }

    // Of a building that only comes as a reward.
    bool isTypeOfLimit() const { return isLimitBuild(); }
    int64_t getCount() const { return bought_.count; }
    int64_t getFreeNum() const { return bought_.unplaced; }
    int64_t getCanBuildOfLimitNum() const { return bought_.count - inCity_; }
    bool isCanBuildOfLimitNum() const { return getCanBuildOfLimitNum() > 0; }

private:
    std::optional<record::Buildings::Obstacle> obstacle_;
    record::Buildings::Bought bought_;
    int64_t inCity_, allowed_;
};

/// What the own player may put on his map. Its pages are "army", "build", "mt", "dec", "attack", and "limit"
/// for what he has won. It keeps nothing: all is read from the tables and his record.
namespace BuildStoreModel
{

/// By ascending id.
std::vector<int64_t> getNewBuildList(std::string_view kind);
/// What can be built first, then by what stands in the way.
std::vector<BuildStoreItemModel> getStoreBuilds(std::string_view kind);
/// How many more his main city allows of "army", "build" or "mt"; for any other kind, of all three.
int64_t getBuildCanBuildNum(std::string_view kind = {});

/// Counts by thing, of a reward whose answer does not tell the stock: its limited buildings join that.
void onAddNewBuilds(const Value& awards);

} // namespace BuildStoreModel

} // namespace qv

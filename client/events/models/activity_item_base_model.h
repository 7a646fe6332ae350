#pragma once

#include "client/runtime/events/callback.h"
#include "client/tables/rows/activity_row.h"

#include <optional>

namespace qv
{

/// Of an activity's key; a blank row for one that the table lacks.
const ActivityCommonGroupRow& activityGroupOf(std::string_view key);

/// What every entry of the activity centre has, the shop too.
class ActivityItemBaseModel : public Lifetime
{
public:
    ActivityItemBaseModel(Value data, std::string key);
    virtual ~ActivityItemBaseModel() = default;

    const std::string& getKey() const { return key_; }
    const Value& getData() const { return data_; }
    bool isShop() const;
    /// The player has opened it before.
    virtual bool getIsFirstOpen() const { return true; }

    std::string getName() const;
    std::string getTitle() const;
    std::string getDesc() const;
    /// Pictures; empty where it has none.
    const std::string& getBannerIcon() const { return detail_.banner_icon; }
    const std::string& getDengLong() const { return detail_.bg; }
    const std::string& getAwardIcon() const { return detail_.award_icon; }
    const std::string& getTitleIcon() const { return detail_.title_icon; }
    virtual std::string getShopBgUrl() const { return {}; }

    int64_t getStartTime() const;
    int64_t getEndTime() const;
    /// Seconds left; below 0 when it is over.
    int64_t getReleaseTime() const;
    bool isNotOpenActivity() const;

    const ActivityCommonGroupRow& getGroupFromConfig() const { return group_; }
    int getGroupSortId() const { return group_.sort; }
    /// It is shown as a page of the shop.
    bool isIntegration() const { return !group_.activity_type.empty() && !group_.integration; }
    bool isProgressShow() const { return group_.show; }
    /// The main city that it needs; 0 for any.
    int getLimitCityLevel() const { return group_.city_level; }
    bool isLimitCityLevel() const;

    const ActivityCommonRow& getActivityCommonConfig() const { return common_; }
    /// The score that a place in its ranking needs.
    int getRankingOpen() const { return common_.ranking_open; }
    int64_t getStageAwardId() const { return data_["stage_award_id"].toInt(); }

private:
    Value data_;
    std::string key_;
    const ActivityCommonRow& common_;
    const ActivityCommonGroupRow& group_;
    const ActivityDetailRow& detail_;
};

} // namespace qv

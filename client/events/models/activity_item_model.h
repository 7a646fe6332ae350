#pragma once

#include "client/events/models/activity_awards.h"
#include "client/events/models/activity_item_base_model.h"
#include "client/events/models/activity_task_model.h"

namespace qv
{

/// An activity in which tasks bring a score, the score brings awards, and players are ranked by it.
/// A row of the ranking is {uid, name, portrait, level, nation_id, score, sociatyName, sid}.
class ActivityItemModel : public ActivityItemBaseModel
{
public:
    /// `player`: {is_init, score, stage_award}; `top1`: the row of the first place.
    ActivityItemModel(Value data, std::string key, const Value& player, Value top1);

    bool getIsFirstOpen() const override { return isOpened_; }
    /// Tells the server, and raises FIRST_INIT.
    void onRequestFirstOpen();

    int64_t getActivityScore() const { return stages_.getScore(); }
    /// That of its last stage.
    int64_t getMaxScore() const;
    ActivityStageAwardsModel& getStageAwardsModel() { return stages_; }
    int getCanGetAwardNums() const { return stages_.getCanGetAwardNums(); }

    /// Without and with a bonus, the richest first.
    std::vector<ActivityTaskModel> getActivityNormalModel() const { return getActivityModelList(false); }
    std::vector<ActivityTaskModel> getActivitySpecialModel() const { return getActivityModelList(true); }
    /// It offers soldiers at half their price.
    bool isHalfPrice() const;

    int64_t getRankingId() const { return getData()["ranking_id"].toInt(); }
    const ActivityRankingModel& getRankingModel() const { return prizes_; }
    /// Nothing while nobody has a place.
    const Value& getTop1() const { return top1_; }
    /// Fetches the ranking, and raises RANKING_FETCHED.
    void onRequestRankingData();
    /// From the best; nothing until it was fetched.
    const std::optional<Value::Items>& getRanking() const { return ranking_; }
    struct Place {
        Value row;
        int64_t place = 0; // from 1
    };
    std::optional<Place> checkIsMine() const;

private:
    std::vector<ActivityTaskModel> getActivityModelList(bool withBonus) const;
    void firstOpened(const Value& answer);
    void ranked(const Value& rows);

    bool isOpened_;
    ActivityStageAwardsModel stages_;
    ActivityRankingModel prizes_;
    Value top1_;
    std::optional<Value::Items> ranking_;
};

} // namespace qv

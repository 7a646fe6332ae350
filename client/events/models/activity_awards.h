#pragma once

#include "client/runtime/events/callback.h"
#include "client/tables/rows/activity_award_row.h"

#include <set>

namespace qv
{

/// The player's score in an activity, and the stages that it passes. Stages count from 1.
class ActivityStageAwardsModel : public Lifetime
{
public:
    using Stage = ActivityCommonStageAwardsRow::Stage;
    enum class Status { notReached = 0, claimable = 1, claimed = 2 };

    /// `player`: {score, stage_award}, as the server tells of him.
    ActivityStageAwardsModel(std::string activity, int64_t stageAwardId, const Value& player);

    int64_t getScore() const { return score_; }
    void setScore(int64_t score) { score_ = score; }

    /// In their order.
    const std::vector<Stage>& getStageConfigFormat() const { return stages_; }
    /// A blank one for a stage that it does not have.
    const Stage& getStageConfig(int64_t stage) const { return atLevel(stages_, stage, Outside::Nothing); }
    /// How many he has reached, and how far he has come towards the next.
    int64_t getStageId() const;
    int64_t getStagePercent() const;

    Status getStageAwardStatus(int64_t stage) const;
    int getCanGetAwardNums() const;
    const std::set<int64_t>& getStageAward() const { return claimed_; }
    void addStageAward(int64_t stage) { claimed_.insert(stage); }
    /// Claims it, and raises STAGE_CLAIMED.
    void onRequestGetAwards(int64_t stage);

private:
    std::string activity_;
    std::vector<Stage> stages_;
    int64_t score_;
    std::set<int64_t> claimed_;
};

/// What the places in the ranking of an activity bring.
class ActivityRankingModel
{
public:
    using Prize = ActivityCommonRankingAwardsRow::Prize;

    explicit ActivityRankingModel(int64_t rankingId);

    /// From the best.
    const std::vector<Prize>& getRankingConfig() const { return prizes_; }
    /// nullptr without any.
    const Prize* getFirstRankingConfig() const { return prizes_.empty() ? nullptr : &prizes_.front(); }

private:
    std::vector<Prize> prizes_;
};

} // namespace qv

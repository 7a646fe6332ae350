#include "client/events/models/activity_awards.h"

#include "client/events/models/activity_names.h"
#include "client/events/rpc_events.h"
#include "client/rules/figure.h"
#include "client/rules/row_or_blank.h"
#include "client/runtime/events/game_event.h"

namespace qv
{
namespace
{

/// As texts, "10" would stand before "2".
template <class Entry>
std::vector<Entry> inOrder(const std::map<std::string, Entry, std::less<>>& byNumber)
{
    std::vector<Entry> entries;
    while (byNumber.contains(concat(entries.size() + 1)))
        entries.push_back(byNumber.at(concat(entries.size() + 1)));
    return entries;
}

} // namespace

ActivityStageAwardsModel::ActivityStageAwardsModel(std::string activity, int64_t stageAwardId,
                                                   const Value& player)
    : activity_(std::move(activity)),
      stages_(inOrder(rowOrBlank<ActivityCommonStageAwardsRow>(stageAwardId).stageConfig)),
      score_(figureOf(player["score"]))
{
    for (const Value& stage : player["stage_award"].items())
        addStageAward(stage.toInt());
}

int64_t ActivityStageAwardsModel::getStageId() const
{
    return std::ranges::count_if(stages_, [&](const Stage& stage) { return stage.stage_score <= score_; });
}

int64_t ActivityStageAwardsModel::getStagePercent() const
{
    const int64_t from = getStageConfig(getStageId()).stage_score;
    const int64_t to = getStageConfig(getStageId() + 1).stage_score;
    return to > from ? checkint(100.0 * static_cast<double>(score_ - from) / static_cast<double>(to - from))
                     : 0;
}

ActivityStageAwardsModel::Status ActivityStageAwardsModel::getStageAwardStatus(int64_t stage) const
{
    if (claimed_.contains(stage))
        return Status::claimed;
    return stage <= getStageId() ? Status::claimable : Status::notReached;
}

int ActivityStageAwardsModel::getCanGetAwardNums() const
{
    int count = 0;
    for (int64_t stage = getStageId(); stage >= 1; --stage)
        count += !claimed_.contains(stage);
    return count;
}

void ActivityStageAwardsModel::onRequestGetAwards(int64_t stage)
{
    const auto claimed = [this, stage] {
        addStageAward(stage);
        GameEvent::dispatchEvent(ActivityNames::STAGE_CLAIMED);
    };
    RpcCode::onGetStageAwards(activity_, stage, {this, claimed});
}

ActivityRankingModel::ActivityRankingModel(int64_t rankingId)
    : prizes_(inOrder(rowOrBlank<ActivityCommonRankingAwardsRow>(rankingId).rankingConfig))
{
}

} // namespace qv

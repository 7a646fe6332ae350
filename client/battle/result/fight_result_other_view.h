#pragma once

#include "client/battle/result/fight_result_base.h"
#include "client/kit/lists/row_list.h"
#include "client/kit/rewards/reward.h"

namespace qv
{

/// The result of the hero town and of the activities: what was won, or how to do better.
class FightResultOtherView : public FightResultBase
{
public:
    /// `again`: offered after a loss, unless it is empty.
    FightResultOtherView(bool isWin, const Value& answer, Callback<> again);

private:
    void showRewards(const Value& answer);

    std::optional<RowList<Reward>> cells_;
};

} // namespace qv

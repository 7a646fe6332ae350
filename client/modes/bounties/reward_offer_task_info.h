#pragma once

#include "client/kit/dialog.h"
#include "client/modes/models/reward_offer_model.h"

namespace qv
{

/// A task at work: what it pays, who is away for it, and for how long.
class RewardOfferTaskInfo : public Dialog
{
public:
    explicit RewardOfferTaskInfo(RewardTask task);

private:
    void showTimeLeft();

    RewardTask task_;
};

} // namespace qv

#pragma once

#include "client/kit/rewards/reward_view.h"

namespace qv
{

/// What the chest of the week holds. Nothing is granted, so nothing flies when it closes.
class AlertRewardItemsView : public RewardView
{
public:
    static Ref<AlertRewardItemsView> show() { return showDialog<AlertRewardItemsView>(); }
    AlertRewardItemsView();
};

} // namespace qv

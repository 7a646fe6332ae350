/*
 * Passes the own player's awards to the reward view, then clears removeFunc so that closing runs
 * nothing.
 */
#include "client/kit/rewards/alert_reward_items_view.h"

#include "client/player/game_user.h"
#include "client/tables/config_help.h"

namespace qv
{

AlertRewardItemsView::AlertRewardItemsView() : RewardView(Value::map({{"awards", ownPlayer().awards}}), {})
{
    removeFunc = {};
    setTitleName(ConfigHelp::getTipStr("task_1001"));
}

} // namespace qv

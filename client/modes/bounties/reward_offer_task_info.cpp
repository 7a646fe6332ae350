/*
 * Shows a task already under way, with its units and a countdown. The constructor lays out what
 * stays the same, and showTimeLeft() renews the text and the bar at each server time event. The
 * dialog stays open when the time runs out.
 */
#include "client/modes/bounties/reward_offer_task_info.h"

#include "client/modes/bounties/bounty_looks.h"
#include "client/modes/models/bounty_unit.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"

namespace qv
{

RewardOfferTaskInfo::RewardOfferTaskInfo(RewardTask task)
    : Dialog("xuanshang/Layer_RewardOffer_Task"), task_(std::move(task))
{
    showBountyTask(ui, task_);
    if (!task_.isForHeroes)
        ui.setText("ttf_units", ConfigHelp::getTipStr("xs_soldiers_away"));
    std::vector<std::unique_ptr<Node>> units;
    for (const auto& [key, count] : task_.player_provide.entries()) {
        // The ids are the keys of the map and come as text, so they are turned into numbers first.
        const int64_t unit = checkint(Value(key));
        units.push_back(create<NodeIconView>(
            NodeIconView::Params{.id = unit, .num = checkint(count), .level = levelFor(task_, unit)}));
    }
    layInRow(ui.child("units"), std::move(units));
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {this, &RewardOfferTaskInfo::showTimeLeft});
    showTimeLeft();
}

void RewardOfferTaskInfo::showTimeLeft()
{
    const int64_t left = task_.endTime() - SERVERTIME();
    ui.setText("ttf_time", left > 0 ? timeFormatNumber(left) : ConfigHelp::getTipStr(2387));
    // The bar grows with the time spent: with a cd_time of 3600 and 900 left it stands at 2700 of
    // 3600. The inner limit keeps it full after the end, the outer one keeps it from going below
    // empty.
    ui.setShare("bar", std::max<int64_t>(task_.cd_time - std::max<int64_t>(left, 0), 0), task_.cd_time);
}

} // namespace qv

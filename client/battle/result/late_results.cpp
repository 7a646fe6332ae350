/*
 * Keeps the results that were answered late and shows one for each call, in the order they came.
 * take() stores them; showNext() removes the first and opens a reward window if there are gains,
 * or else a plain message with the title and the news.
 */
#include "client/battle/result/late_results.h"

#include "base/text.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/rewards/reward.h"
#include "client/kit/rewards/reward_view.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

/// Without what the answer only tells of them, such as the share that is a bonus.
Value gainsIn(const Value& answer)
{
    Value gains = Value::map();
    // A loss is no gain: {"trophy": -14} leaves the map empty, and showNext() then turns to
    // newsIn().
    for (const auto& [thing, count] : answer["awards"].entries())
        if (count.toInt() > 0 && !ConfigHelp::getConfigName(thing).empty())
            gains.set(thing, count);
    // The vouchers stand beside the awards in the answer, not among them.
    if (const int64_t vouchers = answer["trial_coin"].toInt(); vouchers > 0)
        gains.set(voucherKey, vouchers);
    return gains;
}

/// What a battle without loot has changed; empty when that is nothing.
std::string newsIn(const Value& about, const Value& answer)
{
    // The news of a revolt goes first, so its trophies are not mentioned.
    if (about["isRevolt"].toBool())
        return getTipStr(about["isWin"].toBool() ? "3464" : "3467");
    const int64_t trophies = answer["awards"]["trophy"].toInt();
    // The text already speaks of a loss, so -14 is passed as 14.
    return trophies < 0 ? formatText(getTipStr("late_trophies_lost"), -trophies) : "";
}

} // namespace

void LateResults::take(const Value& about, const Value& answer)
{
    if (about.isMap())
        unseen_.push_back({about, answer});
}

void LateResults::showNext()
{
    if (unseen_.empty())
        return;
    // A copy, not a reference: the next line erases the element.
    const auto [about, answer] = unseen_.front();
    unseen_.erase(unseen_.begin());
    const bool isWin = about["isWin"].toBool();
    const std::string title =
        formatText(getTipStr(isWin ? "late_victory" : "late_defeat"), about["name"].toText());
    if (const Value gains = gainsIn(answer); !gains.empty()) {
        RewardView::show(gains, {.limits = answer["awardLimit"]})->setTitleName(title);
        return;
    }
    const std::string news = newsIn(about, answer);
    AlertYesNo::create({.msg = news.empty() ? title : concat(title, "\n", news), .isOnlySure = true});
}

} // namespace qv

/*
 * Works out the figures of a status from its row, its level and an optional trial bonus. Each call
 * computes them anew, and a level passed in takes the place of the model's own for that call.
 */
#include "client/rules/status_model.h"

#include "client/rules/row_or_blank.h"

#include <algorithm>

namespace qv
{

StatusModel::StatusModel(int64_t id, int64_t level, std::optional<TrialBonus> trial)
    : id_(id), row_(&rowOrBlank<StatusRow>(id)), growth_(level), trial_(trial)
{
}

std::string StatusModel::getName() const
{
    return tables().getConfig("status", concat(id_))["name"].toText();
}

double StatusModel::value(AtLevel level) const
{
    const TrialBonus bonus = trial_.value_or(TrialBonus{});
    // The flat bonus is added first, so the percentage raises it too: 10 with a bonus of 2 and 50
    // percent gives (10 + 2) * 1.5 = 18.
    return (growth_.getData(row_->statusup.value, level) + bonus.value) * (1 + bonus.percent * 0.01);
}

double StatusModel::addPercent(AtLevel level) const
{
    return growth_.getData(row_->statusup.attack_add, level);
}

double StatusModel::time(AtLevel level) const
{
    return growth_.getData(row_->statusup.time, level) + (trial_ ? trial_->seconds : 0);
}

double StatusModel::span(AtLevel level) const
{
    if (row_->span.empty()) // it acts once
        return time();
    const auto entry = [&](int place) { return atLevel(row_->span, place, Outside::Nothing); };
    // The entries are a base, a step for each level and a bound: 2, 0.5 and 4 at level 6 make 5,
    // cut to 4. A bound of 0 means none.
    const double seconds = entry(1) + static_cast<double>(level.value_or(getLevel())) * entry(2);
    const double bound = entry(3);
    if (bound == 0)
        return seconds;
    return bound > 0 ? std::min(seconds, bound) : std::max(seconds, bound);
}

bool StatusModel::isPercentage() const
{
    constexpr std::string_view shares[] = {"hpPCT", "hpPCA", "def1", "attack", "actionCD", "speed", "exp"};
    return std::ranges::find(shares, getAttr()) != std::end(shares);
}

bool StatusModel::getIsDebuffStatus() const
{
    return getAttr() == "undo" || getAttr() == "returned" || getAttr() == "speed";
}

} // namespace qv

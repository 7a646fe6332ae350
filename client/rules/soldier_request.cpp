/*
 * Reads a request for soldiers, judges single gifts against it and books those that came.
 * readNeeds filters the list once, and the other methods rely on that. judge changes nothing and
 * take checks nothing, so a gift has to be judged before it is taken.
 */
#include "client/rules/soldier_request.h"

#include "client/rules/figure.h"
#include "client/tables/config_limits.h"
#include "client/tables/current.h"
#include "client/tables/rows/soldier_row.h"

#include <algorithm>

namespace qv
{
namespace
{

constexpr size_t mostKinds = 33; // all that the three nations can train
constexpr int64_t mostOfAKind = 999;

int64_t highestLevelOf(const SoldierRow& soldier)
{
    return std::max<int64_t>(std::ssize(soldier.growth.lv), 1);
}

} // namespace

SoldierRequest::Needs SoldierRequest::readNeeds(const Value& bySoldier)
{
    Needs needs;
    for (const auto& [key, need] : bySoldier.entries()) {
        const SoldierRow* soldier = tableOf<SoldierRow>().find(Value(key).toInt());
        // A missing level becomes 1; a count of 0 is kept, since it says that no more are needed.
        const int64_t count = need[0].toInt(), level = std::max<int64_t>(figureOf(need[1]), 1);
        if (soldier && soldier->population > 0 && count >= 0 && count <= mostOfAKind &&
            level <= highestLevelOf(*soldier) && needs.size() < mostKinds)
            needs[soldier->number] = {count, level};
    }
    return needs;
}

Value SoldierRequest::written(const Needs& needs)
{
    Value bySoldier = Value::map();
    for (const auto& [soldier, need] : needs)
        bySoldier.set(std::to_string(soldier), Value::list({need.count, need.level}));
    return bySoldier;
}

int64_t SoldierRequest::populationOf(const Needs& needs)
{
    int64_t sum = 0;
    for (const auto& [soldier, need] : needs)
        sum += populationOf(soldier) * need.count;
    return sum;
}

int64_t SoldierRequest::populationOf(int64_t soldier)
{
    const SoldierRow* row = tableOf<SoldierRow>().find(soldier);
    return row ? row->population : 0;
}

SoldierRequest::Gift SoldierRequest::judge(int64_t soldier, int64_t level) const
{
    const int64_t population = populationOf(soldier);
    if (population <= 0)
        return Gift::notWanted;
    // A listed kind is measured by its own count and level, any other by the room left after the
    // reserve: 12 open with four soldiers of 2 people kept leaves 4. Without needs that step is
    // skipped, so that an oversized gift is called too large.
    if (const auto need = needs.find(soldier); need != needs.end()) {
        if (need->second.count <= 0 || level < need->second.level)
            return Gift::notWanted;
    } else if (!needs.empty() && population > open() - populationOf(needs)) {
        return Gift::notWanted; // that room is kept for others
    }
    return population <= open() ? Gift::welcome : Gift::tooLarge;
}

void SoldierRequest::take(int64_t soldier)
{
    donated += populationOf(soldier);
    // The entry stays at 0, for without it judge would treat the kind as an unlisted one.
    if (const auto need = needs.find(soldier); need != needs.end() && need->second.count > 0)
        --need->second.count;
}

int64_t giftLevel(int64_t soldier, int64_t ownLevel, int64_t bonus, const Value& limitKey)
{
    // The bonus is added before the cap: level 5 with a bonus of 2 and a limit of 6 gives 6.
    const int64_t level = std::max<int64_t>(ownLevel, 1) + bonus;
    const int64_t limit = limitKey.isNone() ? 0 : ConfigHelp::getBuildSoldierLevelLimit(limitKey, soldier);
    return limit > 0 ? std::min(level, limit) : level;
}

} // namespace qv

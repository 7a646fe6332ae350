/*
 * Holds the player's resources, experience and level, and derives from them and from the buildings
 * what can be shown, such as fill levels and the experience bar. Methods that raise an event store
 * the new value first, so a listener reads the new one. While needAddBuild is set, storage limits
 * and hourly output are 0. Questions about levels are answered from the level table, whose row
 * count serves as the highest level.
 */
#include "client/player/record/wealth.h"

#include "client/player/game_user.h"
#include "client/runtime/events/game_event_names.h"
#include "client/runtime/values/constants.h"
#include "client/tables/current.h"
#include "client/tables/rows/player_level_row.h"

#include <algorithm>
#include <cmath>

namespace qv::record
{

namespace
{
constexpr double levelNoticeDelay = 0.3;

// Without storage, any amount above 0 counts as full, which also avoids a division by 0. 50 of 200
// gives 0.25, and 300 of 200 gives 1.
double fullness(int64_t amount, int64_t limit)
{
    if (limit <= 0)
        return amount > 0 ? 1 : 0;
    return std::min(static_cast<double>(amount) / static_cast<double>(limit), 1.0);
}

/// Beyond the highest level, the row of that one.
const PlayerLevelRow* rowUpTo(int64_t level)
{
    // The row count stands for the highest level, so the rows have to be numbered from 1 without
    // gaps.
    const auto& levels = tableOf<PlayerLevelRow>();
    return levels.find(std::min<int64_t>(level, std::ssize(levels)));
}
} // namespace

void Wealth::updateCoin(int64_t coin, bool notify)
{
    coin_ = coin;
    if (notify)
        announceWithUid(GameEvent::EVENT_QV_COIN_CHANGE);
}

void Wealth::updateWood(int64_t wood, bool notify)
{
    wood_ = wood;
    if (notify)
        announceWithUid(GameEvent::EVENT_QV_WOOD_CHANGE);
}

void Wealth::setCredits(int64_t credits, bool notify)
{
    credits_ = credits;
    if (notify)
        announceWithUid(GameEvent::EVENT_QV_CREDITS_CHANGE);
}

int64_t Wealth::getGoldLimit() const
{
    return needAddBuild ? 0 : user().sumOfBuildings([](auto& one) { return one.getGoldLimitAddition(); });
}

int64_t Wealth::getWoodLimit() const
{
    return needAddBuild ? 0 : user().sumOfBuildings([](auto& one) { return one.getWoodLimitAddition(); });
}

double Wealth::getGoldLimitProp() const { return fullness(coin_, getGoldLimit()); }

double Wealth::getWoodLimitProp() const { return fullness(wood_, getWoodLimit()); }

int64_t Wealth::hourlyOutput(std::string_view job) const
{
    if (needAddBuild)
        return 0;
    // Each makes a whole number in an hour; cutting off the sum would lose one to the division by seconds.
    return user().sumOfBuildings([job](auto& one) {
        return one.getBuildJob() == job ? std::llround(one.getProductionSecond() * oneHour) : 0;
    });
}

// Level 0 and the present level are ignored, so the same level sent again announces no second
// upgrade.
void Wealth::updateLevel(int64_t level)
{
    if (level == 0 || level == level_)
        return;
    level_ = level;
    levelNotice_ = after(levelNoticeDelay, [this] {
        is_level_upgrade = true;
        announceWithUid(GameEvent::EVENT_QV_LEVEL_UPGRADE, Value::map({{"data", Value::map()}}));
    });
}

void Wealth::updateExp(int64_t exp)
{
    // std::exchange stores the new figure and hands back the old one, so the event comes only when
    // the two differ.
    if (std::exchange(exp_, exp) != exp)
        announceWithUid(GameEvent::EVENT_QV_EXP_CHANGE);
}

std::optional<Wealth::LevelExp> Wealth::getCurExp(int64_t level)
{
    const PlayerLevelRow* row = tableOf<PlayerLevelRow>().find(level);
    if (!row)
        return {};
    const PlayerLevelRow* below = tableOf<PlayerLevelRow>().find(level - 1);
    return LevelExp{row->exp, below ? below->sumexp : 0};
}

// With 300 for the levels below and 200 needed, 350 gives 50 of 200. In a table of 30 levels,
// level 30 uses row 29. A level without a row gives a need of 0, which a caller has to check
// before dividing.
Wealth::ExpBar Wealth::getExpStr(int64_t exp, int64_t level)
{
    // The highest level cannot be passed: its bar is that of the level below.
    const LevelExp span = getCurExp(isPlayerLevelLimit(level) ? level - 1 : level).value_or(LevelExp{});
    return {exp - span.before, span.needed};
}

bool Wealth::isPlayerLevelLimit(int64_t level) { return std::ssize(tableOf<PlayerLevelRow>()) <= level; }

int64_t Wealth::getFriendMaxNum() const
{
    const PlayerLevelRow* row = rowUpTo(level_);
    return row ? row->friend_max_num : 0;
}

int64_t Wealth::getTrainMaxNumConfig() const
{
    const PlayerLevelRow* row = rowUpTo(level_);
    return row ? row->train_max_num : 0;
}

bool Wealth::reducePrestige(int64_t amount)
{
    if (prestige < amount)
        return false;
    prestige -= amount;
    announceWithUid(GameEvent::EVENT_QV_PRESTIGE_CHANGE);
    return true;
}

void Wealth::setContributionValue(int64_t amount)
{
    contributionValue = amount;
    announceWithUid(GameEvent::EVENT_QV_CONTRIBUTION_CHANGE);
}

// Having exactly the amount is enough and leaves 0. The event comes from the setter.
bool Wealth::reduceContribution(int64_t amount)
{
    if (contributionValue < amount)
        return false;
    setContributionValue(contributionValue - amount);
    return true;
}

} // namespace qv::record

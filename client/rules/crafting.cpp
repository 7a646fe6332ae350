/*
 * Runs a queue that makes one item after another. startTime, assist_time and speedComplete belong
 * to the item in hand, while catchUp() moves finished ones from itemNum to harvestNum. of() and
 * action() translate from and to a map with the same keys, so a new field has to go into both.
 */
#include "client/rules/crafting.h"

#include "client/rules/figure.h"

namespace qv
{
namespace
{

constexpr int64_t longestQueue = 10'000; // far above any recipe's limit; keeps a broken row from stalling us

} // namespace

Crafting Crafting::of(const Value& action)
{
    Crafting crafting{.itemId = figureOf(action["itemId"]),
                      .itemNum = std::min(figureOf(action["itemNum"]), longestQueue),
                      .harvestNum = figureOf(action["harvestNum"]),
                      .cd = figureOf(action["cd"]),
                      .startTime = figureOf(action["startTime"]),
                      .assist_time = figureOf(action["assist_time"])};
    for (const Value& ended : action["speedComplete"].items())
        crafting.speedComplete.push_back({figureOf(ended[0]), figureOf(ended[1])});
    return crafting;
}

Value Crafting::action() const
{
    Value ended = Value::list();
    for (const SpeedUp& speedUp : speedComplete)
        ended.push(Value::list({speedUp.start, speedUp.seconds}));
    return Value::map({{"itemId", itemId},
                       {"itemNum", itemNum},
                       {"harvestNum", harvestNum},
                       {"cd", cd},
                       {"startTime", startTime},
                       {"assist_time", assist_time},
                       {"speedComplete", ended}});
}

double Crafting::secondsLeft(int64_t now, const Pace& pace) const
{
    if (itemNum <= 0)
        return 0;
    int64_t spedUp = pace.speedUp.secondsWithin(startTime, now);
    for (const SpeedUp& ended : speedComplete)
        spedUp += ended.secondsWithin(startTime, now);
    // With a length of 600, 100 seconds gone, 50 of help and 100 sped up at factor 1.5, 450 less
    // 50 leaves 400.
    const auto plainLeft = static_cast<double>(cd - (now - startTime) - assist_time);
    return std::max(plainLeft - static_cast<double>(spedUp) * (pace.factor - 1), 0.0);
}

double Crafting::secondsLeftOfAll(int64_t now, const Pace& pace) const
{
    // Items that wait count at full length, without any speed-up: three of 600 seconds, the first
    // with 400 left, take 1600.
    return static_cast<double>(std::max<int64_t>(itemNum - 1, 0) * cd) + secondsLeft(now, pace);
}

int64_t Crafting::catchUp(int64_t now, const Pace& pace)
{
    // Reads the members afresh at each call, so after a round it judges the next item.
    const auto isDone = [&](int64_t second) { return secondsLeft(second, pace) <= 0; };
    int64_t finished = 0;
    while (itemNum > 0 && isDone(now)) {
        // The next item starts when this one was done, not now, so time left over counts towards
        // it. The search needs the old help and speed-ups, so they are cleared only afterwards.
        startTime = firstSecond(startTime, now, isDone);
        assist_time = 0;
        // A speed-up that reaches past the new start stays, since its remainder still hastens the
        // next item.
        std::erase_if(speedComplete, [&](const SpeedUp& ended) { return ended.end() <= startTime; });
        --itemNum;
        ++harvestNum;
        ++finished;
    }
    return finished;
}

} // namespace qv

/*
 * Turns answers with awards into the plain lists that the reward screens work on, and decides what
 * flies to the HUD. readChests builds on readRewards for each opened box, while awardsIn finds the
 * awards whatever field they came in. flightOf then picks the flying thing for a reward, and
 * isCurrency sorts its results. Nothing is kept between calls.
 */
#include "client/kit/rewards/reward.h"

#include "client/tables/config_items.h"
#include "client/tables/item_ids.h"

namespace qv
{

Rewards readRewards(const Value& awards, const Value& limits, const Value& news)
{
    Rewards rewards;
    // The presence of a key in `limits` or `news` sets the flag, whatever number stands there.
    for (const auto& [key, count] : awards.entries())
        rewards.push_back({key, count.toInt(), limits.has(key), news.has(key)});
    return rewards;
}

Awards readCounts(const Value& awards)
{
    Awards counts;
    for (const auto& [thing, count] : awards.entries())
        counts.push_back({thing, count.toInt()});
    return counts;
}

const Value& awardsIn(const Value& data)
{
    // The first field present wins. With none of them `data` is itself the map, as in {"coin": 5}.
    // The result is a reference, so `data` must outlive it.
    for (const char* field : {"rewards", "awards", "arawds", "items"})
        if (data.has(field))
            return data[field];
    return data;
}

Value flightOf(const Reward& reward)
{
    if (reward.count == 0)
        return {};
    // Searched before the item tables. The empty value for "trophy" is a match too: it ends the
    // search with nothing to fly.
    const std::pair<std::string_view, Value> flights[] = {{"box_key_gold", BoxOfGoldId},
                                                          {"box_key_purple", BoxOfPurpleId},
                                                          {"box_key", BoxOfSlavesId},
                                                          {"taskScore", "taskScore"},
                                                          {"trophy", {}}, // the HUD counts them
                                                          {"exp", "exp"},
                                                          {"coin", "coin"},
                                                          {"wood", "wood"},
                                                          {"credits", "credits"},
                                                          {"gold", "credits"}};
    for (const auto& [key, flight] : flights)
        if (reward.key == key)
            return flight;
    const int64_t type = ConfigHelp::getItemType(reward.key);
    if (reward.key == voucherKey || type == ITEM_ITEM || type == ITEM_BUILD)
        return reward.key;
    // Other things fly as the item they are connected with, if that is of type ITEM_ITEM.
    const Value item = ConfigHelp::getConnectIdById(reward.key);
    return ConfigHelp::getItemType(item) == ITEM_ITEM ? item : Value();
}

bool isCurrency(const Value& flight)
{
    const std::string key = flight.toText();
    return key == "coin" || key == "wood" || key == "credits" || key == "gold" || key == voucherKey;
}

std::vector<Chest> readChests(const Value& answer)
{
    std::vector<Chest> chests;
    for (const auto& [item, boxes] : answer["boxAwards"].entries())
        for (size_t i = 0; i < boxes.items().size(); ++i) {
            // One index serves the three lists of an item, so they must run in parallel: box 1
            // takes limit 1 and news 1.
            const Value& limits = answer["boxAwardLimit"][item][i];
            chests.push_back(
                {item, boxes[i], limits, readRewards(boxes[i], limits, answer["boxAwardNew"][item][i])});
        }
    return chests;
}

void addCounts(Value& sum, const Value& counts)
{
    // A key that is new to `sum` starts from 0; 5 coins and then 7 make 12.
    for (const auto& [key, count] : counts.entries())
        sum.set(key, sum[key].toInt() + count.toInt());
}

} // namespace qv

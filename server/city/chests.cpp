/*
 * Creates chests, keeps their contents and hands them out. Both kinds, those on the map and those
 * on cleared plots, draw their luck from a counter kept with the player and store the awards when
 * they appear, so opening one only reads what was stored. Opening removes the chest, gives the
 * awards and tells the client; for a chest on a plot the telling is a separate call.
 */
#include "server/city/chests.h"

#include "client/channel/codec/socket_ids.h"
#include "client/tables/config_limits.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/item_row.h"
#include "client/tables/rows/map_box_pos_row.h"
#include "server/city/layouts.h"
#include "server/draw_by_weight.h"
#include "server/goals/deeds.h"
#include "server/players/residents.h"

namespace qv::server
{

namespace
{

constexpr int64_t secondsBetweenChests = 4 * 3600;
constexpr size_t mostMapChests = 3;
/// These are opened at once, for diamonds; the others by a worker.
constexpr int64_t royalCoffer = 12005, buriedTreasure = 12010;

/// Differs from chest to chest and from player to player, and repeats from run to run.
Random luckOf(Player& player)
{
    // The new count must be stored, or the next chest would get the same luck. For uid 12 and the
    // third chest the seed is 12 * 7919 + 3 = 95031.
    const int64_t chests = player.secret("chests").toInt() + 1;
    player.setSecret("chests", chests);
    return Random(static_cast<uint64_t>(checkint(player.uid()) * 7919 + chests));
}

/// `key`: the chest's, in the delta that takes it away.
void announce(Player& player, const char* type, const std::string& key, const Gain& found)
{
    // An empty map under the key is what removes the chest at the client. Chests of plots are
    // taken away under "map_box", too; only the type differs.
    const Value gone = Value::map({{"map_box", Value::map({{key, Value::map()}})}});
    const Value data = Value::map({{"awards", found.awards}, {"awardLimit", found.awardLimit}});
    Call::tell(player, PushId::baseValues, Value::map({{"type", type}, {"data", data}, {"baseData", gone}}));
}

int64_t landChestOf(const Value& plot, Random& luck)
{
    const auto weightOf = [](const Value& choice) { return choice[1].toInt(); }; // [building id, weight]
    return drawByWeight(plot["buildList"].items(), luck, weightOf)[0].toInt();
}

} // namespace

Awards awardsIn(const Value& counts)
{
    Awards awards;
    for (const auto& [thing, count] : counts.entries())
        awards.push_back({thing, count.toInt()});
    return awards;
}

// Level 4 and roll 7 give 500 + 250 * 16 = 4500 wood, 2 + 4 / 2 = 4 of a material and 2 + 7 % 4 =
// 5 credits. The roll must not be negative, and the table needs at least one material.
Value findings(const Player& player, int64_t roll)
{
    std::vector<std::string> materials;
    for (const ItemRow& item : tableOf<ItemRow>())
        if (item.sortType.starts_with("material"))
            materials.push_back(item.key);
    const int64_t level = player.getMainCityBuildLevel();
    return Value::map({{roll % 2 == 0 ? "coin" : "wood", 500 + 250 * level * level},
                       {materials.at(static_cast<size_t>(roll) % materials.size()), 2 + level / 2},
                       {"credits", 2 + roll % 4}});
}

// The key of the spot becomes the id by which emptyMapChest finds the chest. At least one spot
// must be free.
void dropMapChest(Player& player)
{
    std::vector<std::string> spots;
    for (const MapBoxPosRow& spot : tableOf<MapBoxPosRow>())
        if (!player["map_box"]["box_list"].has(spot.key))
            spots.push_back(spot.key);
    Random luck = luckOf(player);
    const Value chest = Value::map({{"level", 1}, {"box_awards", findings(player, luck.whole(0, 999))}});
    player.setIn({"map_box", "box_list", luck.pick(spots)}, chest);
}

void dropDueMapChests(Call&, Player& player)
{
    const Value& next = player.secret("next_chest");
    if (isResident(player.uid()) || next.toInt() > player.now())
        return;
    // The first time only starts the clock. Later, nine hours past the due time make 1 + 32400 /
    // 14400 = 3 chests, as far as there is room.
    int64_t due = next.isNone() ? 0 : 1 + (player.now() - next.toInt()) / secondsBetweenChests;
    for (; due > 0 && player["map_box"]["box_list"].size() < mostMapChests; --due)
        dropMapChest(player);
    // Counts from now, so neither the rest of a period nor chests that found no room are carried
    // over.
    player.setSecret("next_chest", player.now() + secondsBetweenChests);
}

void emptyMapChest(Player& player, const std::string& treasureId)
{
    // Read before the chest is removed, since its awards go with it.
    const Value awards = player["map_box"]["box_list"][treasureId]["box_awards"];
    player.setIn({"map_box", "box_list", treasureId}, {});
    did(player, "openbox", 1, std::to_string(BoxBuildId));
    announce(player, "map_box", treasureId, player.give(awardsIn(awards)));
}

void leaveLandChest(Call& call, Player& player, int64_t plot)
{
    const Value land = ConfigHelp::getExpandLandByLevel(std::to_string(plot));
    // One source of luck serves both the kind and the content, in this order; swapping the draws
    // changes what a given chest turns out to be.
    Random luck = luckOf(player);
    Building chest = player.addBuilding(tableOf<BuildRow>().at(landChestOf(land, luck)));
    Value awards = findings(player, luck.whole(0, 999));
    // These two cost a price from the plot's row and hold 30 keys on top. The others get the item
    // and the time that opening takes.
    if (chest.row().number == royalCoffer || chest.row().number == buriedTreasure) {
        chest.setAction("price", land[chest.row().key][0]);
        awards.set("box_key_purple", 30);
    } else {
        chest.setAction("freeConfig", Value::map({{"item", land["freeCost"]}, {"cd", land["freeTime"]}}));
    }
    chest.setAction("landId", plot);
    chest.setAction("awards", awards);

    const Footprint tiles = plotFootprint(plot);
    // One tile in from the plot's corner on both axes: a plot at 10, 20 puts the chest at 11, 21.
    const Value place = Value::list({tiles.x + 1, tiles.y + 1});
    player.setIn({layoutField(player), chest.id().text()}, place);
    // Comes last, so the client gets the building with its actions complete.
    call.push(player, PushId::landBox, Value::map({{"building", chest.fields()}, {"pos", place}}));
}

Gain emptyLandChest(Building chest)
{
    // Taken before the building goes. Only chests opened for diamonds have a price, and their
    // content counts as bought.
    const Value content = chest["action"];
    removeBuilding(chest);
    return chest.owner().give(awardsIn(content["awards"]),
                              content["price"].toInt() > 0 ? Source::bought : Source::earned);
}

void announceLandChest(Player& player, const MapId& chest, const Gain& found)
{
    announce(player, "land_box", chest.text(), found);
}

} // namespace qv::server

/*
 * Describes what a player owns as a tree of plain values, once from the live player and once from
 * a server record, and lists where the two differ. Both ways end in the same builder, the record
 * being read into a GameUser of its own first, so keys, order and omissions match; only the
 * barracks queues are gathered separately. Order, many zeros and work finished in the meantime are
 * evened out on the way, so that what remains is a real difference. The comparison then walks both
 * trees together and writes one line for each path that differs.
 */
#include "client/player/owned.h"

#include "client/player/create_soldier_model.h"
#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/session/globals.h"

namespace qv
{

namespace
{

/// Leaves out nothing, 0, "" and what is empty, in which the server and the record may differ freely.
void keep(Value& map, const Value& key, const Value& value)
{
    // The rule climbs upwards: a row whose fields were all left out is an empty map, and is left
    // out itself when it is passed to keep() in turn. A negative number stays, so a count that
    // fell below 0 still shows.
    if (value.isNumber() ? value != 0 : !value.empty())
        map.set(key.toText(), value);
}

Value kept(std::initializer_list<Value::Entry> entries)
{
    Value map = Value::map();
    for (const auto& [key, value] : entries)
        keep(map, key, value);
    return map;
}

// std::invoke lets `write` be a lambda or a pointer to a member function, such as
// &ItemModel::getItemNum. Without one the value is taken as it is.
template <class Map, class Write = std::identity>
Value mapOf(const Map& byId, Write write = {})
{
    Value map = Value::map();
    for (const auto& [id, thing] : byId)
        keep(map, id, std::invoke(write, thing));
    return map;
}

/// In an order of their own, since that of the server is none.
template <class Things>
Value sorted(const Things& things)
{
    // A multiset, so that duplicates count: b, a, a and a, b, a both become a, a, b, but a, b
    // still differs from them.
    const std::multiset<typename Things::value_type> ordered(things.begin(), things.end());
    return Value::list(Value::Items(ordered.begin(), ordered.end()));
}

/// A workshop as it is by now, whenever it was last told or looked at.
Value actionOf(const BuildItemModel& building)
{
    if (!building.isBuildType("make"))
        return building.getction();
    Crafting crafting = Crafting::of(building.getction());
    crafting.catchUp(SERVERTIME(), {building.speedUp(), building.getHaveHourglassTimeAndTimes(true).factor});
    // The item matters only while pieces are in work or wait to be collected. With both numbers at
    // 0 the id becomes 0 too, so an idle workshop gives an empty map, whichever item it made last.
    return kept({{"itemId", crafting.itemNum + crafting.harvestNum > 0 ? crafting.itemId : 0},
                 {"itemNum", crafting.itemNum},
                 {"harvestNum", crafting.harvestNum}});
}

Value buildingsOf(const GameUser& player)
{
    Value rows = Value::map();
    for (const auto& [id, building] : player.buildings) {
        if (building->isBox() || building->isBuildType("land") || building->isBuildType("occuWorld"))
            continue; // the client makes these itself
        // The building tells the seconds left, which change with the moment of asking, while the
        // end does not: 40 left at 1000 gives 1040, and 39 left at 1001 gives 1040 again. Nothing
        // left gives 0, which kept() leaves out.
        const auto endOf = [](int64_t secondsLeft) {
            return secondsLeft > 0 ? SERVERTIME() + secondsLeft : 0;
        };
        // Set directly and not through keep(), so a building with no field worth keeping still has
        // its row, and its absence on the other side is noticed.
        rows.set(id.text(),
                 kept({{"cid", building->getBid()},
                       {"level", building->getRealLevel()},
                       {"build_start_time", building->isBusy() ? building->getBuildStartTime() : 0},
                       {"build_end_time", endOf(building->getBuildingTimeShow())},
                       {"speed_time", building->speedingTime() > 0 ? building->speedUp().start : 0},
                       {"action", actionOf(*building)}}));
    }
    return rows;
}

Value layoutOf(const GameUser& player, int number)
{
    Value places = Value::map();
    for (const auto& [id, tile] : player.getBuildingsCsys(number))
        places.set(id.text(), Value::list({tile.x, tile.y}));
    return places;
}

Value workLinesOf(const GameUser& player)
{
    std::vector<std::string> ids;
    for (const record::WorkLine& line : player.getWorkerLine())
        ids.push_back(line.mapId().text());
    return sorted(ids);
}

Value heroRow(const record::Hero& hero)
{
    Value skills = Value::map();
    for (const SkillModel& skill : hero->getSkillModels())
        keep(skills, skill.getId(), skill.getLevel());
    // The state is the one getState() works out, so a hero whose bounty task has run out counts as
    // normal even if the stored state still says otherwise.
    return kept({{"hid", hero->getId()},
                 {"level", hero->getLevel()},
                 {"state", hero->getState()},
                 {"bid", hero->getBid().text()},
                 {"skill", skills}});
}

Value formationsOf(const GameUser& player)
{
    Value list = Value::map();
    for (int number = 1; number <= GameUser::battleFormation; ++number) {
        const GameUser::AttackFormation& formation = player.getAtkFormation(number);
        // An unused formation gives an empty row and drops out, so it does not matter whether the
        // other side lists it.
        keep(list, number,
             kept({{"name", formation.name},
                   {"army", writeArmy(formation.army)},
                   {"buff", sorted(formation.buff)},
                   {"sociaty_army", writeGuildArmy(formation.sociaty_army)}}));
    }
    return Value::map({{"list", list}});
}

Value guildSoldiersOf(const GameUser& player)
{
    std::map<std::string, int64_t> counts; // by soldier and level
    // Entries that share soldier and level are added up: 3 and 4 of soldier 7 at level 2 become 7
    // under "7_2".
    for (const auto& [soldier, count] : player.getCountryBuildHelperAction())
        counts[concat(soldier.id, "_", soldier.level)] += count;
    return mapOf(counts);
}

/// `queues`: of his barracks, which no record holds.
Value everythingOf(const GameUser& player, const Value& queues)
{
    const auto pair = [](const GameUser::Bought& bought) {
        return Value::list({bought.count, bought.unplaced});
    };
    // Level 1 is treated like no entry at all: 0 and 1 both give 0 and drop out, while 2 stays 2.
    const auto aboveFirst = [](int64_t level) { return level > 1 ? level : 0; };
    const auto endTime = [](const Value& row) { return kept({{"end_time", checkint(row["end_time"])}}); };
    // Unlike endTime, this does not use kept(): a box with a start time of 0 still gives a map
    // with one entry, so the box itself is compared.
    const auto startTime = [](const Value& row) {
        return Value::map({{"start_time", checkint(row["start_time"])}});
    };
    // The keys of this level are set outright, so both sides have the same ones even where a value
    // is 0 or empty; leaving out begins one level below. A new entry must give the same value for
    // a live player and for one read from a record.
    return Value::map({
        {"uid", player.getUid()},
        {"name", player.getName()},
        {"nation_id", player.getNationId()},
        {"portrait", player.getPortrait()},
        {"level", player.getLevel()},
        {"exp", player.getExp()},
        {"coin", player.getCoin()},
        {"wood", player.getWood()},
        {"credits", player.getCredits()},
        {"items", mapOf(player.getItems(), &ItemModel::getItemNum)},
        {"box_key", player.getBoxKey()},
        {"box_key_gold", player.getGoldBoxKey()},
        {"box_key_purple", player.getPurpleBoxKey()},
        {"def_box_key", player.getDefBoxKey()},
        {"vip", kept({{"vip_end", player.getVipTime()}})},
        {"vip1", kept({{"vip_end", player.getVip1Time()}})},
        {"buff", mapOf(player.getBuffs(),
                       [](const BuffModel& buff) { return buff.time > SERVERTIME() ? buff.time : 0; })},
        {"protected_time", player.getProtectedTime().end},
        {"buildings", buildingsOf(player)},
        {"cur_buildings_csys", player.cur_buildings_csys},
        {"buildings_csys1", layoutOf(player, 1)},
        {"buildings_csys2", layoutOf(player, 2)},
        {"buildings_csys3", layoutOf(player, 3)},
        {"buy_buildings", mapOf(player.getBuyBuildings(), pair)},
        {"map_box", Value::map({{"box_list", mapOf(player.getMapBoxList(), startTime)}})},
        {"land_list", sorted(player.getLandListAll())},
        {"land_expanding", mapOf(player.getLandExpanding(), endTime)},
        {"worker_line_num", player.getWorkerLineNum()},
        {"worker_line", workLinesOf(player)},
        {"worker_speed_time", player.getWorkerSpeedTime()},
        {"worker_speed_cd", player.getWorkerSpeedCd()},
        {"soldiers", mapOf(player.getSoldiers(), &SoldierModel::getNum)},
        {"soldier_level", mapOf(player.getSoldierLv(), aboveFirst)},
        {"soldiers_product", queues},
        {"medical_building_action",
         kept({{"soldier", mapOf(record::readCounts(player.getMedicalBuildingAction()["soldier"]))}})},
        {"heroes", mapOf(player.getHeroInfo(), heroRow)},
        {"cust_army_list", formationsOf(player)},
        {"defence_army", writeArmy(player.getDefArmy())},
        {"defence_sociaty_army", writeGuildArmy(player.getCountryArmy())},
        {"defence_building", mapOf(player.getDefBuilding())},
        {"sociaty_soldier", guildSoldiersOf(player)},
        {"owner_id", player.getOwnerId()},
        {"player_slave", Value::map({{"slave", mapOf(player.getSlaveUids())}})},
        {"trophy_num", player.getTropyNum()},
        {"hero_trophy", mapOf(player.getHeroTrophy())},
        {"friends", sorted(player.getFriends())},
        {"mySociatyID", player.getMySociatyId()},
    });
}

void listDifferences(const std::string& path, const Value& here, const Value& there, std::string& lines)
{
    if (here == there)
        return;
    // Only two maps are walked into. Lists are told whole, so one friend more gives a single line
    // with both lists, and so does a map that stands against something else.
    if (!here.isMap() || !there.isMap()) {
        const auto told = [](const Value& value) { return value.isNone() ? "nothing" : writeJson(value); };
        lines += concat(lines.empty() ? "" : "\n", path, ": ", told(here), " here, ", told(there), " there");
        return;
    }
    const std::string prefix = path.empty() ? "" : path + ".";
    for (const auto& [key, value] : here.entries())
        listDifferences(prefix + key, value, there[key], lines);
    // The first loop has covered the keys found here, so only those missing here are left. For the
    // path "items", {b: 2} here and {b: 3, c: 4} there give "items.b: 2 here, 3 there" and
    // "items.c: nothing here, 4 there".
    for (const auto& [key, value] : there.entries())
        if (!here.has(key))
            listDifferences(prefix + key, {}, value, lines);
}

} // namespace

Value ownedBy(const GameUser& player)
{
    Value queues = Value::map();
    // The soldier model is filled from the logged-in player's record, so its queues must not be
    // put down to another player, who gets an empty map.
    if (player.isMine())
        for (const auto& [barracks, training] : createSoldierModel().getProduceSoldierList())
            keep(queues, barracks.text(), kept({{"queue", valueOf(training.queue)}}));
    return everythingOf(player, queues);
}

Result<Value> ownedIn(const Value& record)
{
    const Result<std::shared_ptr<GameUser>> player = GameUser::create(record);
    if (!player)
        return player.failure();
    Value queues = Value::map();
    // The queues are read from the record directly, through batchesOf(), and wrapped under the
    // same "queue" key as in ownedBy(), so that the two can be compared.
    for (const auto& [barracks, entry] : record["soldiers_product"].entries())
        keep(queues, barracks, kept({{"queue", valueOf(batchesOf(entry["queue"]))}}));
    return everythingOf(**player, queues);
}

std::string differences(const Value& here, const Value& there)
{
    // Stays empty when both sides are equal. The walk starts with an empty path, so the first keys
    // get no leading dot.
    std::string lines;
    listDifferences("", here, there, lines);
    return lines;
}

} // namespace qv

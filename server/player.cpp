/*
 * Reads and changes one player's record: what he owns, his buildings, his level, and the facts
 * that the table lookups ask for. A thing first gets its one name from plainThing and then its
 * place in the record from placeOf, so that count, pay and give mean the same entry. give credits
 * the awards one by one through add and only then raises the level. Figures of the city rest on
 * the levels finished at now_.
 */
#include "server/player.h"

#include "client/rules/status_model.h"
#include "client/tables/config_items.h"
#include "client/tables/config_settings.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/item_row.h"
#include "client/tables/rows/player_level_row.h"
#include "client/tables/rows/soldier_row.h"
#include "server/hero_state.h"
#include "server/refusal.h"

#include <span>

namespace qv::server
{

namespace
{

constexpr int64_t firstMainCity = 10009;

/// Things that are fields of the record. Where two share an item, the first is meant.
constexpr std::string_view countedFields[] = {"coin",      "wood",         "credits",     "exp",
                                              "box_key",   "box_key_gold", "def_box_key", "box_key_purple",
                                              "taskScore", "voucher_num",  "prestige"};

// Descends one key per call and puts each changed inner map back into its outer one on the way up.
// Whatever stands in the way and is not a map is replaced by an empty one, so a whole new path can
// be made at once.
Value withEntry(Value map, std::span<const std::string> path, Value value)
{
    if (path.empty())
        return value;
    Value inner = map[path.front()];
    if (!map.isMap())
        map = Value::map();
    map.set(path.front(), withEntry(std::move(inner), path.subspan(1), std::move(value)));
    return map;
}

/// The soldier, or the soldier's emblem, that stands for an id in a nation.
int64_t ofFaction(int64_t id, std::string_view faction)
{
    // An id that has no counterpart in the faction comes back unchanged. The emblem can be missing
    // from the item table, hence the test of the pointer.
    for (const SoldierRow& soldier : tableOf<SoldierRow>()) {
        const ItemRow* emblem = tableOf<ItemRow>().find(soldier.item);
        if (soldier.faction == faction && soldier.nation_contact == id)
            return soldier.number;
        if (soldier.faction == faction && emblem && emblem->nation_contact == id)
            return emblem->number;
    }
    return id;
}

/// One name for each thing: the word of a field, else an id.
Value plainThing(const Value& thing, std::string_view faction)
{
    if (std::ranges::count(countedFields, thing.textView()) > 0)
        return thing;
    // Digits in a text, such as "50017", become a number here. That matters to placeOf, which
    // takes any text for the name of a field.
    const int64_t id = thing.toInt() > 0 ? thing.toInt() : SPECIAL_MATCHING(thing.textView());
    // The way back from an id to its word: the item that stands for coin is counted in the field
    // "coin" and not among the items.
    for (const std::string_view field : countedFields)
        if (id > 0 && SPECIAL_MATCHING(field) == id)
            return field;
    const int64_t type = ConfigHelp::getItemType(id);
    return type == ITEM_SOLDIER_NATION || type == ITEM_SOLDIER_EMBLEM_NATION ? ofFaction(id, faction) : id;
}

// Expects the name that plainThing gives; the id of the coin item would be reported as a lacking
// item.
std::string_view lackOf(const Value& thing)
{
    if (thing == "coin")
        return Refused::lacksCoin;
    if (thing == "wood")
        return Refused::lacksWood;
    return thing == "credits" ? Refused::lacksDiamonds : Refused::lacksItems;
}

} // namespace

// record_ is declared before uid_ and so is filled first; the uid has to be read from it, as the
// parameter has been moved from by then.
Player::Player(Value record, int64_t now)
    : record_(std::move(record)), uid_(record_["uid"].toText()), now_(now)
{
}

const Value& Player::at(const std::vector<std::string>& path) const
{
    const Value* found = &record_;
    for (const std::string& key : path)
        found = &(*found)[key];
    return *found;
}

void Player::setIn(const std::vector<std::string>& path, Value value)
{
    record_ = withEntry(std::move(record_), path, std::move(value));
}

// --- what he owns ----------------------------------------------------------------------------------------

std::vector<std::string> Player::placeOf(const Value& thing) const
{
    // Works on names from plainThing only. Words are fields at the top of the record, while ids
    // lie in "soldiers" or "items", apart from the worker, who is a mere count.
    if (thing.isText())
        return {thing.toText()};
    if (thing == ConstructionWorkerItem)
        return {"worker_line_num"};
    return {ConfigHelp::getItemType(thing) == ITEM_SOLDIER ? "soldiers" : "items", thing.toText()};
}

int64_t Player::count(const Value& thing) const { return at(placeOf(plainThing(thing, faction()))).toInt(); }

void Player::pay(const Value& what, int64_t price)
{
    require(price >= 0); // also what is not for sale
    const Value thing = plainThing(what, faction());
    const int64_t left = count(thing) - price;
    require(left >= 0, lackOf(thing));
    // Soldiers stay with a count of 0: a refresh can then tell a client that they are gone.
    const std::vector<std::string> place = placeOf(thing);
    // An item that runs out loses its entry. A price of 0 writes nothing, so that an item he never
    // had is not marked as used up.
    const bool isLastItem = left == 0 && place.front() == "items";
    if (price > 0)
        setIn(place, isLastItem ? Value() : Value(left));
    // Remembers that he once had it; add would otherwise announce it as new when he gets it again.
    if (price > 0 && isLastItem)
        setIn({"secret", "used_up", place.back()}, 1);
}

void Player::pay(const Awards& price)
{
    // The same thing listed twice is checked the second time against what the first payment left.
    for (const Award& part : price)
        pay(part.thing, part.count);
}

Gain Player::give(const Awards& awards, Source source)
{
    Gain gain;
    // Awards of 0 or less are skipped and do not show up in the gain.
    for (const Award& award : awards)
        if (award.count > 0)
            add(plainThing(award.thing, faction()), award.count, source, gain);
    raiseLevel();
    return gain;
}

void Player::add(const Value& thing, int64_t amount, Source source, Gain& gain)
{
    const std::string key = thing.toText();
    // The bonus is rounded down: 250 experience at 15 percent gives 37 more, 287 in all.
    if (key == "exp")
        amount += amount * experienceBonus() / 100;
    const bool isStored = thing == "coin" || thing == "wood";
    // Only earned coin and wood are cut. With room for 100, an award of 300 adds 100 and sets
    // awardLimit; bought or promised, all 300 go in. If both resources overflow, `max` names the
    // later one.
    if (isStored && source == Source::earned && amount > roomFor(key)) {
        amount = roomFor(key);
        gain.awardLimit.set(key, 1);
        gain.max = "max_" + key;
    }
    // Comes after bonus and cut, so that the answer shows what was really credited.
    gain.awards.set(key, gain.awards[key].toInt() + amount);
    if (ConfigHelp::getItemType(thing) == ITEM_BUILD) {
        const Value pair = record_["buy_buildings"][key]; // had, not yet placed
        // Both numbers grow, and the building is not counted among the items. It joins the city
        // only through addBuilding.
        return setIn({"buy_buildings", key},
                     Value::list({pair[0].toInt() + amount, pair[1].toInt() + amount}));
    }
    const std::vector<std::string> place = placeOf(thing);
    if (place.front() == "items") {
        const ItemRow* item = tableOf<ItemRow>().find(key);
        ensure(item && item->backpack, concat("a player cannot keep ", key));
        // Has to be asked before the count changes below. An item is news only if he has none and
        // none was ever used up.
        if (count(thing) == 0 && !secret("used_up").has(key))
            gain.news.set(key, 1);
        setIn({"items_sign", key}, record_["items_sign"][key].toInt() + amount);
    }
    setIn(place, count(thing) + amount);
}

void Player::raiseLevel()
{
    const Table<PlayerLevelRow>& levels = tableOf<PlayerLevelRow>();
    // Experience is a running total and is not spent on a level. If level 1 needs 100 and level 2
    // needs 300, then 350 lead from 1 straight to 3. The loop ends at the last level of the table.
    while (levels.find(getLevel() + 1) && count("exp") >= levels.at(getLevel()).sumexp)
        set("level", getLevel() + 1);
}

int64_t Player::experienceBonus() const
{
    int64_t percent = 0;
    // A buff counts only while its end lies after now_, and the percentages of several are added.
    for (const Value& buff : record_["buff"].items()) // [status, level, end]
        if (const StatusModel status(buff[0].toInt(), 1); status.getAttr() == "exp" && buff[2].toInt() > now_)
            percent += static_cast<int64_t>(status.value());
    return percent;
}

int64_t Player::roomFor(std::string_view resource) const
{
    const auto limit = resource == "coin" ? &BuildRow::Growth::goldLimit : &BuildRow::Growth::woodLimit;
    // Bought goods can lie above the limit. With 1200 in a store for 1000 the room is 0 and not
    // -200, which add would otherwise credit as a loss.
    return std::max<int64_t>(sumOf(limit) - count(resource), 0);
}

// --- his city --------------------------------------------------------------------------------------------

Building Player::building(const MapId& id)
{
    // Checked first, because a Building only points at the player and an id, and needs a row in
    // the record to read.
    require(record_["buildings"].has(id.text()));
    return {*this, id};
}

std::vector<Building> Player::buildings(std::string_view type)
{
    std::vector<Building> found;
    for (const Value::Entry& entry : record_["buildings"].entries())
        if (const Building building(*this, MapId(entry.key)); type.empty() || building.is(type))
            found.push_back(building);
    return found;
}

Building Player::addBuilding(const BuildRow& row)
{
    int64_t which = 0;
    while (record_["buildings"].has(MapId(row.number, which).text()))
        ++which;
    const MapId id(row.number, which);
    // The row must be in the record before a Building is made for it and before the loop below
    // reads it.
    setIn({"buildings", id.text()}, newBuildingRow(id, 1, now_));
    Building added(*this, id);
    // Rows are compared by address, as each kind has one row in the table. The new building meets
    // itself here too and merely gets its own value back.
    for (const Building& other : buildings("troops"))
        if (&other.row() == &row) // whom they send out holds for all of a kind
            added.setAction("disId", other["action"]["disId"]);
    return added;
}

int64_t Player::sumOf(BuildRow::Figure figure) const
{
    int64_t sum = 0;
    // A building without a finished level adds nothing, and the growth table is not asked for
    // level 0.
    for (const auto& [id, row] : record_["buildings"].entries())
        if (const int64_t level = finishedLevel(row, now_); level > 0)
            sum += (tableOf<BuildRow>().at(row["cid"].toInt()).growth.*figure).at(level);
    return sum;
}

// --- what the lookups of the tables ask ------------------------------------------------------------------

std::string Player::faction() const { return std::string(FACTIONS.at(static_cast<size_t>(nation()))); }

int64_t Player::getStageLevel() const { return ConfigHelp::getStageLevelConfig(record_["trophy_num"]); }

int64_t Player::getMainCityBuildLevel() const
{
    // The number follows from the nation: for nation 2 it is 10009 + 200 = 10209. The 0 is the
    // first and only copy looked at.
    return finishedLevel(record_["buildings"][MapId(firstMainCity + 100 * nation(), 0).text()], now_);
}

int64_t Player::HERO_MAX_LEVEL() const
{
    // The last entry is the limit at the highest level of the main city, whatever level his own
    // has.
    return tableOf<BuildRow>().at(firstMainCity + 100 * nation()).growth.heroLevel.back();
}

std::optional<PlayerFacts::Hero> Player::hero(int64_t id) const
{
    // Looks through the list for the id; the result is empty when he does not have that hero.
    for (const Value& hero : record_["heroes"].items())
        if (hero["hid"] == id)
            return Hero{hero["level"].toInt(), hero["state"] == asleep};
    return {};
}

} // namespace qv::server

/*
 * Converts a loosely typed record into a Replay in three layers. Small helpers clamp single
 * values, series walkers turn time keys into steps and cap how much is read, and readers for
 * units, sides and the hand put the pieces together. readReplay is the way in: it refuses a record
 * without its basic maps and then fills the Replay field by field. A unit's series run through the
 * unitSeries table, whose readers return nothing for an entry to be dropped. Everything read from
 * time keys is sorted by step afterwards, so that it can be consumed front to back.
 */
#include "client/battle/rules/replay/replay.h"

#include "base/text.h"
#include "client/rules/row_or_blank.h"
#include "client/tables/rows/build_row.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/item_row.h"
#include "client/tables/rows/skill_row.h"
#include "client/tables/rows/status_row.h"

#include <algorithm>
#include <charconv>

namespace qv::battle
{
namespace
{

// All of these lie well beyond what a battle comes to.
constexpr int largestFigure = 100'000'000;
constexpr int highestLevel = 999;
constexpr int longestBattle = 2 * battleSeconds;
constexpr int mostUnits = 500; // of a side
// One entry for each step of the longest battle, so a series written at every step still fits
// whole.
constexpr size_t mostEntries = longestBattle * stepsPerSecond, mostCasts = 200;
constexpr size_t longestName = 120; // bytes
constexpr int outsideField = 10 * gridCW;

// --- single values

int within(const Value& number, int least, int most)
{
    // The clamp is done in 64 bits, before narrowing, so a huge number lands on the bound instead
    // of wrapping around in the cast.
    return static_cast<int>(std::clamp<int64_t>(number.toInt(), least, most));
}

double realWithin(const Value& number, double least, double most)
{
    // std::clamp hands a NaN back unchanged, and casting that to an int, as stepAt does, would be
    // undefined; it becomes the lower bound here.
    const double real = number.toReal();
    return std::isnan(real) ? least : std::clamp(real, least, most);
}

int figure(const Value& number) { return within(number, 0, largestFigure); }
int levelOf(const Value& number) { return within(number, 1, highestLevel); }
Side sideOf(const Value& isAward) { return isAward.toBool() ? Side::attacker : Side::defender; }

// Numbers are accepted as well, since ids may be written either way. Text over the limit becomes
// empty as a whole; cutting it could split a character or make it equal to another name.
std::string nameOf(const Value& text)
{
    const bool isName = text.isNumber() || (text.isText() && text.size() <= longestName);
    return isName ? text.toText() : "";
}

Point pointOf(const Value& pos)
{
    // A point may lie up to one whole field beyond each edge before it is clamped.
    return {static_cast<float>(realWithin(pos["x"], -fieldWidth, 2 * fieldWidth)),
            static_cast<float>(realWithin(pos["y"], -fieldHeight, 2 * fieldHeight))};
}

/// The first step at which it is due. Times have two decimals, and so may be rounded up by half of the last.
int stepAt(double seconds) { return static_cast<int>(std::ceil((seconds - 0.005) * stepsPerSecond)); }
// Seconds are clamped before they become a step. If there were 30 steps a second, step 1 would be
// written as 0.03 and read as ceil(0.025 * 30) = 1, and step 2 as 0.07 and read as ceil(0.065 *
// 30) = 2.
int stepOf(const Value& seconds) { return stepAt(realWithin(seconds, 0, longestBattle)); }

template <class Number>
std::optional<Number> numberIn(std::string_view key)
{
    // The whole key has to be the number: "12" is read, while "12x", " 12" and an empty key give
    // nothing, as does a number too large for the type.
    Number number{};
    const auto [end, error] = std::from_chars(key.begin(), key.end(), number);
    return error == std::errc() && end == key.end() ? std::optional(number) : std::nullopt;
}

bool isFighter(int id)
{
    const UnitConfig unit(id);
    return unit.hasRow && unit.isNotWallAndBuild();
}

// --- series

/// Calls `read` with the step and the entry of each time key.
template <class Read>
void eachTimed(const Value& series, size_t most, Read read)
{
    // The limit counts keys looked at, including those that are then skipped. The range test also
    // drops "nan" and "inf", which from_chars accepts for a double, before stepAt casts to int.
    for (const auto& [key, entry] :
         std::span(series.entries()).first(std::min(most, series.entries().size())))
        if (const auto seconds = numberIn<double>(key); seconds && *seconds >= 0 && *seconds <= longestBattle)
            read(stepAt(*seconds), entry);
}

/// The same for a series that has a list at each key.
template <class Read>
void eachListed(const Value& series, Read read)
{
    // Counted across all keys of the series, so many long lists together cannot yield more than
    // mostEntries entries.
    size_t count = 0;
    eachTimed(series, mostEntries, [&](int step, const Value& list) {
        for (const Value& entry : list.items())
            if (++count <= mostEntries)
                read(step, entry);
    });
}

template <class Entry>
void order(Series<Entry>& series)
{
    // The sort must be stable: entries of the same step keep the order in which they were read,
    // and that order carries meaning for deeds and card changes.
    std::ranges::stable_sort(series, {}, &Timed<Entry>::step);
}

// --- a unit

using MaybeDeed = std::optional<Deed>;

// Serves both soldiers built during the battle and those who come as help. Level and cell are
// clamped into range, but a bad id or index drops the soldier.
std::optional<Arrival> readArrival(const Value& entry, Side side)
{
    const Arrival soldier{.id = figure(entry["id"]),
                          .level = levelOf(entry["level"]),
                          .index = figure(entry["index"]),
                          .side = side,
                          .tileX = within(entry["tileX"], 0, helpColumns - 1),
                          .tileY = within(entry["tileY"], 0, gridNH - 1)};
    // The keys allowed run from extraKeys + 1 to extraKeys + 2 * mostUnits, which leaves room for
    // a full count of units from each side.
    const bool hasExtraKey = soldier.index > extraKeys && soldier.index <= extraKeys + 2 * mostUnits;
    return hasExtraKey && isFighter(soldier.id) ? std::optional(soldier) : std::nullopt;
}

// The unused second parameter is there because all readers share the signature that
// UnitSeries::read points to.
MaybeDeed readMove(const Value& x, int)
{
    if (!x.isNumber())
        return {};
    return deed::Move{within(x, -outsideField, fieldWidth + outsideField)};
}

MaybeDeed readClip(const Value& entry, int id)
{
    // The clip's name is at place 1. Clip::beattack also needs a true value at place 3, and skill
    // clips are kept for heroes alone.
    const std::optional<Clip> clip = clipNamed(entry[1].textView());
    if (!clip || (clip == Clip::beattack && !entry[3].toBool()) || (isSkill(*clip) && !isHeroId(id)))
        return {};
    return *clip;
}

// The kind is a template argument so that each instance is a plain function that fits the table.
template <Hit::Kind kind>
MaybeDeed readNumber(const Value& amount, int)
{
    // The sign is dropped: -25 and 25 both give 25, and 0 gives no deed. The range is symmetric,
    // so std::abs cannot overflow.
    const int size = std::abs(within(amount, -largestFigure, largestFigure));
    return size > 0 ? MaybeDeed(deed::Number{kind, size}) : std::nullopt;
}

MaybeDeed readHp(const Value& hp, int)
{
    // Something other than a number is dropped rather than read as 0, which would look like a
    // death.
    return hp.isNumber() ? MaybeDeed(deed::Hp{figure(hp)}) : std::nullopt;
}

MaybeDeed readAttack(const Value& entry, int)
{
    constexpr double longest = 10, slowest = 0.1, fastest = 10;
    if (!entry["target_index"].isNumber())
        return {};
    // A missing pace means normal speed. One that is present is held between 0.1 and 10, so it
    // cannot be zero or negative.
    const double pace = entry.has("avatarSpeed") ? realWithin(entry["avatarSpeed"], slowest, fastest) : 1;
    return deed::Attack{sideOf(entry["target_trueAward"]),
                        figure(entry["target_index"]),
                        {.value = realWithin(entry["value"], -largestFigure, largestFigure),
                         .speed = realWithin(entry["speed"], 0, longest),
                         .delay = realWithin(entry["delay"], 0, longest),
                         .avatarSpeed = pace}};
}

MaybeDeed readStatus(const Value& entry, int)
{
    if (!tableOf<StatusRow>().find(figure(entry[0])))
        return {};
    return deed::Status{figure(entry[0]), levelOf(entry[1]), sideOf(entry[2])};
}

MaybeDeed readSkill(const Value& entry, int hero)
{
    const int skill = figure(entry["id"]);
    // The skill has to be among those in this hero's own row; having a row of its own is not
    // enough.
    if (std::ranges::count(rowOrBlank<HeroRow>(hero).skills, skill) == 0)
        return {};
    return deed::Skill{skill, levelOf(entry["level"]), pointOf(entry["pos"])};
}

MaybeDeed readSkillAnim(const Value& name, int) { return deed::SkillAnim{nameOf(name)}; }

// The side comes from the entry itself, whereas for help readSide passes in the side being read.
MaybeDeed readSoldier(const Value& entry, int) { return readArrival(entry, sideOf(entry["isAward"])); }

struct UnitSeries {
    const char* name;
    // Gets the entry and the id of the unit it belongs to; an empty result leaves the entry out.
    MaybeDeed (*read)(const Value& entry, int unitId);
    bool isList = false;
    bool hasWall = false; // walls take part in it
    // Applies to series with one entry per key; lists go through eachListed, which has its own
    // limit.
    size_t most = mostEntries;
};

/// In the order in which they act within a step.
constexpr UnitSeries unitSeries[] = {
    {.name = "move", .read = readMove},
    {.name = "action", .read = readClip, .hasWall = true},
    {.name = "hp_reduce", .read = readNumber<Hit::Kind::damage>, .isList = true, .hasWall = true},
    {.name = "hp_add", .read = readNumber<Hit::Kind::heal>, .isList = true, .hasWall = true},
    {.name = "hp_poisoning", .read = readNumber<Hit::Kind::poison>, .isList = true, .hasWall = true},
    {.name = "hp_baoji", .read = readNumber<Hit::Kind::crit>, .isList = true, .hasWall = true},
    {.name = "hp", .read = readHp},
    {.name = "attack", .read = readAttack},
    {.name = "status", .read = readStatus, .isList = true},
    {.name = "skill", .read = readSkill, .most = mostCasts},
    {.name = "skillAnim", .read = readSkillAnim},
    {.name = "buildSoldier", .read = readSoldier, .isList = true},
};

UnitRecord readUnit(const Value& record, int id)
{
    UnitRecord unit{id, levelOf(record["level"]), std::max(figure(record["maxHP"]), 1)};
    for (const UnitSeries& series : unitSeries) {
        // A wall's other series are passed over, even if the record has them.
        if (id == wallId && !series.hasWall)
            continue;
        const auto read = [&](int step, const Value& entry) {
            if (MaybeDeed deed = series.read(entry, id))
                unit.deeds.push_back({step, std::move(*deed)});
        };
        if (series.isList)
            eachListed(record[series.name], read);
        else
            eachTimed(record[series.name], series.most, read);
    }
    // The series were read one after another, so this merges them by time. Within a step the order
    // of unitSeries remains: a damage number at step 40 comes before the hp of step 40.
    order(unit.deeds);
    return unit;
}

/// Its index tells what it must be; 0 when it is not.
int idAt(int index, const Value& record)
{
    // Tested from the highest keys down, so each test needs just a lower bound. Buildings and
    // walls get their fixed ids, whatever id the record gives.
    if (index >= buildingKey(0))
        return defBuildId;
    if (index >= wallKey(Side::defender, 0))
        return wallId;
    const int id = figure(record["id"]);
    // A key that was not a number arrives here as -1 and yields 0.
    return index >= 0 && isFighter(id) ? id : 0;
}

// --- a side

Party readParty(const Value& info)
{
    return {.uid = nameOf(info["uid"]),
            .name = nameOf(info["name"]),
            .sociatyID = nameOf(info["sociatyID"]),
            .sociatyName = nameOf(info["sociatyName"]),
            .level = levelOf(info["level"]),
            .nationId = within(info["nationId"], 0, 2),
            .hp = within(info["hp"], 1, largestFigure)};
}

/// `standing`: unit ids by cell, as a list or a map.
ArmyResult resultOf(const std::map<int, UnitRecord>& units, const Value& standing)
{
    ArmyResult result;
    // Losses are gathered by unit id. If cells 2 and 5 held the same id and both fell, there is
    // one Loss with lossSoldier 2 and the level of cell 2.
    std::map<int, Loss> losses;
    for (const auto& [cell, unit] : units) {
        // The map is sorted by index, so the first one past the formation ends the loop; walls,
        // buildings and later arrivals count neither as survivors nor as losses.
        if (cell >= formationCells)
            break;
        if ((standing.isList() ? standing[cell] : standing[concat(cell)]).toInt() > 0)
            result.survivors[cell] = unit.id;
        else
            ++losses.try_emplace(unit.id, Loss{unit.id, 0, unit.level}).first->second.lossSoldier;
    }
    for (const auto& [id, loss] : losses)
        result.losses.push_back(loss);
    return result;
}

SideRecord readSide(const Value& record, Side side)
{
    const bool attacks = side == Side::attacker;
    const std::string name = attacks ? "atk" : "def";
    SideRecord read{.party = readParty(record["baseInfo"][name])};
    for (const auto& [key, unit] : record[name].entries()) {
        const int index = numberIn<int>(key).value_or(-1);
        // Keys such as "7" and "07" give the same index, and then the later one replaces the
        // earlier.
        if (const int id = idAt(index, unit); id != 0 && std::ssize(read.units) < mostUnits)
            read.units[index] = readUnit(unit, id);
    }

    eachListed(record[name + "WallHp"], [&](int step, const Value& hp) {
        if (hp.isNumber())
            read.wallHp.push_back({step, within(hp, -largestFigure, largestFigure)});
    });
    order(read.wallHp);

    const Value& country = record["country"];
    read.mayBeHelped = country[attacks ? "isAtk" : "isDef"].toBool();
    read.helpStep = stepOf(country[name + "Time"]);
    for (const Value& entry : country[name + "Army"].items())
        if (const auto soldier = readArrival(entry, side); soldier && read.mayBeHelped)
            read.help.push_back(*soldier);

    // Needs the units read above. It replaces the whole result, so usedHelp has to be set after
    // it.
    read.result = resultOf(read.units, record["resultData"][attacks ? "attarmy" : "defarmy"]);
    read.result.usedHelp = !read.help.empty();
    return read;
}

std::map<int, int> readBuildings(const Value& build)
{
    std::map<int, int> byRow;
    // The last row of the grid is not looked at. A row gets an entry just when its building's
    // table row names soldiers to dispatch.
    for (int row = 0; row < gridNH - 1; ++row)
        if (const int id = figure(build[concat(row)]);
            !rowOrBlank<BuildRow>(id).growth.dispatchSoldier.empty())
            byRow[row] = id;
    return byRow;
}

// --- the hand

Card readCard(const Value& layout, int place)
{
    // The layout is a flat list with four values for each card: shown, locked, skill and hero. The
    // card at place 2 takes values 8 to 11.
    const auto value = [&](int part) { return layout[4 * place + part]; };
    if (!value(0).toBool())
        return {.state = Card::State::hidden};
    const int skill = figure(value(2)), hero = figure(value(3));
    const SkillRow* row = tableOf<SkillRow>().find(skill);
    // Both the skill and the hero need a row; otherwise the place holds a default card.
    if (!row || !tableOf<HeroRow>().find(hero))
        return {};
    return {.state = value(1).toBool() ? Card::State::locked : Card::State::usable,
            .skill = skill,
            .level = 1,
            .cost = static_cast<int>(row->enegy),
            .hero = hero};
}

Series<CardChange> readCardChanges(const Value& series)
{
    using Kind = CardChange::Kind;
    Series<CardChange> changes;
    eachListed(series, [&](int step, const Value& event) {
        for (int card = 0; card < 3; ++card) {
            // Cards count from 1 in the event and from 0 here. Place 0 names the card played, 1 to
            // 3 tell which are usable, and 4 names one that died. So [2, 1, 0, 1, 0] gives card 0
            // lit, card 1 dimmed, card 1 played, card 2 lit.
            if (event[4] == card + 1)
                changes.push_back({step, {card, Kind::died}});
            if (const Value& usable = event[card + 1]; usable.isNumber())
                changes.push_back({step, {card, usable == 1 ? Kind::lit : Kind::dimmed}});
            if (event[0] == card + 1)
                changes.push_back({step, {card, Kind::played}});
        }
    });
    order(changes);
    return changes;
}

std::vector<EnergyRise> readEnergy(const Value& bar, const Series<CardChange>& changes)
{
    std::vector<EnergyRise> rises;
    // Reading stops at "pid" segments or at the first one that is not a list, whichever comes
    // first.
    for (int i = 0; i < within(bar["pid"], 0, mostCasts) && bar["progress"][i].isList(); ++i) {
        const Value& segment = bar["progress"][i];
        rises.push_back({stepOf(segment[0]), stepOf(segment[1]), realWithin(segment[2], 0, fullEnergy),
                         realWithin(segment[3], 0, fullEnergy)});
    }
    // A segment is dated from when the bar last rose, but a full bar stays full until a card is played.
    size_t next = 1;
    // Relies on the changes being sorted. The first card played belongs to segment 1, because
    // segment 0 is the rise before any card.
    for (const auto& [step, change] : changes)
        if (change.kind == CardChange::Kind::played && next < rises.size()) {
            // If segment 1 is dated from step 100 but the first card was played at step 160, it
            // starts at 160. A start is not moved earlier.
            rises[next].start = std::max(rises[next].start, step);
            ++next;
        }
    return rises;
}

std::vector<ItemSlot> readItemSlots(const Value& pairs)
{
    constexpr int slotsOfAKind = 2, mostUses = 99;
    std::vector<ItemSlot> slots;
    for (const Value& pair : pairs.items()) {
        const int item = figure(pair[0]);
        const ItemRow& row = rowOrBlank<ItemRow>(item);
        const bool isScroll = row.itemType_2 == "skill";
        // The limit holds for each kind separately: two scrolls and two buffs at most. Further
        // ones are passed over in the order of the list.
        const bool hasRoom = std::ranges::count(slots, isScroll, &ItemSlot::isScroll) < slotsOfAKind;
        if ((isScroll || row.itemType_2 == "buff") && pair[1].isNumber() && hasRoom)
            slots.push_back({.item = item,
                             .skill = static_cast<int>(row.skill_id),
                             .isScroll = isScroll,
                             .count = within(pair[1], 0, mostUses),
                             .cd = static_cast<double>(row.cd)});
    }
    return slots;
}

HandRecord readHand(const Value& record)
{
    const Value& bar = record["skill"];
    HandRecord hand{.dealt = {.items = readItemSlots(record["buff"]["buffInfo"])},
                    .cards = readCardChanges(bar["skill_progress"])};
    // The limit of 1 takes the cards as dealt from the first key; later layouts are ignored, as
    // changes come from "skill_progress".
    eachTimed(bar["skill"], 1, [&](int, const Value& layout) {
        for (int place = 0; Card & card : hand.dealt.cards)
            card = readCard(layout, place++);
    });
    // Must follow the reading of the cards, whose plays correct the starts of the segments.
    hand.energy = readEnergy(bar, hand.cards);
    eachTimed(record["items"], mostCasts, [&](int step, const Value& use) {
        hand.items.push_back({step, {figure(use["id"]), pointOf(use["pos"])}});
    });
    order(hand.items);
    return hand;
}

// --- the end

Value numbersOf(const Value& answer, int depth)
{
    // With depth 2, {a: 5, b: {c: 6, d: {e: 7}}} becomes {a: 5, b: {c: 6}}. Text and lists are
    // left out at each level.
    Value numbers = Value::map();
    for (const auto& [key, value] : answer.entries())
        if (value.isNumber())
            numbers.set(key, realWithin(value, -largestFigure, largestFigure));
        else if (value.isMap() && depth > 1)
            numbers.set(key, numbersOf(value, depth - 1));
    return numbers;
}

} // namespace

Result<Replay> readReplay(const Value& record)
{
    if (!record["baseInfo"]["atk"].isMap() || !record["baseInfo"]["def"].isMap())
        return fail("the replay does not tell who fought");
    const Value& end = record["resultData"];
    if (!end.isMap())
        return fail("the replay does not tell how it ended");

    const Value& length = record["gameEndTime"];
    // A missing length falls back to the regular battle time, while one that is present is
    // clamped.
    return Replay{.gameEndTime = length.isNumber() ? within(length, 0, longestBattle) : battleSeconds,
                  .map_id = figure(record["map_id"]),
                  .hasWallSeries = record["platform"].toInt() >= 1,
                  .attacker = readSide(record, Side::attacker),
                  .defender = readSide(record, Side::defender),
                  .build = readBuildings(record["build"]),
                  .hand = readHand(record),
                  .fightResult = end["result"].toBool(),
                  .service = numbersOf(end["service"], 2),
                  .tookPrisoner = end["service"].has("awards") && // a revolt has none, and takes nobody
                                  tookPrisoner(end["service"], record["baseInfo"]["def"]["uid"].toText())};
}

bool tookPrisoner(const Value& answer, std::string_view opponent)
{
    // The uid is compared as text, so it matches whether the answer wrote it as a number or as
    // text.
    const auto isHeld = [opponent](const Value& cage) {
        return cage["uid"].toText() == opponent && cage["is_award"].toInt() == 0;
    };
    const Value& cages = answer["slaveInfo"];
    // Cages may come as a list or as a map, hence the two searches. If "slaveInfo" is present but
    // empty, the answer is false; only its absence counts as true.
    return cages.isNone() || std::ranges::any_of(cages.items(), isHeld) ||
           std::ranges::any_of(cages.entries(), isHeld, &Value::Entry::value);
}

} // namespace qv::battle

/*
 * Writes a running battle down in the form that a replay is made of. Each follow() turns the
 * battle's current events into entries of time-keyed series, kept in one track per unit, one per
 * side and a HandRecorder for cards and energy; record() then joins them into one value with what
 * the battle started from. follow() has to be called for each step in turn, because it reads only
 * the events that the battle holds at that moment and the series take their steps in rising order.
 * Units are dated from their own placing, the rest by the battle's clock.
 */
#include "client/battle/rules/replay/recorder.h"

#include "base/text.h"
#include "client/battle/rules/battle.h"
#include "client/rules/row_or_blank.h"
#include "client/tables/rows/skill_row.h"
#include "client/tables/table_store.h"

#include <algorithm>

namespace qv::battle
{
namespace
{

int stepsIn(double seconds) { return whole(seconds * stepsPerSecond); }

/// Longer numbers would only swell the record.
double twoDecimals(double number) { return std::round(number * 100) / 100; }
// Step 10 gives 0.33.
double secondsAt(int step) { return twoDecimals(step * stepSeconds); }

// Step 31 is 103 hundredths and gives 1.03; without the extra 0 it would read 1.3. Steps lie more
// than three hundredths apart, so no two share a key.
std::string timeKey(int step)
{
    const int hundredths = whole(step * 100.0 / stepsPerSecond);
    return concat(hundredths / 100, hundredths % 100 < 10 ? ".0" : ".", hundredths % 100);
}

Value written(Point point) { return Value::map({{"x", twoDecimals(point.x)}, {"y", twoDecimals(point.y)}}); }

// The column is a parameter because soldiers sent as help are written with one counted from their
// own ground.
Value placing(const Unit& unit, int tileX)
{
    return Value::map({{"id", unit.id},
                       {"level", unit.level},
                       {"tileX", tileX},
                       {"tileY", unit.tileY},
                       {"index", unit.index}});
}

Value written(const Party& party)
{
    return Value::map({{"countryHelp", false},
                       {"hp", party.hp},
                       {"name", party.name},
                       {"level", concat(party.level)},
                       {"nationId", party.nationId},
                       {"uid", party.uid},
                       {"sociatyID", party.sociatyID},
                       {"sociatyName", party.sociatyName}});
}

Value written(const std::map<int, Fighter>& help)
{
    // A soldier 20001 of level 10 in cell 3 becomes the key 3 with the list 20001, 10.
    Value cells = Value::map();
    for (const auto& [cell, soldier] : help)
        cells.set(concat(cell), Value::list({soldier.id, soldier.level}));
    return cells;
}

/// No rule reads them, but an attack's entry has them where the unit's row does.
void addUnreadColumns(Value& attack, const Unit& unit)
{
    // The row comes from the table of the unit's own kind. A column that the row lacks is left out
    // of the entry.
    const Value& row = tables().requireConfig(unit.isHero() ? "hero" : "soldier")[concat(unit.id)];
    for (const auto& [field, column] : {std::pair{"maxY", "aMaxY"}, {"army_type", "army_type"}})
        if (row.has(column))
            attack.set(field, row[column]);
}

} // namespace

// --- a series

void TimeKeyed::put(int step, Value entry)
{
    // One entry per step: a later one in the same step replaces the earlier. Only the last entry
    // is looked at, so steps must not go back.
    if (!entries_.empty() && entries_.back().step == step)
        entries_.pop_back();
    entries_.push_back({step, std::move(entry)});
}

void TimeKeyed::append(int step, Value entry)
{
    // Here the entry of a step is a list that collects everything in the order it came. A series
    // is filled by put() or by append(), not by both, as this pushes onto whatever entry the step
    // already has.
    if (entries_.empty() || entries_.back().step != step)
        entries_.push_back({step, Value::list()});
    entries_.back().entry.push(std::move(entry));
}

Value TimeKeyed::written() const
{
    Value series = Value::map();
    for (const auto& [step, entry] : entries_)
        series.set(timeKey(step), entry);
    return series;
}

// --- cards and energy

HandRecorder::HandRecorder(const Hand& hand) : cards_(hand.cards)
{
    Value layout = Value::list();
    // Four values per card in a flat list: whether it is shown, whether it is locked, its skill
    // and its hero. A missing skill or hero is written as an empty value, so that the positions
    // hold.
    for (const Card& card : hand.cards) {
        layout.push(card.state != Card::State::hidden);
        layout.push(card.state == Card::State::locked);
        layout.push(card.skill != 0 ? Value(card.skill) : Value());
        layout.push(card.hero != 0 ? Value(card.hero) : Value());
    }
    skill_.put(0, layout);
    // The same form that followCards() uses: place 0 is empty, and a 0 stands for a card that
    // isn't lit.
    skill_progress_.append(0, Value::list({Value(), 0, 0, 0}));
    for (const ItemSlot& slot : hand.items)
        buffInfo_.push(Value::list({slot.item, slot.count}));
}

void HandRecorder::follow(int step, const Hand& hand, const std::vector<int>& played)
{
    // Compared before the rises are brought up to date, while the last one still has the energy of
    // the previous call. From 2.9 to 3.1 a 3 is written, from 3.1 to 3.4 nothing. progress_ must
    // not be empty here.
    if (static_cast<int>(hand.energy) != static_cast<int>(progress_.back().to))
        skill_ttf_.put(step, static_cast<int>(hand.energy));
    for (const int card : played) {
        // A played card closes the rise and opens another at the energy that the hand has now. It
        // joins on where the last one ended. For a second card in the same step the rise has no
        // length.
        progress_.push_back({progress_.back().end, step, hand.energy, hand.energy});
        skill_progress_.append(step, Value::list({card + 1}));
    }
    // The open rise grows with the energy. While the energy stands still, its end stays at the
    // step of the last gain.
    if (EnergyRise& open = progress_.back(); hand.energy > open.to) {
        open.end = step;
        open.to = hand.energy;
    }
    followCards(step, hand);
}

void HandRecorder::followCards(int step, const Hand& hand)
{
    // Cards count from 1 in the record, so place 0 stays empty.
    Value::Items usable(cards_.size() + 1);
    for (size_t place = 0; place < cards_.size(); ++place) {
        const Card& now = hand.cards[place];
        // Keeps the new state for the next call and compares with the old one, so only changes are
        // written.
        const Card before = std::exchange(cards_[place], now);
        // The fifth value names the card that died: for the third card, four empty values and a 3.
        // Its light needs no entry, since a playback puts it out with the death.
        if (now.state != before.state && now.state == Card::State::dead)
            skill_progress_.append(step, Value::list({Value(), Value(), Value(), Value(), place + 1}));
        else if (now.isLit != before.isLit)
            usable[place + 1] = now.isLit ? 1 : 0;
    }
    // A step in which no light changed leaves no entry.
    if (!std::ranges::all_of(usable, &Value::isNone))
        skill_progress_.append(step, Value::list(std::move(usable)));
}

Value HandRecorder::skillBar() const
{
    Value segments = Value::list();
    // A rise from step 30 to 60 and from 2 to 5 is written as 1, 2, 2, 5: its seconds first, then
    // its energy.
    for (const EnergyRise& rise : progress_)
        segments.push(Value::list(
            {secondsAt(rise.start), secondsAt(rise.end), twoDecimals(rise.from), twoDecimals(rise.to)}));
    return Value::map({{"pid", progress_.size()},
                       {"tick", 0},
                       {"progress", segments},
                       {"skill", skill_.written()},
                       {"skill_ttf", skill_ttf_.written()},
                       {"skill_progress", skill_progress_.written()}});
}

// --- following a battle

Recorder::Recorder(const Battle& battle, bool keepsCrits)
    : battle_(battle),
      keepsCrits_(keepsCrits),
      wall_(*std::ranges::find_if(battle.units(), &Unit::isWall)),
      hand_(battle.hand())
{
    for (const char* table : {"hero", "soldier"}) // now, and not while the clock runs
        tables().requireConfig(table);
    // Takes the events that are already there, so that the units placed at the start have their
    // tracks before anything happens to them.
    follow();
}

void Recorder::follow()
{
    step_ = stepsIn(battle_.clock());
    // The units' time is read from a wall's tick and kept apart from the battle's clock, by which
    // the hand, the items and the cities are dated.
    unitsStep_ = stepsIn(wall_->tick);
    // Must be empty before the events are noted, or the cards of the last call would count again
    // in hand_.follow().
    played_.clear();
    for (const Event& event : battle_.events())
        std::visit([this](const auto& happened) { note(happened); }, event);
    // A second pass, so that whatever happened to the unit in the step of its death is still
    // written, even if its event came after Died. From the next call on, put() and append() write
    // nothing for it.
    for (const Event& event : battle_.events())
        if (const auto* died = std::get_if<Died>(&event))
            trackOf(*died->unit).isGone = true;
    hand_.follow(step_, battle_.hand(), played_);
}

void Recorder::put(const Unit& unit, UnitSeries series, Value entry)
{
    // A unit placed at step 90 that moves at step 100 gets its entry at step 10, under 0.33. Its
    // playback counts its steps from its placing in the same way.
    if (Track& track = trackOf(unit); !track.isGone)
        (track.*series).put(unitsStep_ - track.born, std::move(entry));
}

void Recorder::append(const Unit& unit, UnitSeries series, Value entry)
{
    if (Track& track = trackOf(unit); !track.isGone)
        (track.*series).append(unitsStep_ - track.born, std::move(entry));
}

void Recorder::note(const Placed& event)
{
    const Unit& unit = *event.unit;
    // Tracks are added in the order of placing and later found by the unit's serial, so the two
    // orders must agree. lastHp starts at the maximum, which the record has anyway, so the first
    // entry for hit points is a real change.
    tracks_.push_back({.born = unitsStep_, .lastHp = unit.maxHP});
    if (unit.isCountryHelp) {
        // Subtracts the first column of that side's help, so that a playback can find the cell
        // again from row and column alone.
        const int firstColumn = whole(helpPlace(unit.trueAward, 0).x / gridCW);
        trackOf(unit.trueAward).helpArmy.push(placing(unit, unit.tileX - firstColumn));
    } else if (event.by) {
        Value entry = placing(unit, unit.tileX);
        entry.set("isAward", unit.trueAward == Side::attacker);
        // Written straight into the series, past the check for isGone in append().
        Track& sender = trackOf(*event.by); // his summons come even if he has fallen meanwhile
        sender.buildSoldier.append(unitsStep_ - sender.born, entry);
    }
}

void Recorder::note(const Moved& event)
{
    const int x = whole(event.unit->position.x);
    // Only whole positions that differ from the last are written; smaller moves leave no entry.
    if (std::exchange(trackOf(*event.unit).lastX, x) != x)
        put(*event.unit, &Track::move, x);
}

void Recorder::note(const ClipBegan& event)
{
    const Clip clip = event.clip;
    // Of several clips in one step only the last is kept.
    put(*event.unit, &Track::action, Value::list({0, nameOf(clip), loops(clip), clip == Clip::beattack}));
}

/// A building whose time is up may have hit points left, and only their end tells a playback of its fall.
void Recorder::note(const Died& event) { note(HpChanged{event.unit, 0}); }

void Recorder::note(const Launched& event)
{
    // The target is written with its true side and its index, by which a playback looks it up. The
    // side that a charmed unit fights for at the moment would lead to nobody or to somebody else.
    const AttackRecord& attack = event.attack;
    Value entry = Value::map({{"away", attack.away ? 1 : 0},
                              {"areaAttack", attack.areaAttack},
                              {"value", twoDecimals(attack.value)},
                              {"status", attack.status},
                              {"speed", twoDecimals(attack.speed)},
                              {"delay", twoDecimals(attack.delay)},
                              {"army_limit", attack.army_limit},
                              {"avatarSpeed", twoDecimals(attack.avatarSpeed)},
                              {"aoe", attack.aoe},
                              {"target_id", event.target->id},
                              {"target_index", event.target->index},
                              {"target_trueAward", event.target->trueAward == Side::attacker}});
    addUnreadColumns(entry, *event.unit);
    put(*event.unit, &Track::attack, std::move(entry));
}

void Recorder::note(const Hit& event)
{
    // Each kind of number has its own list, so several hits in one step are all kept.
    switch (event.kind) {
    case Hit::Kind::damage:
        return append(*event.unit, &Track::hp_reduce, event.amount);
    case Hit::Kind::poison:
        return append(*event.unit, &Track::hp_poisoning, event.amount);
    case Hit::Kind::heal:
        // Heals are written with the sign turned: one of 40 stands as -40.
        return append(*event.unit, &Track::hp_add, -event.amount);
    case Hit::Kind::crit:
        if (keepsCrits_)
            append(*event.unit, &Track::hp_baoji, event.amount);
        return;
    case Hit::Kind::drain: // has no series; the hit points tell of it
        return;
    }
}

void Recorder::note(const HpChanged& event)
{
    // If the hit points go from 500 to 450 and then 430 within a step, the series keeps 430. After
    // a recorded 0, the 0 that Died brings adds nothing.
    if (std::exchange(trackOf(*event.unit).lastHp, event.hp) != event.hp)
        put(*event.unit, &Track::hp, event.hp);
}

void Recorder::note(const StatusOffered& event)
{
    // Every offer is written, whether the unit took it or not. A factor of 1 and a missing relic
    // become empty values, which keep the places of the list.
    append(*event.unit, &Track::status,
           Value::list({event.status, event.level, event.side == Side::attacker, Value(),
                        event.factor != 1 ? Value(event.factor) : Value(),
                        event.trialItem != 0 ? Value(event.trialItem) : Value()}));
}

void Recorder::note(const CastBegan& event)
{
    // A cast without a caster has no unit's series to go into. For a scroll the entry of the used
    // item tells of it, and a playback shows the cast from there.
    if (!event.caster)
        return;
    Value entry = Value::map({{"id", event.skill}, {"level", event.level}, {"pos", written(event.point)}});
    // Written only for a caster of the player's side while his hand isn't played automatically.
    if (event.caster->isMine && !battle_.hand().isAuto)
        entry.set("isAward", event.side == Side::attacker);
    put(*event.caster, &Track::skill, entry);
}

void Recorder::note(const SkillHit& event)
{
    // The name of the visual is written and not the skill's id; a playback looks for a cast skill
    // that shows it. A skill without such a name leaves no entry.
    if (const std::string& name = rowOrBlank<SkillRow>(event.skill).visual2; !name.empty())
        put(*event.unit, &Track::skillAnim, name);
}

// Dated by the battle's clock, as a playback takes it by its own steps and not by those of a unit.
void Recorder::note(const CityHp& event) { trackOf(event.side).wallHp.append(step_, event.hp); }

void Recorder::note(const HelpCame& event) { trackOf(event.side).helpTime = secondsAt(step_); }

void Recorder::note(const ItemUsed& event)
{
    constexpr int scroll = 1, potion = 2;
    // One entry per step, so a second item used in the same step would replace the first.
    items_.put(step_, Value::map({{"type", event.isScroll ? scroll : potion},
                                  {"id", event.item},
                                  {"pos", written(event.point)}}));
}

// --- the record

Value Recorder::unitsOf(Side side) const
{
    Value units = Value::map();
    for (const Unit* unit : battle_.units()) {
        // A charmed unit stays in the list of its true side, under which its index is its own.
        if (unit->trueAward != side)
            continue;
        // The serial is the unit's place in the order of placing, and so the place of its track.
        const Track& track = tracks_[static_cast<size_t>(unit->serial)];
        units.set(concat(unit->index), Value::map({{"id", unit->id},
                                                   {"isMine", unit->isMine},
                                                   {"level", unit->level},
                                                   {"maxHP", unit->maxHP},
                                                   {"tick", twoDecimals(unit->tick)},
                                                   {"hp", track.hp.written()},
                                                   {"hp_reduce", track.hp_reduce.written()},
                                                   {"hp_poisoning", track.hp_poisoning.written()},
                                                   {"hp_add", track.hp_add.written()},
                                                   {"hp_baoji", track.hp_baoji.written()},
                                                   {"move", track.move.written()},
                                                   {"action", track.action.written()},
                                                   {"attack", track.attack.written()},
                                                   {"status", track.status.written()},
                                                   {"skill", track.skill.written()},
                                                   {"skillAnim", track.skillAnim.written()},
                                                   {"buildSoldier", track.buildSoldier.written()}}));
    }
    return units;
}

Value Recorder::country() const
{
    const BattleStart& start = battle_.start();
    // Taken in the order of the two sides, attacker first; the names are wrong if that order
    // changes.
    const auto& [attacker, defender] = sides_;
    return Value::map({{"atkTime", attacker.helpTime},
                       {"defTime", defender.helpTime},
                       {"isAtk", battle_.isCountryHelp()},
                       {"isDef", !start.defender.help.empty()},
                       {"atkArmy", attacker.helpArmy},
                       {"atkData", written(start.attacker.help)},
                       {"defArmy", defender.helpArmy},
                       {"defData", written(start.defender.help)}});
}

Value Recorder::record(const Surroundings& around) const
{
    Value build = Value::map(), buildInfo = Value::list();
    // The buildings are written as they were at the start, so one that fell during the battle is
    // here too. A playback places them from the rows and ids.
    for (const DefenceBuilding& building : battle_.start().defences.buildings) {
        build.set(concat(building.row), building.id);
        buildInfo.push(Value::list({building.id, building.level, building.disId}));
    }
    // The answer is put into a copy of the request, and the defender alone gets his guild's name a
    // second time, as his country.
    Value defender = written(around.defender), resultData = around.request;
    defender.set("country", around.defender.sociatyName);
    resultData.set("service", around.answer);

    // The end is rounded up to a whole second: a battle of 61.2 s gets 62, so a playback doesn't
    // stop before the last entries are due.
    const auto& [attackers, defenders] = sides_;
    // Its timer has also lost the time that the player was away, in which nothing happened.
    return Value::map({{"gameEndTime", static_cast<int>(std::ceil(battle_.clock()))},
                       {"map_id", around.map_id},
                       {"platform", 1},
                       {"tick", 0},
                       {"atk", unitsOf(Side::attacker)},
                       {"def", unitsOf(Side::defender)},
                       {"skill", hand_.skillBar()},
                       {"buff", hand_.itemBar()},
                       {"baseInfo", Value::map({{"atk", written(around.attacker)}, {"def", defender}})},
                       {"build", build},
                       {"buildInfo", buildInfo},
                       {"country", country()},
                       {"items", items_.written()},
                       {"itemsInfo", Value::map()},
                       {"atkWallHp", attackers.wallHp.written()},
                       {"defWallHp", defenders.wallHp.written()},
                       {"resultData", resultData}});
}

} // namespace qv::battle

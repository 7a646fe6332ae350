#pragma once

#include "base/value.h"
#include "client/battle/rules/events.h"
#include "client/battle/rules/outcome.h"
#include "client/battle/rules/skills/hand.h"

#include <span>
#include <string>

/// A replay record that has been checked: each id in it has its row, each number is in its range, and no text
/// of it names a file. Times are steps.
namespace qv::battle
{

template <class Entry>
struct Timed {
    int step;
    Entry entry;
};
/// In the order of their times.
template <class Entry>
using Series = std::vector<Timed<Entry>>;

/// A soldier who comes into the battle after its start.
struct Arrival {
    int id = 0;
    int level = 1;
    int index = 0;
    Side side = Side::attacker;
    int tileX = 0, tileY = 0;
};

/// What a unit did or met with.
namespace deed
{

struct Move {
    int x;
};
struct Number {
    Hit::Kind kind;
    int amount;
};
struct Hp {
    int hp;
};
struct Attack {
    Side targetSide;
    int targetIndex;
    AttackRecord attack;
};
struct Status {
    int id, level;
    Side side;
};
struct Skill {
    int id, level;
    Point point;
};
struct SkillAnim {
    std::string name; // only ever compared with the rows of skills
};

} // namespace deed

using Deed = std::variant<deed::Move, Clip, deed::Number, deed::Hp, deed::Attack, deed::Status, deed::Skill,
                          deed::SkillAnim, Arrival>;

struct UnitRecord {
    int id = 0;
    int level = 1;
    int maxHP = 1;
    Series<Deed> deeds; // on its own clock, which starts when it is placed
};

/// Who fought on a side.
struct Party {
    std::string uid, name, sociatyID, sociatyName;
    int64_t level = 1;
    int nationId = 0;
    int64_t hp = 1; // of his city, as the top bar showed it
};

struct SideRecord {
    Party party;
    std::map<int, UnitRecord> units; // by index
    Series<int> wallHp;
    bool mayBeHelped = false;
    int helpStep = 0;
    std::vector<Arrival> help; // empty when none came
    ArmyResult result;         // its survivors and losses
};

/// The energy rose evenly between two steps.
struct EnergyRise {
    int start = 0, end = 0;
    double from = 0, to = 0;
};

struct CardChange {
    int card = 0; // its place in Hand::cards
    enum class Kind : uint8_t { lit, dimmed, played, died } kind;
};

struct ItemUse {
    int item = 0;
    Point point;
};

/// The attacker's cards, energy and items.
struct HandRecord {
    Hand dealt;
    std::vector<EnergyRise> energy;
    Series<CardChange> cards;
    Series<ItemUse> items;
};

struct Replay {
    int gameEndTime = battleSeconds;
    int map_id = 0;
    bool hasWallSeries = false; // else the cities lose what their walls are hit for
    SideRecord attacker, defender;
    std::map<int, int> build; // the defender's buildings, by row
    HandRecord hand;
    bool fightResult = false; // the attacker won
    Value service;            // the numbers of the server's answer to the end
    bool tookPrisoner = true; // by that answer

    const SideRecord& of(Side side) const { return side == Side::attacker ? attacker : defender; }
};

/// The record is another player's data. One that does not tell who fought or how it ended is refused; of any
/// other, what makes no sense is left out.
Result<Replay> readReplay(const Value& record);
/// Whether the answer to a victory has the opponent at work in a cage; one without cages is taken on trust.
bool tookPrisoner(const Value& answer, std::string_view opponent);

/// Hands `take` the entries that are due at `step`, and moves `rest` past them.
template <class Entry, class Take>
void takeDue(std::span<const Timed<Entry>>& rest, int step, Take take)
{
    // More than a battle ever does at once waits, so that a forged record cannot stall a frame.
    constexpr int mostInAStep = 64;
    for (int taken = 0; taken < mostInAStep && !rest.empty() && rest.front().step <= step; ++taken) {
        const Entry& entry = rest.front().entry;
        rest = rest.subspan(1);
        take(entry);
    }
}

} // namespace qv::battle

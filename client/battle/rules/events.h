#pragma once

#include "client/battle/rules/skills/skill_events.h"
#include "client/battle/rules/unit.h"

#include <map>
#include <string_view>
#include <variant>

/// What happened in a step. Pointers to units are never null unless a comment says so.
namespace qv::battle
{

// --- units

struct Placed {
    const Unit* unit;
    const Unit* by = nullptr; // the hero who summoned it or the building that sent it, if any
};

/// Its position has changed.
struct Moved {
    const Unit* unit;
    bool isKnockedBack = false; // not by walking
};

/// It lasts clipSeconds() / unit->avatarSpeed. One that does not loop is followed by another ClipBegan, or by
/// Fell.
struct ClipBegan {
    const Unit* unit;
    Clip clip;
};

/// A charm has begun or ended: it faces the other way.
struct Turned {
    const Unit* unit;
};

/// It is out of the battle. Its dying clip begins.
struct Died {
    const Unit* unit;
};

/// It has finished dying and fades away; a building collapses at once.
struct Fell {
    const Unit* unit;
};

// --- attacks

/// One attack, as its unit was when it began.
struct AttackRecord {
    bool away = false;
    int areaAttack = 0;
    double value = 0; // below 0 it heals
    int status = 0;
    double speed = 0; // seconds of flight
    double delay = 0; // seconds of wind-up
    std::string_view army_limit;
    double avatarSpeed = 1;
    double aoe = 0;
};

/// The wind-up begins.
struct Launched {
    const Unit* unit;
    const Unit* target;
    AttackRecord attack;
};

/// The wind-up is over: the missile, if it has one, leaves and lands after `seconds`, whatever holds the
/// battle.
struct FlightBegan {
    const Unit* unit;
    const Unit* target;
    double seconds = 0;
};

/// An attack has landed: its hit effect plays on the target, and unless it is a splash its sound.
struct Struck {
    const Unit* unit;
    const Unit* target;
    bool isSplash = false;
};

/// The tint of who was struck; a building shakes, a wall raises dust.
struct Flinched {
    const Unit* unit;
};

/// A number that floats above a unit.
struct Hit {
    enum class Kind : uint8_t { damage, poison, crit, heal, drain };

    const Unit* unit;
    Kind kind;
    int amount; // without a sign
};

struct HpChanged {
    const Unit* unit;
    int hp;
    bool showsBar = true; // not when it was held at 0 or at the maximum
};

// --- the battle

/// Also at the start. It may be below 0.
struct CityHp {
    Side side;
    int hp;
};

/// The soldiers of a guild have just been Placed.
struct HelpCame {
    Side side;
};

/// What the player has lost since the last report, by unit id; never empty. The server's answer must come
/// back as ReportAnswered.
struct ReportDue {
    std::map<int, int> losses;
};

/// A third report fell due while two were unanswered: the battle is held.
struct ReportsUnanswered {
};

/// Once; see Field::outcome().
struct Ended {
};

using Event = std::variant<Placed, Moved, ClipBegan, Turned, Died, Fell, Launched, FlightBegan, Struck,
                           Flinched, Hit, HpChanged, CityHp, HelpCame, ReportDue, ReportsUnanswered, Ended,
                           StatusOffered, StatusApplied, StatusEnded, StatusesHidden, GuardPulsed, CastBegan,
                           CastLaunched, SkillHit, SummonMarked, CardPlayed, ItemUsed>;

} // namespace qv::battle

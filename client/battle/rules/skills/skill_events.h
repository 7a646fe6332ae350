#pragma once

#include "client/battle/rules/unit.h"

/// What skills, items and statuses add to the events of a step. `skill`, `status` and `item` are ids of rows.
namespace qv::battle
{

// --- statuses

/// Somebody tries to put it on the unit, which may still refuse it.
struct StatusOffered {
    const Unit* unit;
    int status;
    int level = 1;
    Side side = Side::defender;
    double factor = 1;
    int trialItem = 0; // the relic that strengthens it
};

/// One of its periods begins. Only for those that have something to show.
struct StatusApplied {
    const Unit* unit;
    int status;
    double remaining = 0; // seconds; 0 when its periods are shorter than 1
    double span = 0;      // until the next period
    double fullTime = 0;

    bool isFirst() const { return whole(remaining) == whole(fullTime); }
};

/// It has run out, was cleansed, or gives way to another of its group.
struct StatusEnded {
    const Unit* unit;
    int status;
};

/// A cleanse: all that the unit shows of its statuses goes.
struct StatusesHidden {
    const Unit* unit;
};

/// The sprite guard charges his aura.
struct GuardPulsed {
    const Unit* unit;
};

// --- casts

/// A hero raises his hands, or a scroll is thrown.
struct CastBegan {
    int skill;
    int level = 1;
    Side side = Side::attacker;
    Point point;
    const Unit* caster = nullptr; // null for a scroll
};

/// Its effect comes on stage, and ends by itself; see cast_timing.h.
struct CastLaunched {
    int skill;
    Side side = Side::attacker;
    Point point;
    Rect area;                    // castArea()
    const Unit* caster = nullptr; // null for a scroll
};

/// The unit feels it now: the skill's `visual2` plays on it.
struct SkillHit {
    const Unit* unit;
    int skill;
};

/// A summoned soldier is about to appear with his feet at `point`.
struct SummonMarked {
    int skill;
    Side side = Side::attacker;
    Point point;
};

// --- the player

/// By hand or by automatic play; its CastBegan comes before.
struct CardPlayed {
    int card; // its place in Hand::cards
};

/// The server must hear of it.
struct ItemUsed {
    int item;
    int skill;
    bool isScroll = false;
    Point point; // of a scroll
};

} // namespace qv::battle

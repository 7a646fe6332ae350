#pragma once

#include <array>
#include <cstdint>
#include <vector>

namespace qv::battle
{

inline constexpr double fullEnergy = 10;
inline constexpr double startEnergy = 3;
inline constexpr double energyPerSecond = 0.357;
/// Seconds that all cards rest after one was played.
inline constexpr double cardCooldown = 2;

/// A skill of one of the player's heroes.
struct Card {
    enum class State : uint8_t {
        empty,  // his heroes have no more skills
        hidden, // another card has this skill already
        locked, // not learnt
        usable,
        dead, // its hero has fallen
    };

    State state = State::empty;
    int skill = 0;
    int level = 0;
    int cost = 0;
    int hero = 0;        // his id
    int caster = -1;     // and his serial
    bool isLit = false;  // the energy, to one decimal, covers it
    double cooldown = 0; // seconds left
};

/// A potion or a scroll.
struct ItemSlot {
    int item = 0;
    int skill = 0;
    bool isScroll = false;
    int count = 0;       // uses left
    double cd = 0;       // seconds that it rests after a use
    double cooldown = 0; // of those, still left

    bool isReady() const { return count > 0 && cooldown <= 0; }
};

/// What the player can play in a battle.
struct Hand {
    double energy = startEnergy;
    bool isAuto = false;
    std::array<Card, 3> cards;
    std::vector<ItemSlot> items; // at most two potions, then at most two scrolls
};

} // namespace qv::battle

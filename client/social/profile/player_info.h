#pragma once

#include "base/value.h"

#include <optional>
#include <string>
#include <vector>

namespace qv
{

/// What the server tells of any player.
struct PlayerInfo {
    struct Hero {
        int64_t id, level, trophies;
    };
    struct Soldier {
        int64_t id, level;
    };
    struct Guild {
        int64_t id = 0;
        int64_t job = 0; // from 1, its leader, to 4
        std::string name, emblem, shield;
    };

    std::string uid, name, portrait, signature;
    int64_t renames = 0;
    int64_t level = 1, exp = 0, trophies = 0;
    int nation = 0;
    int64_t trainingStars = 0, attacksWon = 0, defencesWon = 0, mostTrophies = 0;
    std::optional<Guild> guild;
    std::vector<Hero> heroes;
    std::vector<Soldier> soldiers;
    Value defence, defenceBuildings; // as the server stores them

    static PlayerInfo of(const Value& answer);
};

} // namespace qv

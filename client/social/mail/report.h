#pragma once

#include "client/kit/icons/player_row.h"

#include <optional>
#include <vector>

namespace qv
{

/// A battle for a city, or a treatment, as the server has written it down.
struct Report {
    /// Of an attack on the own city: whether it can still be answered, and why not.
    enum Revenge { possible = 0, taken = 1, wasRevenge = -1, beatenOff = -2, none = 99 };
    struct Unit {
        int64_t id, count, level;
    };

    std::string id;
    int64_t time = 0;
    std::vector<Unit> army;

    PlayerLine player;          // the other side
    std::string emblem, shield; // of his guild
    bool isWon = false;
    bool isRevolt = false;
    bool hasReplay = false;
    int64_t stars = 0;
    Revenge revenge = none;
    std::optional<int64_t> coin, wood, trophyChange, trophies;

    int64_t woodSpent = 0; // on a treatment
};

/// Newest first.
std::vector<Report> readReports(const Value& list);

} // namespace qv

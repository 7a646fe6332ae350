#pragma once

#include "base/value.h"

#include <map>

namespace qv
{

/// What a player asks of his guild: soldiers for so much population, a part of it kept for certain kinds.
struct SoldierRequest {
    struct Need {
        int64_t count = 0; // 0: he needs no more of them
        int64_t level = 1; // at least

        bool operator==(const Need&) const = default;
    };
    using Needs = std::map<int64_t, Need>; // by soldier

    /// Another player's client has written it: what makes no sense is left out.
    static Needs readNeeds(const Value& bySoldier);
    static Value written(const Needs& needs);
    static int64_t populationOf(const Needs& needs);
    /// Of one soldier; 0 for an id that is none.
    static int64_t populationOf(int64_t soldier);

    int64_t wanted = 0, donated = 0; // in population
    Needs needs;

    int64_t open() const { return wanted > donated ? wanted - donated : 0; }

    enum class Gift { welcome, notWanted, tooLarge };
    Gift judge(int64_t soldier, int64_t level) const;
    /// One soldier came.
    void take(int64_t soldier);
};

/// The level at which a soldier is given: the giver's own with the bonus of the guild's technology, as far as
/// the receiver can raise his. `limitKey`: a row of "soldierLevelLimit"; an unknown one limits nothing.
int64_t giftLevel(int64_t soldier, int64_t ownLevel, int64_t bonus, const Value& limitKey);

/// The technology with that bonus.
inline constexpr const char* soldierTechnologyId = "108";

} // namespace qv

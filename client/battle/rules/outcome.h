#pragma once

#include "client/battle/rules/side.h"

#include <map>
#include <vector>

namespace qv::battle
{

enum class EndReason : uint8_t { cityFell, armyLost, timeOut, left };

struct Loss {
    int soldierId = 0; // or a hero's
    int lossSoldier = 0;
    int lv = 1;
    bool operator==(const Loss&) const = default;
};

/// What became of a formation. Who was summoned, sent out or lent by a guild does not count.
struct ArmyResult {
    std::map<int, int> survivors; // unit ids by cell
    std::vector<Loss> losses;     // ascending by id
    int cityHp = 0;
    bool usedHelp = false; // its guild's soldiers came
    bool operator==(const ArmyResult&) const = default;
};

/// Fixed by the first end, whatever lands afterwards.
struct Outcome {
    EndReason reason = EndReason::timeOut;
    Side winner = Side::defender;
    bool fightResult = false; // the player won, on whichever side he stood
    bool invalid = false;     // an occupation that was left before anybody fell
    int battleTime = 0;       // whole seconds that are gone from the timer
    ArmyResult attacker, defender;
    bool operator==(const Outcome&) const = default;
};

} // namespace qv::battle

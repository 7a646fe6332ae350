#pragma once

#include "server/battle/fight.h"

/// What an attack on a city does to both sides, and the reports that tell of it.
namespace qv::server
{

/// The rules of TYPE_OCCUPY.
Value beginOccupation(Call& call);
Value settleOccupation(Call& call, const Fight& fight, const Ending& ending);

/// An attack, as the city that suffered it books it.
struct Assault {
    std::string id;
    int64_t time = 0;
    int stars = 0; // 0: it was beaten off
    Counts army;
    Counts fallenDefenders;
    Value prize; // `slave_arards`
    bool isRevenge = false;
};
/// Loot, trophies, losses, shield and reports. Answers the change of the city's trophies.
int64_t sufferAssault(Call& call, Player& city, const Player& attacker, const Assault& assault);
/// For the notice of attacks. Each is handed out once, and again to whoever soon asks anew: the answer to him
/// was lost.
Value takeUnseenAttacks(Player& city);

/// `list`: "attackReport" or "defenseReport". Nothing when he has no such report.
Value reportOf(const Player& player, const std::string& list, const std::string& id);
/// The newest are kept, and the replays of no others. `report` gets who the other side was.
void fileReport(Call& call, Player& player, const std::string& list, const Value& other, Value report);
/// Does nothing when he has no such report.
void amendReport(Player& player, const std::string& list, const std::string& id, const Value::Entry& field);
inline std::string replayKey(const std::string& battleId) { return "replay " + battleId; }

} // namespace qv::server

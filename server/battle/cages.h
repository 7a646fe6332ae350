#pragma once

#include "server/battle/troops.h"
#include "server/call.h"

#include <optional>

/// Slaves and their owners. A cage is a row of `player_slave.slave`, counted from 0.
namespace qv::server
{

/// Why a slave works no longer: the `optType` of his cage. One who was released leaves nothing there.
enum class Leaving { released = 0, served = 1, hurried = 3, ransomed = 4, revolted = 5 };

struct Captive {
    std::string uid;
    Value profile; // the `player` of his cage
    int64_t since = 0;
    int64_t hours = 0;
};
/// A robot has no name: the client has given it one.
Value profileOf(const Player& player);

inline const Value& cagesOf(const Player& owner) { return owner["player_slave"]["slave"]; }
bool isEnslaved(const Player& player);
std::optional<size_t> cageOf(const Player& owner, const std::string& slave);
/// Only a free player with an empty cage takes slaves.
bool canTakeSlave(const Player& owner);
/// The city of a slave whom nobody plays, as it may look, for somebody who visits it: it is kept nowhere.
/// Nothing for any other uid.
Value cityOfRobot(const Player& owner, const std::string& slave);
/// The garrison leaves the owner's stock until the work is over.
void enslave(Call& call, Player& owner, const Captive& captive, const Counts& garrison);
/// The slave is free, the garrison comes home, and what he has earned waits in the cage.
void endWork(Call& call, Player& owner, size_t cage, Leaving why);
/// The same, as the slave's own doing.
void breakFree(Call& call, Player& slave, Leaving how);
void emptyCage(Player& owner, size_t cage);
/// The guild is asked once in each servitude, and once for each slave.
void askHelpWithServitude(Player& slave);
/// Answers the id of the slave who has most work left.
std::string askHelpWithSlaves(Player& owner);
/// What the guild's help does. The other side of a servitude keeps its own time.
void shortenServitude(Player& slave, int64_t seconds);
void shortenWork(Player& owner, int64_t seconds);
/// For tests and play scripts: a resident, without a battle.
void captureNow(Call& call, int64_t hours);
/// Of a cage, or of `my_slave`.
int64_t secondsToServe(const Value& servitude, int64_t now);
/// What all who work for him have served so far; `did` tells it when a term ends.
int64_t halfHoursServed(const Player& owner);
/// Ends the terms that have run out: his own, and those of his slaves. Answers whether one of these runs.
bool endDueTerms(Call& call, Player& player);

/// Sets the day's limits by his trophies, and starts its counts anew once it is over.
void keepDay(Player& player);
/// Gives the hourly keys that are due. Answers the `slave_box`.
Value grantHourlyKeys(Player& player);

} // namespace qv::server

#pragma once

#include "base/value.h"

/// What a battle changes in the players' records, beside what the server's answers bring by themselves.
namespace qv
{

class setFightWorld;
namespace battle
{
struct Outcome;
}

/// The server knows that this unit of the player has fallen: a hero begins to revive, where battles kill.
void mourn(const setFightWorld& setup, int64_t unit);
/// When the server has answered the end: the fallen, where the heroes stay, who owns whom, the counts of the
/// training hall.
void takeSpoils(const setFightWorld& setup, const battle::Outcome& outcome, const Value& answer);

} // namespace qv

#pragma once

#include "client/formation/models/formation_codec.h"

namespace qv
{
class setFightWorld;
}

/// What the kind of a battle means for the formation that is made before it.
namespace qv::formation
{

Stance stanceIn(const setFightWorld& setup);
/// Whether the battle starts by itself after a while.
bool hasCountdown(const setFightWorld& setup);
/// Whether he may pay for another opponent.
bool offersNextOpponent(const setFightWorld& setup);

/// His idle army; in the hero town with what that lends, and with its own dead.
FormationStock stockFor(const setFightWorld& setup);
/// One of his attack formations, or the defence that this device keeps for an activity.
StoredFormation storedFor(const setFightWorld& setup, int number);
/// Keeps it as the one that the next battle starts with, and tells the setup what that must know of it.
void keepForBattle(setFightWorld& setup, const StoredFormation& formation);

FormationBoard opponentBoard(const setFightWorld& setup);
/// Of the bosses who attack in an activity; 0 without any.
int64_t bossHp(const setFightWorld& setup);

} // namespace qv::formation

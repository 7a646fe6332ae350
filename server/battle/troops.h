#pragma once

#include "server/player.h"

#include <map>

/// Armies, as far as the server has to judge them.
namespace qv::server
{

/// By soldier or hero.
using Counts = std::map<int64_t, int64_t>;

/// Who stands in an army, which is a list of cells or a map by them.
Counts unitsIn(const Value& army);
Counts readCounts(const Value& byUnit);
Value writeCounts(const Counts& counts);
/// Those of `all` who are not among `some`.
Counts without(const Counts& all, const Counts& some);

bool isHero(int64_t unit);
/// In one army.
inline constexpr int64_t mostHeroes = 3;
int64_t populationOf(const Counts& units);
/// Adds guild soldiers to a list of [soldier, count, level].
Value withMore(const Value& groups, int64_t soldier, int64_t count, int64_t level);
/// The population of all his own soldiers, wherever they are.
int64_t troopsOf(const Player& player);
/// In the army of that player.
int64_t levelOf(const Player& player, int64_t unit);
Counts levelsOf(const Player& player, const Counts& army);

/// What a unit has beyond the figures of its level.
struct UnitBonus {
    double hp = 0;
    double attack = 0; // but not for healers
};
/// A rough measure by which armies are matched. That of an army is the sum of its units'.
double strengthOf(int64_t unit, int64_t level, const UnitBonus& bonus = {});
/// With the guild's soldiers, the towers, the walls and what his slaves are worth.
double defenceStrength(Player& city);
/// So much more than its army alone a usual city is.
inline constexpr double usualWorthOfCity = 1.5;
/// By the best board that his idle army can fill, whatever he plans to attack with; 0 without anybody.
double attackStrength(const Player& player);

/// The idle soldiers, and the heroes who live and have no other duty.
Counts readyUnits(const Player& player);
/// Soldiers leave his stock, for the infirmary as far as it has room; heroes begin their time of death.
/// Answers how many soldiers found no bed.
int64_t bookFallen(Player& player, const Counts& fallen);
/// Their cells stay empty, unless he has them filled again from his stock.
void bookFallenDefenders(Player& player, Counts fallen);

/// His record as an attacker gets it.
Value defenceOf(Player& player);

} // namespace qv::server

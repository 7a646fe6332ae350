#pragma once

#include "art/figures/unit.h"

namespace qv
{

/// Its figures for battles, with all clips and on sheets of their own: "battle_Soldier001", and
/// "rival_Soldier001" in its second colours.
void addFighter(Book& book, const Unit& unit);

} // namespace qv

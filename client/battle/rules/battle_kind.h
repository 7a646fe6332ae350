#pragma once

#include "client/battle/rules/battle_type.h"

namespace qv::battle
{

using BattleKind = BattleType;

/// The player's army stands on the right.
constexpr bool isDefMode(BattleKind kind) { return kind == TYPE_ACTIVE_1 || kind == TYPE_GUIDE_BATTLE; }

constexpr bool isTutorial(BattleKind kind)
{
    return kind == TYPE_GUIDE_BATTLE || kind == TYPE_GUIDE_BATTLE_RESIST;
}

/// The attacker may call the soldiers of his guild.
constexpr bool isCountryHelpOpen(BattleKind kind)
{
    return kind == TYPE_OCCUPY || kind == TYPE_HERO_TOWER || kind == TYPE_RESIST;
}

} // namespace qv::battle

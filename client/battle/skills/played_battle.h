#pragma once

#include "client/battle/skills/skill_tools.h"
#include "client/battle/view/shown_battle.h"

namespace qv
{

/// For samples and tests: a ShownBattle with cards and items, and still without a server.
class PlayedBattle : public ShownBattle
{
public:
    using ShownBattle::ShownBattle;

    void init() override
    {
        ShownBattle::init();
        const auto give = [this](const battle::Command& command) { return battle.give(command).ok(); };
        add(create<SkillTools>(battle, *view, give), 1).initAutoBattle();
    }
};

/// Three heroes with a summon, a line and an area; two potions and two scrolls.
inline battle::BattleStart sampleHand()
{
    battle::BattleStart start = battle::sampleBattle(16, 3);
    start.kind = TYPE_TEST;
    start.items = {{56002, 3}, {56003, 1}, {56201, 2}, {56104, 1}};
    return start;
}

} // namespace qv

#pragma once

#include "client/battle/rules/battle.h"
#include "client/battle/rules/sample_armies.h"
#include "client/battle/view/field_view.h"
#include "engine/scene/stage.h"

namespace qv
{

/// For samples, tests and the bench: a battle that fights itself over the whole screen, without a server and
/// without bars or cards.
class ShownBattle : public Node
{
public:
    explicit ShownBattle(battle::BattleStart start, int mapId = 1) : battle(std::move(start)), mapId_(mapId)
    {
    }

    void init() override
    {
        setSize(theStage().size());
        const FieldPlace place{mapId_, battle.start().attacker.nation, battle.start().defender.nation};
        view = &add(create<FieldView>(battle, place));
        view->setAnchor(0.5f, 0.625f); // the middle of the land around it
        view->setPosition(area().center());
        view->setScale(std::min(1.0f, width() / view->width()));
        view->load({}, [this] {
            isLoaded = true;
            setUpdating(true);
        });
    }

    void update(double) override
    {
        battle.step();
        view->play();
        for (const battle::Event& event : battle.events())
            if (std::holds_alternative<battle::Ended>(event))
                after(1, [this] { (void)battle.give(battle::TakeEndPoses{}); });
    }

    std::string_view className() const override { return "ShownBattle"; }

    battle::Battle battle;
    FieldView* view = nullptr;
    bool isLoaded = false;

private:
    int mapId_;
};

/// Eighty humans against eighty, so placed that five ranks of each side fight at once.
inline battle::BattleStart crowdedBattle()
{
    constexpr int ranks[] = {20001, 20010, 20002, 20010, 20008,
                             20005, 20005, 20006, 20002, 20001}; // rear first
    battle::BattleStart start{.kind = TYPE_TRAIN};
    for (int cell = 0; cell < battle::formationCells; ++cell) {
        start.attacker.formation[cell] = {ranks[cell % gridNW], 6};
        start.defender.formation[cell] = {ranks[cell % gridNW], 5};
    }
    return start;
}

/// One building of each kind that sends out soldiers.
inline battle::Defences sampleDefences(int nation)
{
    battle::Defences defences;
    for (int kind = 0; kind < 4; ++kind)
        defences.buildings.push_back({.row = 2 * kind, .id = 10022 + 100 * nation + kind});
    return defences;
}

} // namespace qv

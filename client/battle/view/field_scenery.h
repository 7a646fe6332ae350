#pragma once

#include "engine/scene/node.h"

#include <vector>

namespace qv
{

/// Where a battle is fought, and between whom.
struct FieldPlace {
    int mapId = 1;          // 1 to 3
    int attackerNation = 0; // 0 humans, 1 elves, 2 orcs
    int defenderNation = 0;
};

/// The land around the field, with the gate and walls of each side. It has the field's size and coordinates,
/// 1280 x 360, and shows 1680 x 960 around what is the middle of the screen when the field lies at y 135.
/// What is added to it with a z from 0 to 9999 stands behind the bushes of the foreground.
class FieldScenery : public Node
{
public:
    explicit FieldScenery(FieldPlace place);
    void init() override;

    /// The sheets that it will show.
    static std::vector<std::string> sheetsOf(const FieldPlace& place);
    /// Fifteen places on the defender's walls and roofs, in the order in which they catch fire.
    static const std::vector<Point>& firePlaces();

    /// Its gate trembles under a blow.
    void shakeGate(bool attackers);
    /// Dusk falls over the land for so many seconds.
    void darken(double seconds);

private:
    FieldPlace place_;
    Node* gates_[2] = {};
    std::vector<Node*> pieces_;
};

} // namespace qv

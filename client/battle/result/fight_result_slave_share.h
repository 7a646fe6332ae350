#pragma once

#include "engine/scene/node.h"

namespace qv
{

/// The picture of a victory that is shared. It fills the screen.
class FightResultSlaveShare : public Node
{
public:
    FightResultSlaveShare(std::string_view name, int opponentNation);
    std::string_view className() const override { return "FightResultSlaveShare"; }
};

/// The button that shares it, with the diamonds of an open task.
std::unique_ptr<Node> createResultShare(std::string name, int opponentNation);

} // namespace qv

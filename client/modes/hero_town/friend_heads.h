#pragma once

#include "base/value.h"
#include "engine/scene/node.h"

#include <vector>

namespace qv
{

/// The heads of friends on a floor, one over the other. They can spread, and then tell their names.
class FriendHeads : public Node
{
public:
    /// Of {name, portrait}.
    explicit FriendHeads(const Value::Items& friends);

    /// Spreads them, or lays them together again. One alone stays as he is.
    void turn();

private:
    void lay(double seconds);

    std::vector<NodeRef> heads_;
    bool areSpread_ = false;
};

} // namespace qv

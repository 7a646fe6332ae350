#pragma once

#include "client/battle/rules/events.h"
#include "client/battle/view/node_pool.h"
#include "engine/scene/node.h"

namespace qv
{

class NumberLabel;

/// The numbers that rise from those who are hit or healed, in the coordinates of the field. A number that has
/// floated away is used again.
class FloatingNumbers : public Node
{
public:
    void init() override;
    void show(const battle::Hit& hit);

private:
    /// Numbers of one size, which their motion cannot give them: it scales them itself.
    struct Group {
        Node* layer = nullptr;
        NodePool<NumberLabel> idle;
    };

    Group plain_, great_;
};

} // namespace qv

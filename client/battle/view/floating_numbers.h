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

    /// The more numbers are in the air, the more a blow on a soldier must take to get one.
    bool isWorthShowing(const battle::Hit& hit) const;
    /// Numbers that follow each other quickly on one unit fan out, or none could be read.
    Point asideFor(const battle::Unit& unit);

    struct Fan {
        double lastAt = -1; // by the unit's own clock
        size_t count = 0;
    };

    Group plain_, great_;
    std::vector<Fan> fans_; // by serial
};

} // namespace qv

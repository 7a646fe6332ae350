#pragma once

namespace qv
{

class FightItemView;
class Node;
namespace battle
{
struct Unit;
}

// What the table "action" shows around an attack. Each effect removes itself.

/// On the unit that begins it, and on the `floor` below that.
void showWindUp(const battle::Unit& unit, FightItemView& view, Node& floor);
/// On and under the one whom it strikes.
void showBlow(const battle::Unit& unit, const battle::Unit& target, FightItemView& targetView);

} // namespace qv

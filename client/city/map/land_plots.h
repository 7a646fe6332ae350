#pragma once

#include "client/runtime/events/callback.h"
#include "engine/draw/sprite.h"

#include <map>

namespace qv
{

class GameUser;

/// A plot that the player does not own: a wood, or the sign that it is for sale.
class ExtTreeView : public Node
{
public:
    /// The wood takes the tint of the nation's ground.
    ExtTreeView(int64_t plot, Color tint);
    std::string_view className() const override { return "ExtTreeView"; }

    /// The wood gives way to the sign, for good. It is pale while the main city allows no more land.
    void setExtNew(bool isAllowed);
    /// Only the sign can be hit.
    bool onCheckClickedHandle(Point screen) const;
    void hop(Callback<> done);

private:
    Sprite* build_;
    bool is_tree_ = true;
};

/// All of them on one map.
class LandPlots
{
public:
    /// What stands on a plot that he has bought and not yet cleared. In the city that is a building site.
    enum class BeingCleared { Nothing, Signs };

    explicit LandPlots(Node& map) : map_(map) {}

    /// Shows the plots that `owner` has not bought, with signs on those that he can. Visitors see only woods.
    void setLand(const GameUser& owner, BeingCleared beingCleared = BeingCleared::Nothing);
    /// When a sign is there it hops, and `onSign` hears of its plot.
    bool tap(Point screen, Callback<int64_t> onSign);
    /// nullptr when none is for sale.
    ExtTreeView* firstForSale(const GameUser& owner) const;

private:
    Node& map_;
    std::map<int64_t, Ref<ExtTreeView>> landArray_;
};

} // namespace qv

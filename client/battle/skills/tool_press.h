#pragma once

#include "client/battle/rules/commands.h"
#include "engine/scene/node.h"

namespace qv
{

/// Hands a command to the battle; false when it was refused.
using GiveCommand = std::function<bool(const battle::Command&)>;

/// What cards and items have in common under a finger: they sink in, and tell what they do when it rests on
/// them for a second.
class ToolPress
{
public:
    /// `arrowAt`: where the bubble's arrow is, from its left edge (0) to its right one (1).
    void begin(Node& tool, std::string description, float arrowAt);
    void follow(const Touch& touch);
    void end();
    /// It has told what the tool does: who reads that does not want to use it.
    bool hasTold() const { return hasTold_; }

private:
    void clearTipView();

    bool hasTold_ = false; // under this finger
    NodeRef tool_;
    ActionId waiting_;
    NodeRef tipView_;
};

/// `share`: of its rest that is still to come.
void showCooldown(Node& mask, double share);
/// It has just become ready, or was used.
void popTool(Node& tool);
/// It cannot be used now.
void shakeTool(Node& tool);
/// `what`: the key of its name.
void toastNotReady(int what);

/// Of a card that the energy does not cover, and of an item that is used up.
inline constexpr Color spentTint{100, 100, 100};

} // namespace qv

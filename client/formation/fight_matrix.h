#pragma once

#include "client/formation/models/piece.h"
#include "engine/scene/node.h"

#include <optional>

namespace qv
{
class FightItemView;
}

namespace qv::formation
{

/// The figure or building of a piece, with its lower left corner at its position.
std::unique_ptr<FightItemView> viewOf(const Piece& piece, Stance stance, bool isMine = true);

/// A piece in the player's hand. Its figure follows the finger without a step; a pulsing frame waits on the
/// cells where it would land.
class FightMatrix : public Node
{
public:
    FightMatrix(const Piece& piece, Stance stance);

    /// From its own position; nothing hides the frame.
    void setSeat(std::optional<Point> offset);
    /// Marks how far it strikes.
    void showReach();
    /// Red: it may not stand here.
    void setCanUseHandle(bool refused);

    std::string_view className() const override { return "FightMatrix"; }

private:
    void createField();

    FightItemView* figure_;
    Node* seat_ = nullptr;
};

} // namespace qv::formation

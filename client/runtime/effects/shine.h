#pragma once

#include "base/geometry.h"
#include "engine/scene/ref.h"

#include <optional>

namespace qv
{

/// What the light runs over, which gives it its shape and its way.
enum class ShineStyle { Bar, Diagonal, ShopDiscount, ItemDiscount, NewSign, Badge, ShopLabel };

struct ShineOptions {
    ShineStyle style = ShineStyle::Bar;
    /// For Bar and Diagonal; without it a little less than the node's size.
    std::optional<Size> clipSize;
    Point offset; // from the middle of the node
};

inline constexpr int shineTag = 69646;

/// Lets a light run over the node again and again, in place of an earlier one. Answers it.
NodeRef CreateProgressBarGuang(NodeRef node, const ShineOptions& options = {});
/// The same within the rim of a button.
NodeRef CreateBtnGuang(NodeRef button);
/// Of any node, if it has one.
void RemoveBtnGuang(NodeRef node);
/// The shine of a node, to hide and show it; empty when there is none.
NodeRef lightNode(NodeRef node);

} // namespace qv

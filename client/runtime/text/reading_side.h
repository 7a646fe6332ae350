#pragma once

#include "base/geometry.h"
#include "engine/scene/ref.h"

#include <initializer_list>

/// Layouts are not mirrored for Arabic; texts align to their reading side by themselves. These are for the
/// few nodes that are read as one line, such as a caption and its field.
namespace qv
{

bool readsLeftward();

/// Where the language reads leftward, moves a node to the other side of its parent's middle.
void mirrorForReading(NodeRef node);

/// Puts nodes side by side around `middle`, in the order of reading; hidden ones take no room.
void lineUp(std::initializer_list<NodeRef> nodes, Point middle, float gap = 8);

} // namespace qv

#pragma once

#include "engine/draw/sprite.h"

/// A dark grey for pictures and figures, their plain colours, and a blur. Under both of the first a node's
/// tint does not count, its opacity does; texts keep their colours. What is merely locked gets the lighter
/// grey of Node::setGrey.
namespace qv::ShaderEffect
{

/// The node alone, without what is in it.
void addGrayNode(NodeRef node);
void removeGrayNode(NodeRef node);
/// The same, and a line in the log when there is no button.
void addGrayButton(NodeRef button);
void removeGrayButton(NodeRef button);
/// What is in the node now, without the node itself: to any depth, or its own children only.
void setGrayAndChild(NodeRef node, bool childrenOnly = false);
void setRemoveGrayAndChild(NodeRef node, bool childrenOnly = false);

/// Until the sprite gets another picture.
void AddBlur(Ref<Sprite> sprite);

} // namespace qv::ShaderEffect

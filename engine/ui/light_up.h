#pragma once

namespace qv
{

class Node;

/// Makes `node` shine while the mouse pointer is on it, or on `under`, such as the words beside it. For what
/// can be tapped; what is grey does not.
void lightUp(Node& node);
void lightUp(Node& node, Node& under);

} // namespace qv

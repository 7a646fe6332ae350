#pragma once

namespace qv
{

class Batcher;
class Node;
struct Pen;

/// Draws a node with all that is in it. `outer`: what its parent hands down.
/// Hidden and fully transparent branches cost nothing.
void paintTree(Node& node, Batcher& canvas, const Pen& outer);

} // namespace qv

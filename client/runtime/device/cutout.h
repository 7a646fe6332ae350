#pragma once

#include "engine/scene/ref.h"

/// Room for the cut-out at the side of a phone's display. Without one nothing moves.
namespace qv
{

/// Its width in design units; 0 without one.
float GlobalLiuHaiW();
inline bool GlobalIsLiuHai() { return GlobalLiuHaiW() > 0; }
/// Measures it; each session does at its start.
void GlobalCheckLiuHai();

/// To the right by that width, or `back` to the left.
void GlobalLiuHaiMove(NodeRef node, bool back = false);
/// Wider by it, or narrower, around the anchor.
void GlobalLiuHaiChangeSize2(NodeRef node, bool shrink = false);
/// The same, and shifted: what grows keeps its left edge, what shrinks with `keepRight` its right one.
void GlobalLiuHaiChangeSize(NodeRef node, bool keepRight = false, bool shrink = false);
void GlobalLiuHaiChangeSizeAndMove(NodeRef node, bool keepRight = false, bool shrink = false);

/// For what fills a window that keeps clear of it: wider by it on both sides, out to those of the screen.
void reachUnderCutout(Node& node);

/// Scales `node` up as far as `reference` could grow on the screen, in both directions.
void GlobalAutoAdaptTablet(NodeRef node, NodeRef reference);

} // namespace qv

#pragma once

#include "base/geometry.h"
#include "engine/scene/ref.h"

#include <functional>
#include <string_view>

namespace qv
{

class Sprite;

/// Shows another picture on a sprite, when there is one of that name; takes its size unless `keepSize`.
void GlobalUpdateSpriteFrame(NodeRef sprite, std::string_view picture, bool keepSize = false);
/// The same, and the sprite keeps its size.
void GlobalUpdateSpriteFrameNew(NodeRef sprite, std::string_view picture);

/// For widgets that show whatever an id names, and so cannot know its sheet: the sprite holds it. False, and
/// nothing changes, when there is no such picture.
bool showFromAnySheet(Sprite& sprite, std::string_view picture, bool keepSize = false);

/// The opening pop of a dialog's body: to the middle of the screen, larger and back.
void GlobalPopViewActionQv(NodeRef node, std::function<void()> onDone = {});
/// The same with a wider swing.
void GlobalPopViewActionQv2(NodeRef node, std::function<void()> onDone = {});

/// Greys a node with all that is in it, but for texts. Answers the node. `setGrey(Grey::None)` ends it.
NodeRef darkNode(NodeRef node);
/// Greys a picture without what stands on it.
void Scale9SpriteSetGray(NodeRef sprite);

/// Draws on a Sketch. `rect.y` is the upper edge. To cut corners off a picture, a Clip with a radius is
/// enough.
void drawNodeRoundRect(NodeRef sketch, const Rect& rect, float borderWidth, float radius, Color borderColor,
                       Color fillColor = {0, 0, 0, 0});

/// By how much what was laid out for 1280 x 720 must grow to fill a squarer or a wider screen.
float autoScale();
/// Scales a node by it, and answers it. `setSize`: the node becomes 1280 x 720 first.
float GlobalGetAutoScale(NodeRef node, bool setSize = false);

} // namespace qv

#pragma once

#include "base/geometry.h"
#include "engine/scene/node.h"

namespace qv
{

/// The second half of a double tap belongs to what the first half hit: for half a second nothing else reacts
/// in its place. Clicks and buttons that can be held see to that themselves. Answers whether a tap on `node`
/// comes as such a half.
bool isSecondTap(const Node& node, Point screen);
/// For a tap that changes the screen without a click.
void noteTap(Node& node, Point screen);
/// What was tapped last, if it lies in `place`, stands for something else from now on, such as the next row.
void changeMeaning(const Node& place);
/// `successor` takes the place of the node that was tapped last, if it has its name. `isQuick`: quick taps go
/// on there.
void goOnWith(Node& successor, bool isQuick);

} // namespace qv

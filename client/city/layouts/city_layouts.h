#pragma once

#include "engine/scene/node.h"

#include <functional>

namespace qv
{

/// The player's three layouts as cards, to be copied, edited and put in force. It stands from (0, 0).
/// `onCopyMode` hears when the choice of a copy's target begins and ends.
std::unique_ptr<Node> createCityLayoutsPanel(Size size, std::function<void(bool)> onCopyMode = {});
/// That panel as a window of its own.
void openCityLayouts();
/// `index`: 1 to 3.
void openCityLayoutEditor(int index);

} // namespace qv

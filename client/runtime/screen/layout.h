#pragma once

#include "engine/layout/loaded_layout.h"

#include <string_view>

namespace qv::Layout
{

/// Names below "layout/quorvale/", such as "alert/Layer_Alert_Base"; the full path works too.
/// Nodes with a "key" get their words in the current language.
/// With the flag "layout_trace" in the device's storage, the first three write what they load into the log.

/// As large as the screen.
LoadedLayout loadScene(std::string_view path);
/// As large as `size`, or the screen.
LoadedLayout loadLayer(std::string_view path, Size size = {});
/// As described.
LoadedLayout loadNode(std::string_view path);
/// Laid out 720 high on squarer screens and 1280 wide on wider ones, then scaled to fill the screen:
/// `root().scale()` tells by how much.
LoadedLayout loadLayerAuto(std::string_view path);

} // namespace qv::Layout

#pragma once

#include "client/runtime/screen/scene_base.h"

namespace qv
{

struct Bitmap;

/// For developers: as it is made, it writes where the orcs' altar and heroes are opaque, as tables in "res"
/// of the writable folder. It shows nothing, and the game reads none of them.
class ToolsView : public SceneBase
{
public:
    ToolsView();

    /// {"1": width, "2": height, "3": {X: column}}. A column runs from the top, four pixels to a hexadecimal
    /// digit. There is one column and one row more than the picture has; they are clear.
    static Value maskOf(const Bitmap& picture);
};

} // namespace qv

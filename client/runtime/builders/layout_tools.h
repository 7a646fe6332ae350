#pragma once

#include "base/geometry.h"
#include "engine/scene/ref.h"

#include <string_view>

namespace qv
{

class ListView;

/// The node's box with its lower left corner on the screen. Its size stays that in the parent.
Rect getWorldRect(NodeRef node);

/// Cuts a label that is wider than `maxWidth` after a whole character, and ends it with `suffix`.
void GlobalSetLabelStringByLimit(NodeRef label, float maxWidth, std::string_view suffix = "...");

/// Takes out the row that `child` is or lies in, and the list stays where it was scrolled to. The caller has
/// taken the element out of what the list shows before.
void ListViewRemoveChildNotMove2(Ref<ListView> list, NodeRef child);

} // namespace qv

/*
 * Remembers the dialogs found in the running scene at construction, so that withdraw() later
 * closes those and none opened since. The search goes through the whole tree, into dialogs as
 * well, and finds nothing without a scene.
 */
#include "client/kit/open_dialogs.h"

#include "client/kit/pop_up_base_mask.h"
#include "client/runtime/start/app.h"
#include "engine/ui/text_field.h"

#include <algorithm>

namespace qv
{

namespace
{

bool hasTextField(const Node& node)
{
    return dynamic_cast<const TextField*>(&node) ||
           std::ranges::any_of(node.children(), [](const auto& child) { return hasTextField(*child); });
}

/// Battles and some dialogs have dialogs of their own.
void collect(const Node& node, std::vector<Ref<PopUpBaseMask>>& dialogs)
{
    for (const auto& child : node.children()) {
        if (const auto dialog = NodeRef(child).as<PopUpBaseMask>())
            dialogs.push_back(dialog);
        collect(*child, dialogs);
    }
}

} // namespace

OpenDialogs::OpenDialogs()
{
    if (const NodeRef scene = getRunningScene())
        collect(*scene, dialogs_);
}

void OpenDialogs::withdraw() const
{
    for (const Ref<PopUpBaseMask>& dialog : dialogs_)
        if (dialog && !hasTextField(*dialog))
            dialog->withdraw();
}

} // namespace qv

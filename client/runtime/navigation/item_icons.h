#pragma once

#include "client/runtime/navigation/screens.h"

/// The icons of all that has an id. The caller adds them to his own tree; there always is a node.
namespace qv
{

struct ItemIcon {
    std::unique_ptr<Node> node;
    bool isBuilding = false;
};
/// An id or the word of a resource. A building comes as its card of the store, made as small as an item.
ItemIcon createItemIcon(const Value& id, const IconOptions& options = {});

/// A building's card of the store. Without a model it gets one that serves for showing only.
BuildIcon createBuildIcon(int64_t buildingId, std::shared_ptr<BuildItemModel> model = {});

/// Shows on a sprite the strip in the colour of the id's quality, or hides it when there is none.
void setCommonQualityBg(NodeRef image, const Value& id);

} // namespace qv

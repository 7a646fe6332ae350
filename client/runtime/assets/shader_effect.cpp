/*
 * Greys nodes, or undoes it, by storing a Shade as data on them; nothing is drawn here. The public
 * calls pick the shade and the reach, and end in shade(), which does nothing for an empty
 * reference.
 */
#include "client/runtime/assets/shader_effect.h"

#include "base/log.h"
#include "engine/draw/shade.h"

namespace qv::ShaderEffect
{

namespace
{

void shade(NodeRef node, Shade how)
{
    if (!node)
        return;
    // Shade::Plain does not bring back a grey set by setGrey(), since it is cleared here in both
    // directions.
    node->setGrey(Grey::None); // which would go first
    node->data<Shade>() = how;
}

void shadeButton(NodeRef button, Shade how)
{
    // Just notes it: shade() then returns without doing anything.
    if (!button)
        logInfo("param can't be nil");
    shade(std::move(button), how);
}

// The node itself keeps its look. With childrenOnly the first layer below it is shaded, otherwise
// the layers further down as well.
void shadeChildren(NodeRef node, Shade how, bool childrenOnly)
{
    if (!node)
        return;
    for (const std::unique_ptr<Node>& child : node->children()) {
        shade(child, how);
        if (!childrenOnly)
            shadeChildren(child, how, false);
    }
}

} // namespace

void addGrayNode(NodeRef node) { shade(std::move(node), Shade::DarkGrey); }
void removeGrayNode(NodeRef node) { shade(std::move(node), Shade::Plain); }
void addGrayButton(NodeRef button) { shadeButton(std::move(button), Shade::DarkGrey); }
void removeGrayButton(NodeRef button) { shadeButton(std::move(button), Shade::Plain); }

void setGrayAndChild(NodeRef node, bool childrenOnly)
{
    shadeChildren(std::move(node), Shade::DarkGrey, childrenOnly);
}

void setRemoveGrayAndChild(NodeRef node, bool childrenOnly)
{
    shadeChildren(std::move(node), Shade::Plain, childrenOnly);
}

void AddBlur(Ref<Sprite> sprite)
{
    if (sprite)
        sprite->blur(20);
}

} // namespace qv::ShaderEffect

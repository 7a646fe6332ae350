/*
 * Places nodes by the reading direction of the language, mirroring one within its parent or
 * setting several in a centred row.
 */
#include "client/runtime/text/reading_side.h"

#include "client/runtime/session/globals.h"
#include "engine/scene/node.h"

#include <algorithm>

namespace qv
{

bool readsLeftward() { return LANGUAGE() == "ar"; }

void mirrorForReading(NodeRef node)
{
    if (!node || !node->parent() || !readsLeftward())
        return;
    // Anchor and position flip together, so the whole box is mirrored: in a parent 300 wide,
    // anchor 0 at x 40 becomes anchor 1 at 260. A second call undoes the first.
    node->setAnchor(1 - node->anchor().x, node->anchor().y);
    node->setPosition(node->parent()->width() - node->position().x, node->position().y);
}

void lineUp(std::initializer_list<NodeRef> nodes, Point middle, float gap)
{
    std::vector<NodeRef> line;
    // Cancels the gap counted behind the last node: widths 50 and 30 with a gap of 8 give 88.
    float width = -gap;
    for (const NodeRef& node : nodes)
        if (node && node->visible()) {
            line.push_back(node);
            width += node->box().width + gap;
        }
    if (readsLeftward())
        std::ranges::reverse(line);
    float left = middle.x - width / 2;
    for (const NodeRef& node : line) {
        const Rect box = node->box();
        // Moves by the distance from the box to its place, so nodes with different anchors line up
        // too.
        node->setPosition(node->position() + Point{left - box.x, middle.y - box.center().y});
        left += box.width + gap;
    }
}

} // namespace qv

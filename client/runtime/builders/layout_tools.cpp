/*
 * Finds a node's place on the screen, shortens labels and takes rows out of lists. An empty
 * reference, or a node that is not a label or in a row, is passed over quietly.
 */
#include "client/runtime/builders/layout_tools.h"

#include "base/text.h"
#include "client/runtime/values/characters.h"
#include "engine/text/label.h"
#include "engine/ui/list_view.h"

namespace qv
{

Rect getWorldRect(NodeRef node)
{
    if (!node)
        return {};
    const Rect box = node->box();
    // Without a parent the box needs no conversion.
    const Point corner = node->parent() ? node->parent()->toWorld({box.x, box.y}) : Point{box.x, box.y};
    return {corner.x, corner.y, box.width, box.height};
}

void GlobalSetLabelStringByLimit(NodeRef node, float maxWidth, std::string_view suffix)
{
    const auto label = node.as<Label>();
    if (!label || label->width() <= maxWidth)
        return;
    // The suffix comes last in Arabic too: the label puts it where reading ends.
    std::string kept;
    // The label itself is the measure: each round writes one more character with the suffix. The
    // one that is too wide never enters kept, so the last setText drops it again.
    for (const std::string& character : stringToTable(label->text())) {
        label->setText(concat(kept, character, suffix));
        if (label->width() > maxWidth)
            break;
        kept += character;
    }
    label->setText(concat(kept, suffix));
}

void ListViewRemoveChildNotMove2(Ref<ListView> list, NodeRef child)
{
    const int index = list && child ? list->indexOf(*child) : -1;
    if (index >= 0)
        list->removed(index);
}

} // namespace qv

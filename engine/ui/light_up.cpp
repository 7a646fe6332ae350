/*
 * Ties a node's light to a hover listener on another node, which may outlive it, so the reference
 * is tested before use.
 */
#include "engine/ui/light_up.h"

#include "engine/scene/node.h"

#include <utility>

namespace qv
{

namespace
{
struct LightsUp {
    bool already = false;
};
} // namespace

void lightUp(Node& node) { lightUp(node, node); }

void lightUp(Node& node, Node& under)
{
    // The mark sits on the listening node: a second call with it adds nothing.
    if (std::exchange(under.data<LightsUp>().already, true))
        return;
    const auto shine = [lit = NodeRef(node)](bool on) {
        if (lit)
            lit->setLit(on && lit->grey() == Grey::None);
    };
    under.listen(HoverListener{.came = [shine] { shine(true); }, .went = [shine] { shine(false); }});
}

} // namespace qv

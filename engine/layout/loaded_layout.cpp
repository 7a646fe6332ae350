/*
 * Turns a description whose pieces are already merged into a tree of nodes, and keeps what is
 * needed to find nodes by name and to place them anew. The build sets the asked size, fits the
 * description to the present screen and makes the nodes from the fitted one. The description from
 * before that fitting stays with the layout, so that resize can fit it to another shape of the
 * screen.
 */
#include "engine/layout/loaded_layout.h"

#include "engine/layout/builder.h"
#include "engine/layout/find_below.h"
#include "engine/layout/pieces.h"
#include "engine/layout/timelines.h"
#include "engine/scene/stage.h"

namespace qv
{

namespace
{

Value listOf(Size size) { return Value::list({size.width, size.height}); }

Result<LoadedLayout> buildComplete(Result<Value> complete, std::string file, Size size)
{
    const auto failed = [&](const std::string& why) { return fail(concat("layout ", file, ": ", why)); };
    if (!complete)
        return failed(complete.error());
    const Value time = takeTime(*complete);
    // The asked size must not replace a size or area of the description's own, so such a
    // description becomes the one child of a new root. Asked for 800 x 600, one with "size" [300,
    // 200] keeps it inside a root of 800 x 600.
    const bool inLayer = size != Size{} && (complete->has("size") || complete->has("area"));
    if (size != Size{}) {
        if (inLayer)
            complete = Value::map({{"children", Value::list({*complete})}});
        complete->set("size", listOf(size));
    }
    const Result<Value> fitting = forScreen(*complete, theStage().size());
    if (!fitting)
        return failed(fitting.error());
    std::vector<NodeRef> nodes;
    Result<std::unique_ptr<Node>> root = buildNodes(*fitting, theStage().size(), nodes);
    if (!root)
        return failed(root.error());
    // Nodes stand parents first: with the added root, index 0 is that root and index 1 the
    // described node, so `inLayer` serves as the index.
    if (!time.empty())
        if (const Result<void> added = addTimeline(**root, *nodes[inLayer], file, time); !added)
            return failed(added.error());
    return LoadedLayout(std::move(*root), std::move(nodes), std::move(*complete), std::move(file));
}

int depthOf(const Node& node)
{
    const Node* parent = node.parent();
    return parent ? depthOf(*parent) + 1 : 0;
}

} // namespace

LoadedLayout::LoadedLayout(std::unique_ptr<Node> root, std::vector<NodeRef> nodes, Value description,
                           std::string file)
    : owned_(std::move(root)),
      root_(owned_),
      file_(std::move(file)),
      description_(std::move(description)),
      nodes_(std::move(nodes))
{
    // When one name comes at depths 1, 3 and 1, in this order, the first is taken, the deeper one
    // passed over, and the last replaces the first.
    for (const NodeRef& node : nodes_) {
        if (node->name().empty())
            continue;
        NodeRef& named = names_[node->name()];
        if (named && named->parent() == node->parent())
            logError(concat("layout ", file_, " has two neighbours called \"", node->name(), "\""));
        if (!named || depthOf(*node) <= depthOf(*named)) // a piece may use names of the layout that it is in
            named = node;
    }
}

Node& LoadedLayout::addTo(Node& parent, int z) { return parent.add(takeRoot(), z); }

std::unique_ptr<Node> LoadedLayout::takeRoot()
{
    ensure(owned_ != nullptr, concat("layout ", file_, " was added before"));
    // This leaves owned_ null, by which a second call is noticed; root_ still refers to the tree.
    return std::move(owned_);
}

Node* LoadedLayout::findNode(std::string_view path) const
{
    const size_t slash = path.find('/');
    // For "btn_sure/ttf" this looks up "btn_sure" and then searches for "ttf" below it; without a
    // slash the whole path is the name.
    const auto found = names_.find(path.substr(0, slash));
    Node* node = found == names_.end() ? nullptr : found->second.get();
    return node && slash != std::string_view::npos ? findBelow(*node, path.substr(slash + 1)) : node;
}

Timeline& LoadedLayout::timeline() const { return timelineOn(*root_, file_); }

void LoadedLayout::resize(Node& node, Size size)
{
    node.setSize(size);
    const Result<Value> fitting = forScreen(description_, theStage().size());
    if (fitting)
        placeWithin(node, *fitting, nodes_);
    else
        logError(concat("layout ", file_, ": ", fitting.error()));
    // Timelines come last, as they move nodes whose places have just been set anew.
    for (const NodeRef& holder : nodes_)
        if (holder)
            settleTimelines(*holder);
}

Result<LoadedLayout> buildLayout(const Value& description, std::string file, Size size)
{
    return buildComplete(withPieces(description), std::move(file), size);
}

LoadedLayout loadLayout(std::string_view path, Size size)
{
    const std::string file(path);
    Result<LoadedLayout> layout = buildComplete(theLayoutFiles().complete(file), file, size);
    ensure(layout.ok(), layout.error());
    return std::move(*layout);
}

} // namespace qv

#include "engine/layout/find_below.h"

#include <vector>

namespace qv
{

namespace
{

/// The outermost: what was put in between may have used the same name.
Node* findName(const Node& node, std::string_view name)
{
    std::vector<const Node*> nodes{&node};
    for (size_t next = 0; next < nodes.size(); ++next) {
        if (Node* child = nodes[next]->childByName(name))
            return child;
        for (const auto& child : nodes[next]->children())
            nodes.push_back(child.get());
    }
    return nullptr;
}

} // namespace

Node* findBelow(const Node& node, std::string_view path)
{
    const size_t slash = path.find('/');
    Node* found = findName(node, path.substr(0, slash));
    return found && slash != std::string_view::npos ? findBelow(*found, path.substr(slash + 1)) : found;
}

} // namespace qv

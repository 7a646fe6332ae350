#include "engine/layout/find_below.h"

namespace qv
{

namespace
{

Node* findName(const Node& node, std::string_view name)
{
    if (Node* child = node.childByName(name))
        return child;
    for (const auto& child : node.children())
        if (Node* found = findName(*child, name))
            return found;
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

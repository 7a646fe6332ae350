#pragma once

#include "base/error.h"

#include <memory>
#include <type_traits>

namespace qv
{

class Node;

/// The mark that a node shares with all who refer to it; emptied when the node dies.
struct NodeLife {
    Node* node = nullptr;
};

/// How to keep a node that somebody else owns. Turns empty when the node is removed from the tree
/// (although its memory lives until the step ends). Functions that take a node take a NodeRef
/// and do nothing for an empty one. Using an empty one throws.
template <class T = Node>
class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* node) : life_(node ? node->life() : nullptr) {}
    Ref(T& node) : Ref(&node) {}
    template <class U, std::enable_if_t<std::is_convertible_v<U*, T*>, int> = 0>
    Ref(const Ref<U>& other) : life_(other.life_)
    {
    }
    template <class U, std::enable_if_t<std::is_convertible_v<U*, T*>, int> = 0>
    Ref(const std::unique_ptr<U>& owned) : Ref(owned.get())
    {
    }

    T* get() const { return life_ ? static_cast<T*>(life_->node) : nullptr; }
    explicit operator bool() const { return get() != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const
    {
        T* node = get();
        ensure(node, "this node is gone");
        return *node;
    }
    /// Empty when the node is of another kind.
    template <class U>
    Ref<U> as() const
    {
        return Ref<U>(dynamic_cast<U*>(get()));
    }
    bool operator==(const Ref& other) const { return get() == other.get(); }

private:
    template <class>
    friend class Ref;
    std::shared_ptr<NodeLife> life_;
};

using NodeRef = Ref<Node>;

} // namespace qv

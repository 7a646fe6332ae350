#pragma once

#include "base/error.h"

#include <deque>

namespace qv
{

/// Nodes that have done their work, hidden until they are needed again. They stay with their parent, who must
/// outlive the pool's use.
template <class T>
class NodePool
{
public:
    size_t size() const { return cache_.size(); }

    /// The one that has waited longest, shown again. There must be one.
    T& get()
    {
        ensure(!cache_.empty(), "the pool holds no node");
        T& node = *cache_.front();
        cache_.pop_front();
        node.setVisible(true);
        return node;
    }

    /// Once for each use.
    void push(T& node)
    {
        node.setVisible(false);
        cache_.push_back(&node);
    }

private:
    std::deque<T*> cache_;
};

} // namespace qv

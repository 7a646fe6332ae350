/*
 * Finds what the mouse pointer is over and tells hover listeners that it came or went, and wheel
 * listeners that the wheel turned. Both searches begin at the front-most node under the pointer
 * and go up through its parents, so a container hears for its children too. step() compares the
 * listeners found now with under_, those already told of the coming, and reports the difference.
 * nodeLeft() does the same for a single node at once, without waiting for a step.
 */
#include "engine/input/hover.h"

#include "engine/guard.h"
#include "engine/scene/node_extras.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace qv
{

namespace
{

template <class Listeners, class Listener>
bool has(const Listeners& listeners, const Listener& listener)
{
    return std::find(listeners.begin(), listeners.end(), listener) != listeners.end();
}

void tell(const std::function<void()>& call)
{
    if (call)
        guard("mouse pointer", call);
}

} // namespace

/// What a player points at; `at` in the coordinates of the node's parent.
const Node* Hover::frontMost(const Node& node, Point at)
{
    // A scale of 0 leaves the transform without an inverse, so this must come before inverse()
    // below.
    if (!node.visible() || node.opacity() == 0 || node.scaleX() == 0 || node.scaleY() == 0)
        return nullptr;
    const Point local = node.transform().inverse().apply(at);
    const auto& children = node.children();
    const bool clipped = node.clips(local);
    // Children are tried from the last, down to the first with z below 0. i stays there for the
    // loop behind the node itself; from 0, when clipped, neither loop runs.
    size_t i = clipped ? 0 : children.size();
    for (; i > 0 && children[i - 1]->z() >= 0; --i)
        if (const Node* found = frontMost(*children[i - 1], local))
            return found;
    // A listening node is hit in its whole area, even where it covers nothing.
    const bool listens =
        node.extras_ && !(node.extras_->hoverListeners.empty() && node.extras_->wheelListeners.empty());
    if (node.covers(local) || (listens && node.area().contains(local)))
        return &node;
    for (; i > 0; --i)
        if (const Node* found = frontMost(*children[i - 1], local))
            return found;
    return nullptr;
}

const Node* Hover::underPointer() const
{
    const Scene* scene = theStage().scene();
    return at_ && scene ? frontMost(*scene, *at_) : nullptr;
}

std::vector<Hover::Listener> Hover::listenersNow() const
{
    std::vector<Listener> listeners;
    for (const Node* node = underPointer(); node; node = node->parent())
        if (node->extras_)
            listeners.insert(listeners.end(), node->extras_->hoverListeners.begin(),
                             node->extras_->hoverListeners.end());
    return listeners;
}

void Hover::turnWheel(Point by)
{
    // A turn of {0, 1} that nobody takes is offered once more as {-1, 0}.
    if (!offerTurn(by))
        offerTurn({-by.y, 0});
}

bool Hover::offerTurn(Point by) const
{
    std::vector<std::shared_ptr<HeldWheelListener>> listeners;
    for (const Node* node = underPointer(); node; node = node->parent())
        if (node->extras_)
            listeners.insert(listeners.end(), node->extras_->wheelListeners.begin(),
                             node->extras_->wheelListeners.end());
    bool taken = false;
    for (const auto& listener : listeners) {
        if (!taken && !listener->ended)
            guard("mouse wheel", [&] { taken = listener->calls.turned(by, *at_); });
    }
    return taken;
}

void Hover::step()
{
    // Both are copies, since a callback may change under_ through nodeLeft(). Whoever std::erase
    // no longer finds was told already.
    const std::vector<Listener> now = listenersNow(), before = under_;
    for (const Listener& listener : before)
        if (!has(now, listener) && std::erase(under_, listener) > 0 && !listener->ended)
            tell(listener->calls.went);
    for (const Listener& listener : now)
        if (!has(under_, listener) && !listener->ended && listener->node->running()) {
            // Entered before the call: if came takes the node away, nodeLeft() finds the listener
            // and went follows.
            under_.push_back(listener);
            tell(listener->calls.came);
        }
}

void Hover::nodeLeft(Node& node)
{
    const std::vector<Listener> before = under_;
    for (const Listener& listener : before)
        if (listener->node == &node && std::erase(under_, listener) > 0 && !listener->ended)
            tell(listener->calls.went);
}

} // namespace qv

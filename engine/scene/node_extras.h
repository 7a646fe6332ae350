#pragma once

#include "engine/census.h"
#include "engine/scene/node.h"

#include <memory>
#include <typeindex>
#include <utility>
#include <vector>

namespace qv
{

/// A listener as its node holds it. Shared, since it may be taken off while it is being called.
template <class Listener>
struct HeldListener {
    uint64_t number;
    Node* node;
    Listener calls;
    bool ended = false;
    Counted<Living::Listener> counted;
};
using HeldTouchListener = HeldListener<TouchListener>;
using HeldKeyListener = HeldListener<KeyListener>;
using HeldHoverListener = HeldListener<HoverListener>;
using HeldWheelListener = HeldListener<WheelListener>;

struct Node::Extras {
    struct RunningAction {
        uint64_t number;
        int tag;
    };
    std::vector<RunningAction> actions; // the ActionRunner holds the actions themselves
    bool updating = false;
    std::vector<std::shared_ptr<HeldTouchListener>> touchListeners;
    std::vector<std::shared_ptr<HeldKeyListener>> keyListeners;
    std::vector<std::shared_ptr<HeldHoverListener>> hoverListeners;
    std::vector<std::shared_ptr<HeldWheelListener>> wheelListeners;
    std::vector<std::pair<std::type_index, std::shared_ptr<void>>> data;
};

} // namespace qv

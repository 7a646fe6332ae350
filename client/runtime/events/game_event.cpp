/*
 * Keeps the listeners of the session and calls them by name. A listener whose owner is a node is
 * stored on that node, with a weak pointer in the Bus, so it goes with the node; those of models
 * and the global ones are held by the Bus itself. dispatchEvent either raises an event at once or,
 * within raiseAfter, puts it in a queue that is raised when the change is over. Since listeners
 * may add, remove or destroy others while an event runs, raise works on copies and weak pointers
 * and checks each node listener again before its call.
 */
#include "client/runtime/events/game_event.h"

#include "base/text.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/app.h"
#include "engine/guard.h"
#include "engine/scene/stage.h"

#include <algorithm>
#include <map>
#include <optional>
#include <unordered_map>
#include <vector>

namespace qv::GameEvent
{

namespace
{
struct NodeListener {
    std::string name;
    NodeRef node; // empty once it is removed, while it may still be running
    Listener callback;
};
using Listeners = std::vector<std::weak_ptr<NodeListener>>;

/// Kept on the node, so that its listeners end with it.
struct OwnListeners {
    // The owning pointers: erasing one here makes the weak pointer in the Bus expire, unless the
    // listener is just being called.
    std::vector<std::shared_ptr<NodeListener>> list;
};

/// One for each session.
struct Bus {
    // May hold expired entries; they are skipped when read and swept out when the list is about to
    // grow.
    std::map<std::string, Listeners, std::less<>> ofNodes;
    std::map<std::string, std::vector<Listener>, std::less<>> ofModels;
    // Shared so that raise can watch a listener weakly and notice that it was replaced or removed
    // during the event.
    std::map<std::string, std::shared_ptr<Listener>, std::less<>> global;
    std::optional<std::vector<Event>> held; // during raiseAfter
};

Bus& bus() { return session().get<Bus>(); }

bool isGone(const std::weak_ptr<NodeListener>& listener) { return listener.expired(); }

// The node is taken by value: a caller may pass the node member of a listener that is cleared
// below.
template <class Condition>
void removeIf(NodeRef node, Condition condition)
{
    if (!node || !node->hasData<OwnListeners>())
        return;
    std::erase_if(node->data<OwnListeners>().list, [&](const auto& listener) {
        if (!condition(*listener))
            return false;
        // A listener that removes itself is kept alive by raise until it returns. Without its
        // node, the same event raised from within does not call it again.
        listener->node = nullptr;
        return true;
    });
}

/// Sorts listeners by the place of their nodes in the running scene; leaves out all that are not part of it.
class DrawingOrder
{
public:
    // Collects the nodes that have listeners, together with all their ancestors, so that visit can
    // pass over every branch without any.
    explicit DrawingOrder(const Listeners& all)
    {
        for (const auto& each : all) {
            const auto listener = each.lock();
            Node* node = listener ? listener->node.get() : nullptr;
            if (!node || !node->running())
                continue;
            const auto [place, isNew] = byNode_.try_emplace(node);
            place->second.push_back(each);
            // A node that is already known has its way up recorded too, so the climb stops at the
            // first known ancestor. For two buttons of one dialog, the second climb ends at the
            // dialog.
            if (isNew) // the way down to it
                for (Node* up = node->parent(); up && byNode_.try_emplace(up).second; up = up->parent()) {
                }
        }
        if (!byNode_.empty())
            visit(*theStage().scene());
    }
    const Listeners& sorted() const { return sorted_; }

private:
    void visit(const Node& node)
    {
        const auto found = byNode_.find(&node);
        // Neither this node nor anything below it has a listener.
        if (found == byNode_.end())
            return;
        const auto& children = node.children();
        auto child = children.begin();
        // Relies on children being sorted by z. With children at -1, 0 and 2 the order is -1, the
        // node itself, 0, 2.
        for (; child != children.end() && (*child)->z() < 0; ++child)
            visit(**child);
        // Adds nothing for a node that is recorded merely as an ancestor.
        sorted_.insert(sorted_.end(), found->second.begin(), found->second.end());
        for (; child != children.end(); ++child)
            visit(**child);
    }

    std::unordered_map<const Node*, Listeners> byNode_;
    Listeners sorted_;
};

void call(const Listener& listener, const Event& event)
{
    // An error in one listener ends in guard, so the rest still get the event; the text names the
    // event it came from.
    if (listener)
        guard(concat("event ", event.name), [&] { listener(event); });
}

void addOfNode(std::string_view name, Listener callback)
{
    // A copy, because the callback is moved away in the next statement.
    const NodeRef node = callback.owner().node();
    const auto listener = std::make_shared<NodeListener>(std::string(name), node, std::move(callback));
    node->data<OwnListeners>().list.push_back(listener);
    Listeners& all = bus().ofNodes[listener->name];
    // Sweeping just when the list is full keeps adding cheap. If 5 of 8 entries in a full list
    // have expired, 3 remain and no new memory is needed.
    if (all.size() == all.capacity()) // before it grows
        std::erase_if(all, isGone);
    all.push_back(listener);
}

void addOfModel(std::string_view name, Listener listener)
{
    std::vector<Listener>& all = bus().ofModels[std::string(name)];
    // Drops the callbacks whose owner has ended, as nothing else takes them out one by one.
    std::erase_if(all, std::logical_not());
    all.push_back(std::move(listener));
}

void raise(const Event& event)
{
    // Listeners may add and remove listeners: those that are new wait for the next event, those that went
    // are left out.
    std::weak_ptr<Listener> global;
    if (const auto found = bus().global.find(event.name); found != bus().global.end())
        global = found->second;
    // A copy, as a listener may add to the list while it is walked. Each copied callback still
    // checks its owner when called.
    std::vector<Listener> ofModels;
    if (const auto found = bus().ofModels.find(event.name); found != bus().ofModels.end())
        ofModels = found->second;

    if (const auto found = bus().ofNodes.find(event.name); found != bus().ofNodes.end()) {
        // The order is fixed before the first call; what listeners change in the tree affects who
        // is skipped, not the sequence.
        const DrawingOrder order(found->second);
        for (const auto& each : order.sorted()) {
            const auto listener = each.lock();
            // An earlier listener may have removed this one or taken its node out of the scene.
            if (listener && listener->node && listener->node->running())
                call(listener->callback, event);
        }
    }
    for (const Listener& listener : ofModels)
        call(listener, event);
    if (const auto listener = global.lock())
        call(*listener, event);
}

void raiseHeld()
{
    // Holding ends before the first event is raised. What a listener dispatches now is therefore
    // raised at once, ahead of the held events still to come, and does not grow the list being
    // walked.
    const std::vector<Event> events = *std::exchange(bus().held, std::nullopt);
    for (const Event& event : events)
        raise(event);
}
} // namespace

void addEventListener(std::string_view name, Listener listener)
{
    // An ended callback stops here, so one without a node further down belongs to a Lifetime.
    if (name.empty() || !listener)
        return;
    if (listener.owner().node())
        addOfNode(name, std::move(listener));
    else
        addOfModel(name, std::move(listener));
}

void addCustomEventListener(std::string_view name, Listener listener)
{
    bus().global[std::string(name)] = std::make_shared<Listener>(std::move(listener));
}

void dispatchEvent(std::string_view name, const Value& fields, std::shared_ptr<void> object)
{
    Event event{std::string(name), fields.isMap() ? fields : Value(), std::move(object)};
    if (bus().held)
        bus().held->push_back(std::move(event));
    else
        raise(event);
}

void raiseAfter(const std::function<void()>& change)
{
    if (bus().held) {
        // The outer call raises what this one adds, also when the change throws.
        change();
        return;
    }
    bus().held.emplace();
    try {
        change();
    } catch (...) { // what it has changed so far must still show
        raiseHeld();
        throw;
    }
    raiseHeld();
}

void delayDispatchEvent(std::string_view name, const Value& fields)
{
    // Name and fields are captured by value: the text behind the string_view may be gone 0.2 s
    // later.
    delayCallBack(getRunningScene(), 0.2,
                  [name = std::string(name), fields] { dispatchEvent(name, fields); });
}

void removeCustomEventListener(std::string_view name)
{
    // Found by string_view without making a string, then erased by position.
    if (const auto found = bus().global.find(name); found != bus().global.end())
        bus().global.erase(found);
}

void removeAllCustomEventListener() { bus().global.clear(); }

void removeAllEventListeners(NodeRef node)
{
    removeIf(node, [](const NodeListener&) { return true; });
}

void removeEventListener(NodeRef node, std::string_view name)
{
    removeIf(node, [name](const NodeListener& listener) { return listener.name == name; });
}

void removeAllEventListenersToRestart()
{
    // This erases from the lists on the nodes and leaves the map alone, so the loops stay valid.
    // Global listeners are not touched.
    for (const auto& [name, listeners] : bus().ofNodes)
        for (const auto& each : listeners)
            if (const auto listener = each.lock())
                removeAllEventListeners(listener->node);
    bus().ofNodes.clear();
    bus().ofModels.clear();
}

size_t listenerCount()
{
    // Global listeners count even if their owner has ended; those of nodes and models count while
    // the owner lives, whether or not the node is in the running scene.
    size_t count = bus().global.size();
    for (const auto& [name, listeners] : bus().ofNodes)
        for (const auto& each : listeners)
            if (const auto listener = each.lock(); listener && listener->node)
                ++count;
    for (const auto& [name, listeners] : bus().ofModels)
        count += std::ranges::count_if(listeners, [](const Listener& each) { return bool(each); });
    return count;
}

} // namespace qv::GameEvent

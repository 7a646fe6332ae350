#include "client/runtime/events/game_event.h"

#include "base/text.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/app.h"
#include "engine/guard.h"
#include "engine/scene/stage.h"

#include <map>
#include <unordered_map>
#include <vector>

namespace qv::GameEvent
{

namespace
{
struct Listener {
    std::string name;
    NodeRef node; // empty once it is removed, while it may still be running
    Callback callback;
};
using Listeners = std::vector<std::weak_ptr<Listener>>;

/// Kept on the node, so that its listeners end with it.
struct OwnListeners {
    std::vector<std::shared_ptr<Listener>> list;
};

/// One for each session.
struct Bus {
    std::map<std::string, Listeners, std::less<>> ofNodes;
    std::map<std::string, std::shared_ptr<Callback>, std::less<>> global;
};

Bus& bus() { return session().get<Bus>(); }

bool isGone(const std::weak_ptr<Listener>& listener) { return listener.expired(); }

template <class Condition>
void removeIf(NodeRef node, Condition condition)
{
    if (!node || !node->hasData<OwnListeners>())
        return;
    std::erase_if(node->data<OwnListeners>().list, [&](const auto& listener) {
        if (!condition(*listener))
            return false;
        listener->node = nullptr;
        return true;
    });
}

/// Sorts listeners by the place of their nodes in the running scene; leaves out all that are not part of it.
class DrawingOrder
{
public:
    explicit DrawingOrder(const Listeners& all)
    {
        for (const auto& each : all) {
            const auto listener = each.lock();
            Node* node = listener ? listener->node.get() : nullptr;
            if (!node || !node->running())
                continue;
            const auto [place, isNew] = byNode_.try_emplace(node);
            place->second.push_back(each);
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
        if (found == byNode_.end())
            return;
        const auto& children = node.children();
        auto child = children.begin();
        for (; child != children.end() && (*child)->z() < 0; ++child)
            visit(**child);
        sorted_.insert(sorted_.end(), found->second.begin(), found->second.end());
        for (; child != children.end(); ++child)
            visit(**child);
    }

    std::unordered_map<const Node*, Listeners> byNode_;
    Listeners sorted_;
};

void call(const Callback& callback, const Event& event)
{
    if (callback)
        guard(concat("event ", event.name), [&] { callback(event); });
}
} // namespace

void addEventListener(std::string_view name, Callback callback, NodeRef node)
{
    if (name.empty() || !node)
        return;
    const auto listener = std::make_shared<Listener>(std::string(name), node, std::move(callback));
    node->data<OwnListeners>().list.push_back(listener);
    Listeners& all = bus().ofNodes[listener->name];
    if (all.size() == all.capacity()) // before it grows
        std::erase_if(all, isGone);
    all.push_back(listener);
}

void addEventListener(std::string_view name, Callback callback)
{
    addEventListener(name, std::move(callback), getRunningScene());
}

void addCustomEventListener(std::string_view name, Callback callback)
{
    bus().global[std::string(name)] = std::make_shared<Callback>(std::move(callback));
}

void dispatchEvent(std::string_view name, const Value& fields, std::shared_ptr<void> object)
{
    const Event event{std::string(name), fields.isMap() ? fields : Value(), std::move(object)};
    // Listeners may add and remove listeners: those that are new wait for the next event, those that went
    // are left out.
    std::weak_ptr<Callback> global;
    if (const auto found = bus().global.find(name); found != bus().global.end())
        global = found->second;
    if (const auto found = bus().ofNodes.find(name); found != bus().ofNodes.end()) {
        const DrawingOrder order(found->second);
        for (const auto& each : order.sorted()) {
            const auto listener = each.lock();
            if (listener && listener->node && listener->node->running())
                call(listener->callback, event);
        }
    }
    if (const auto callback = global.lock())
        call(*callback, event);
}

void delayDispatchEvent(std::string_view name, const Value& fields)
{
    delayCallBack(getRunningScene(), 0.2,
                  [name = std::string(name), fields] { dispatchEvent(name, fields); });
}

void removeCustomEventListener(std::string_view name)
{
    if (const auto found = bus().global.find(name); found != bus().global.end())
        bus().global.erase(found);
}

void removeAllCustomEventListener() { bus().global.clear(); }

void removeAllEventListeners(NodeRef node)
{
    removeIf(node, [](const Listener&) { return true; });
}

void removeEventListener(NodeRef node, std::string_view name)
{
    removeIf(node, [name](const Listener& listener) { return listener.name == name; });
}

void removeAllEventListenersToRestart()
{
    for (const auto& [name, listeners] : bus().ofNodes)
        for (const auto& each : listeners)
            if (const auto listener = each.lock())
                removeAllEventListeners(listener->node);
    bus().ofNodes.clear();
}

size_t listenerCount()
{
    size_t count = bus().global.size();
    for (const auto& [name, listeners] : bus().ofNodes)
        for (const auto& each : listeners)
            if (const auto listener = each.lock(); listener && listener->node)
                ++count;
    return count;
}

} // namespace qv::GameEvent

#pragma once

#include "base/value.h"
#include "client/runtime/events/callback.h"
#include "client/runtime/events/game_event_names.h"
#include "engine/scene/ref.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace qv
{

/// What a listener gets: the name and the fields that the sender gave.
struct Event {
    std::string name;
    Value fields;
    /// An object for events that carry one; its type is agreed between sender and listener.
    std::shared_ptr<void> object;

    const Value& operator[](std::string_view field) const { return fields[field]; }
};

/// The notification channel between modules that do not hold each other. Dispatching calls every listener
/// before it returns: those of nodes in drawing order, then those of models as they came, then the global
/// one.
namespace GameEvent
{
using Listener = Callback<const Event&>;

/// That of a node is active while the node is part of the running scene.
///     GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {this, &ShieldSign::showTimeLeft});
void addEventListener(std::string_view name, Listener listener);
/// The one global listener of `name`; an earlier one is replaced.
void addCustomEventListener(std::string_view name, Listener listener);

/// `fields`: a map; anything else counts as none.
void dispatchEvent(std::string_view name, const Value& fields = {}, std::shared_ptr<void> object = {});
/// Holds back what `change` dispatches until it is over, and then raises all of it in order: no listener sees
/// the change half made. Within another such call, the events wait for the outer one.
void raiseAfter(const std::function<void()>& change);
/// 0.2 s later, bound to the running scene.
void delayDispatchEvent(std::string_view name, const Value& fields = {});

void removeCustomEventListener(std::string_view name);
void removeAllCustomEventListener();
void removeAllEventListeners(NodeRef node);
void removeEventListener(NodeRef node, std::string_view name);
void removeAllEventListenersToRestart();

/// For tests of leaks.
size_t listenerCount();
} // namespace GameEvent

} // namespace qv

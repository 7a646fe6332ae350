/*
 * Keeps an entry for each finger that is down and passes its touch on to the listeners that took
 * it. press() collects the touch listeners of the scene front to back and offers them the touch;
 * move(), release() and cancel() then speak to the takers alone, until the entry is erased.
 * Callbacks may end touches, take nodes away or move the focus, so lists are copied and entries
 * looked up again after a call. Keys go to the focused text field first and then to the key
 * listeners of the scene, typed text to the field alone.
 */
#include "engine/input/input.h"

#include "base/text.h"
#include "engine/guard.h"
#include "engine/scene/is_below.h"
#include "engine/scene/map_layer.h"
#include "engine/scene/node_extras.h"
#include "engine/scene/stage.h"

#include <algorithm>
#include <map>
#include <utility>
#include <vector>

namespace qv
{

namespace
{

using Listener = std::shared_ptr<HeldTouchListener>;

/// Whether a finger at this point of the screen reaches the node; `local` becomes the point in the node.
bool reaches(const Node& node, Point at, Point& local)
{
    if (!node.visible() || node.scaleX() == 0 || node.scaleY() == 0)
        return false;
    // The parents come first, so local is the point in the parent's coordinates when this returns.
    // A node's own clips() is asked for its children, not for itself.
    if (const Node* parent = node.parent()) {
        if (!reaches(*parent, at, local) || parent->clips(local))
            return false;
        at = local;
    }
    local = node.transform().inverse().apply(at);
    return true;
}

bool hears(const Listener& listener, Point at)
{
    // Whether the point lies in the node's area is not asked here; began has to decide that.
    Point local;
    return !listener->ended && listener->node->running() &&
           (listener->calls.whenHidden || reaches(*listener->node, at, local));
}

/// For the trace of an error.
std::string placeOf(const Node& node)
{
    return concat("touch on ", node.name().empty() ? node.className() : std::string_view(node.name()));
}

using Handler = std::function<void(const Touch&)> TouchListener::*;

void tell(const Listener& listener, Handler handler, const Touch& touch)
{
    // ended is checked at the moment of the call, so a listener that an earlier callback took off
    // hears nothing more.
    const auto& call = listener->calls.*handler;
    if (!listener->ended && call)
        guard(placeOf(*listener->node), [&] { call(touch); });
}

} // namespace

struct Input::State {
    struct Finger {
        Touch touch;
        std::vector<Listener> takers; // front to back
        // Set when a taker that swallows stays in the scene; takenBy() answers with it.
        NodeRef swallower;
        // Set by claim(), for as long as the entry lasts.
        NodeRef dragged;
    };
    std::map<int, Finger> fingers;
    Hover hover;
    TextInput* textInput = nullptr;
    NodeRef textNode; // its own

    Finger* find(int finger)
    {
        const auto found = fingers.find(finger);
        return found == fingers.end() ? nullptr : &found->second;
    }

    static bool follows(const Listener& listener, const Finger& finger)
    {
        return std::find(finger.takers.begin(), finger.takers.end(), listener) != finger.takers.end();
    }

    bool isBusy(const Listener& listener) const
    {
        return std::any_of(fingers.begin(), fingers.end(),
                           [&](const auto& entry) { return follows(listener, entry.second); });
    }

    /// All listeners of one kind at `node` and below, front-most first.
    template <class Held>
    static void collect(const Node& node, std::vector<Held> Node::Extras::*kind, std::vector<Held>& found)
    {
        // Goes through the children with z of 0 or more, last first, then the node itself, then
        // those below 0. This is the order in which Hover::frontMost() looks, and it relies on
        // children being sorted by z.
        const auto& children = node.children();
        size_t i = children.size();
        for (; i > 0 && children[i - 1]->z() >= 0; --i)
            collect(*children[i - 1], kind, found);
        if (node.extras_)
            found.insert(found.end(), ((*node.extras_).*kind).begin(), ((*node.extras_).*kind).end());
        for (; i > 0; --i)
            collect(*children[i - 1], kind, found);
    }

    void offer(const Touch& touch, const std::vector<Listener>& listeners);
    void finish(int finger, Handler handler);
    /// Cancels touches for some of those that took them.
    void cancelFor(const std::function<bool(const Node&)>& isMeant);
};

Input::Input() : state_(std::make_unique<State>()) {}
Input::~Input() = default;

// --- touches -----------------------------------------------------------------------------------

void Input::press(int finger, Point at)
{
    cancel(finger); // in case the platform kept its release from us
    ++turn_;
    const Scene* scene = theStage().scene();
    // Without a scene there is no entry, and later moves and the release of this finger do
    // nothing.
    if (!scene)
        return;
    const Touch touch{finger, at, at, at};
    // The entry must exist before the offer: offer() adds the takers to it, and sees by its
    // absence that a callback cancelled the touch.
    state_->fingers[finger].touch = touch;
    std::vector<Listener> listeners;
    State::collect(*scene, &Node::Extras::touchListeners, listeners);
    // The list runs front to back; the reverse iterators hand it over back to front.
    sortByMapLayer(listeners.rbegin(), listeners.rend(),
                   [](const Listener& one) -> Node& { return *one->node; });
    // A press that the focused field's node does not take ends the focus. The comparison with the
    // node from before the offer spares a field that got the focus from a callback during this
    // press.
    const NodeRef typing = state_->textNode;
    state_->offer(touch, listeners);
    if (typing && typing == state_->textNode && !(takenBy(finger) == typing))
        dropFocus();
}

void Input::State::offer(const Touch& touch, const std::vector<Listener>& listeners)
{
    const Node* swallower = nullptr;
    for (const Listener& listener : listeners) {
        const TouchListener& calls = listener->calls;
        // Once the touch is swallowed, two sorts of listeners are still asked: those of the
        // swallowing node itself, and those that overhear and sit on a node above it, such as a
        // list around a pressed button.
        if (swallower && listener->node != swallower &&
            !(calls.overhears && isBelow(*swallower, *listener->node)))
            continue;
        if (!hears(listener, touch.at) || (!calls.allFingers && isBusy(listener)))
            continue;
        bool taken = false;
        // taken stays false when began is empty or fails, and the touch goes on to the next
        // listener.
        guard(placeOf(*listener->node), [&] { taken = calls.began && calls.began(touch); });
        if (!taken)
            continue;
        Finger* finger = find(touch.finger);
        // This listener is not among the takers yet, so the cancelling did not reach it, and it
        // has to be told here.
        if (!finger) { // it cancelled all touches
            tell(listener, &TouchListener::cancelled, touch);
            return;
        }
        // Read after began, which may still change swallow for this very touch.
        const bool swallows = calls.swallow && !swallower;
        if (swallows)
            swallower = listener->node;
        // swallower is set by now, so nothing behind gets the touch although its taker is gone.
        // The finger's own swallower stays empty, and takenBy() names no node.
        if (listener->ended || !listener->node->running()) // it took its own node away
            continue;
        finger->takers.push_back(listener);
        if (swallows)
            finger->swallower = listener->node;
    }
}

void Input::move(int finger, Point at)
{
    State::Finger* entry = state_->find(finger);
    if (!entry)
        return;
    // A move from 50 to 60 leaves previous at 50 and at at 60.
    entry->touch.previous = std::exchange(entry->touch.at, at);
    const Touch touch = entry->touch;
    // A copy, since callbacks may shorten the list while it is walked.
    const auto takers = entry->takers;
    for (const Listener& taker : takers) {
        entry = state_->find(finger); // callbacks may end the touch, or take a node away
        if (entry && State::follows(taker, *entry))
            tell(taker, &TouchListener::moved, touch);
    }
}

void Input::release(int finger, Point at)
{
    // Counts even when the finger has no entry, for instance after its touch was cancelled.
    ++turn_;
    if (State::Finger* entry = state_->find(finger)) {
        entry->touch.previous = std::exchange(entry->touch.at, at);
        state_->finish(finger, &TouchListener::ended);
    }
}

void Input::cancel(int finger) { state_->finish(finger, &TouchListener::cancelled); }

void Input::cancelAll()
{
    // Begins again at the first entry each time, because callbacks may have erased others as well.
    while (!state_->fingers.empty())
        cancel(state_->fingers.begin()->first);
}

void Input::State::finish(int finger, Handler handler)
{
    while (Finger* entry = find(finger)) { // callbacks may end touches too
        if (entry->takers.empty()) {
            fingers.erase(finger);
            return;
        }
        // The taker leaves the list before it is told. A callback that ends the same touch again
        // then meets just the remaining takers, and nobody hears two endings. The copy keeps the
        // listener alive during its call, and the Touch is copied because the entry may be erased
        // meanwhile.
        const Listener taker = entry->takers.front();
        entry->takers.erase(entry->takers.begin());
        tell(taker, handler, Touch(entry->touch));
    }
}

bool Input::claim(int finger, Node& node)
{
    State::Finger* entry = state_->find(finger);
    // The first node to claim a touch keeps it; asking again for the same node answers true.
    if (!entry || (entry->dragged && entry->dragged.get() != &node))
        return false;
    entry->dragged = node;
    return true;
}

void Input::cancelWithin(const Node& node)
{
    state_->cancelFor([&](const Node& taker) { return isBelow(taker, node); });
}

NodeRef Input::takenBy(int finger) const
{
    const State::Finger* entry = state_->find(finger);
    return entry ? entry->swallower : nullptr;
}

void Input::State::cancelFor(const std::function<bool(const Node&)>& isMeant)
{
    // First the takers are removed from all fingers, then they are told. Calling out inside the
    // loop could erase entries of the map that is being walked. The fingers themselves stay,
    // perhaps without takers, until they are released or cancelled.
    std::vector<std::pair<Listener, Touch>> lost;
    for (auto& [finger, entry] : fingers)
        std::erase_if(entry.takers, [&, &touch = entry.touch](const Listener& taker) {
            const bool loses = isMeant(*taker->node);
            if (loses)
                lost.emplace_back(taker, touch);
            return loses;
        });
    for (const auto& [taker, touch] : lost)
        tell(taker, &TouchListener::cancelled, touch);
}

void Input::nodeLeft(Node& node)
{
    // Meant is the node itself, not those below it, unlike in cancelWithin().
    state_->cancelFor([&](const Node& taker) { return &taker == &node; });
    state_->hover.nodeLeft(node);
    if (state_->textNode.get() == &node)
        dropFocus();
}

std::vector<const Node*> Input::listeningNodes() const
{
    std::vector<Listener> listeners;
    if (const Scene* scene = theStage().scene())
        State::collect(*scene, &Node::Extras::touchListeners, listeners);
    std::vector<const Node*> nodes;
    for (const Listener& listener : listeners)
        nodes.push_back(listener->node);
    return nodes;
}

bool Input::touched() const { return !state_->fingers.empty(); }

Hover& Input::hover() { return state_->hover; }

// --- keys and text -----------------------------------------------------------------------------

void Input::key(Key key)
{
    bool taken = false;
    // What the field takes goes no further; what it declines goes to the listeners of the scene.
    if (TextInput* input = focused())
        guard("key in a text field", [&] { taken = input->key(key); });
    const Scene* scene = theStage().scene();
    if (taken || !scene)
        return;
    std::vector<std::shared_ptr<HeldKeyListener>> listeners;
    State::collect(*scene, &Node::Extras::keyListeners, listeners);
    for (const auto& listener : listeners) {
        // Checked right before each call, as an earlier listener may have hidden or removed the
        // node.
        if (listener->ended || !listener->node->running() || !listener->node->shown())
            continue;
        guard("key", [&] { taken = listener->calls.released && listener->calls.released(key); });
        if (taken)
            return;
    }
}

void Input::type(std::string_view text)
{
    if (TextInput* input = focused())
        guard("typing", [&] { input->typed(text); });
}

void Input::compose(std::string_view text)
{
    if (TextInput* input = focused())
        guard("typing", [&] { input->composing(text); });
}

void Input::focus(TextInput& input, Node& node)
{
    if (focused() == &input)
        return;
    // The old field hears focusLost() before the new one is entered, so the new focus is not wiped
    // out by it.
    dropFocus();
    state_->textInput = &input;
    state_->textNode = node;
}

void Input::dropFocus()
{
    // The focus is cleared before focusLost() is called; a callback that drops it again finds none
    // and does not call a second time.
    TextInput* input = focused();
    state_->textInput = nullptr;
    state_->textNode = nullptr;
    if (input)
        guard("end of typing", [&] { input->focusLost(); });
}

// textInput is a plain pointer, and counts just as long as textNode still refers to its node.
TextInput* Input::focused() const { return state_->textNode ? state_->textInput : nullptr; }

} // namespace qv

/*
 * Implements the node of the scene tree: its place and looks, its children, its part in the
 * running scene, and what is attached to it. Actions and updates go to the action runner, which
 * reads the pace worked out here. Hooks and callbacks may change the tree at any time, so walks
 * that call them hold NodeRefs and check each child again before they use it. Removal has two
 * stages: endLife() cuts a node off from everything, and the stage destroys the memory later.
 */
#include "engine/scene/node.h"

#include "engine/census.h"
#include "engine/guard.h"
#include "engine/input/input.h"
#include "engine/scene/action_runner.h"
#include "engine/scene/node_extras.h"
#include "engine/scene/stage.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

namespace qv
{

namespace
{

/// What all nodes share that nobody referred to before they were removed.
const std::shared_ptr<NodeLife>& endedLife()
{
    // Shared, so that ending a node nobody referred to costs no allocation. endLife() writes
    // nullptr into it again, which changes nothing for the others.
    static const auto life = std::make_shared<NodeLife>();
    return life;
}

uint64_t nextListenerNumber()
{
    // One count for all kinds of listeners: a number occurs in one list at most, so unlisten() can
    // try them all.
    static uint64_t last = 0;
    return ++last;
}

template <class Listener>
ListenerId addListener(std::vector<std::shared_ptr<HeldListener<Listener>>>& listeners, Node& node,
                       Listener calls)
{
    const uint64_t number = nextListenerNumber();
    listeners.push_back(
        std::make_shared<HeldListener<Listener>>(HeldListener<Listener>{number, &node, std::move(calls)}));
    return {number};
}

/// What a listener holds may die with it and end others: it goes when the list is in order again.
template <class Listeners>
void endListener(Listeners& listeners, uint64_t number)
{
    const auto place = std::find_if(listeners.begin(), listeners.end(),
                                    [number](const auto& listener) { return listener->number == number; });
    if (place == listeners.end())
        return;
    // Kept in a local variable until the list is closed again. The flag tells whoever still holds
    // the listener that it has ended.
    const auto ended = std::move(*place);
    ended->ended = true;
    listeners.erase(place);
}

} // namespace

Node::Node() { ++Counted<Living::Node>::count_; }

Node::~Node()
{
    // Also needed for nodes that go without remove(), such as one that was detached and then
    // dropped. If it ran before, it does no harm to run again.
    endLife();
    --Counted<Living::Node>::count_;
}

// --- place and looks ---------------------------------------------------------------------------

void Node::setPosition(Point position)
{
    position_ = position;
    transformStale_ = true;
}

void Node::setAnchor(Point anchor)
{
    anchor_ = anchor;
    transformStale_ = true;
}

void Node::setSize(Size size)
{
    if (size == size_)
        return;
    size_ = size;
    transformStale_ = true;
    // Comes last, so that it sees the new size.
    sizeChanged();
}

void Node::setScale(float x, float y)
{
    scaleX_ = x;
    scaleY_ = y;
    transformStale_ = true;
}

void Node::setRotation(float degrees)
{
    rotation_ = degrees;
    transformStale_ = true;
}

void Node::setOpacity(float opacity) { opacity_ = std::clamp(opacity, 0.0f, 255.0f); }

void Node::setColor(Color color) { color_ = color; }

bool Node::shown() const
{
    // One invisible ancestor is enough to hide the node.
    for (const Node* node = this; node; node = node->parent_)
        if (!node->visible_)
            return false;
    return true;
}

// --- tree --------------------------------------------------------------------------------------

void Node::addNode(std::unique_ptr<Node> child, int z)
{
    ensure(child != nullptr, "a node that is nothing cannot be added");
    Node& added = *child;
    added.parent_ = this;
    added.z_ = z;
    added.order_ = addedCount_++;
    // Adding at the end keeps the order unless the last child has a higher z: after 0 and 5, a 2
    // calls for sorting, another 5 does not.
    if (!children_.empty() && children_.back()->z_ > z)
        childrenUnsorted_ = true;
    children_.push_back(std::move(child));
    // Only now, with parent and list in order, may the hooks of the new node run.
    if (running_)
        added.enterScene();
}

void Node::remove()
{
    // Without a parent, or if a hook took the node elsewhere, there is nothing to remove.
    // Otherwise the memory must outlast this call, as it may come from one of the node's own
    // callbacks.
    if (auto self = detach()) {
        self->endLife();
        theStage().destroyLater(std::move(self));
    }
}

void Node::removeChildren()
{
    // A copy of the list, since removing changes it and an onExit() may remove further children.
    for (const NodeRef& child : childRefs())
        if (child)
            child->remove();
}

std::unique_ptr<Node> Node::detach()
{
    const Node* parent = parent_;
    if (!parent)
        return nullptr;
    exitScene();
    if (parent_ != parent || running_ || hasDied()) // a hook took it elsewhere
        return nullptr;
    // Searched only after the hooks have run, as they may have moved the siblings.
    auto& siblings = parent_->children_;
    const auto place = std::find_if(siblings.begin(), siblings.end(),
                                    [this](const auto& node) { return node.get() == this; });
    std::unique_ptr<Node> self = std::move(*place);
    siblings.erase(place);
    parent_ = nullptr;
    return self;
}

// The hooks may add, remove and move nodes, also those that are entering or leaving.

void Node::enterScene()
{
    if (running_)
        return;
    // running_ says whether the node belongs to the running scene now, entered_ whether an
    // onExit() is still owed. They differ while a node is leaving.
    running_ = entered_ = true;
    // Before onEnter(), because time scales may have changed while the node was off the scene.
    updatePace();
    guard("onEnter", [this] { onEnter(); });
    // Parents enter before their children. onEnter() may have taken this node out again or moved a
    // child, so both are checked before each one.
    for (const NodeRef& child : childRefs())
        if (running_ && child && child->parent_ == this)
            child->enterScene();
}

void Node::exitScene()
{
    running_ = false; // first, so that nothing enters any more
    if (!entered_)
        return;
    theInput().nodeLeft(*this);
    // Children leave before their parent's own onExit(), the reverse of entering.
    for (const NodeRef& child : childRefs())
        if (!running_ && child && child->parent_ == this)
            child->exitScene();
    // The exchange gives one onExit() for each entry, even if a hook makes the node leave a second
    // time. If a hook brought it back in, there is none.
    if (!running_ && std::exchange(entered_, false))
        guard("onExit", [this] { onExit(); });
}

// A node without a life_ is alive: nobody has referred to it yet, and endLife() would have set
// one.
bool Node::hasDied() const { return life_ && !life_->node; }

/// After this nothing reaches the node or what is below it, though their memory lives until the step ends.
/// Calls nothing of ours: what the listeners hold dies with the memory.
void Node::endLife()
{
    if (!life_)
        life_ = endedLife();
    life_->node = nullptr;
    stopAllActions();
    setUpdating(false);
    // Listeners are only marked, not erased, since destroying what they hold could run foreign
    // code.
    if (extras_) {
        for (const auto& listener : extras_->touchListeners)
            listener->ended = true;
        for (const auto& listener : extras_->keyListeners)
            listener->ended = true;
        for (const auto& listener : extras_->hoverListeners)
            listener->ended = true;
        for (const auto& listener : extras_->wheelListeners)
            listener->ended = true;
    }
    // The plain list will do here, as nothing in this walk calls hooks that could change it.
    for (const auto& child : children_)
        if (!child->hasDied())
            child->endLife();
}

std::vector<NodeRef> Node::childRefs() const
{
    std::vector<NodeRef> refs;
    refs.reserve(children_.size());
    // In the order of z. The references are empty for children that die during the walk.
    for (const auto& child : children())
        refs.emplace_back(child.get());
    return refs;
}

const std::vector<std::unique_ptr<Node>>& Node::children() const
{
    // Sorting is put off until somebody asks for the children. It moves the places in the list but
    // not the nodes, so pointers to nodes remain good while iterators do not.
    if (std::exchange(childrenUnsorted_, false))
        std::sort(children_.begin(), children_.end(), [](const auto& a, const auto& b) {
            // std::sort does not keep equals in place; the order of adding decides between
            // children with the same z.
            return a->z_ != b->z_ ? a->z_ < b->z_ : a->order_ < b->order_;
        });
    return children_;
}

Node* Node::childByTag(int tag) const
{
    // Looks at direct children only. If several share the tag, the one furthest back wins.
    for (const auto& child : children())
        if (child->tag_ == tag)
            return child.get();
    return nullptr;
}

Node* Node::childByName(std::string_view name) const
{
    for (const auto& child : children())
        if (child->name_ == name)
            return child.get();
    return nullptr;
}

void Node::setZ(int z)
{
    // The parent sorts when its children are next asked for, so many changes in a row cost one
    // sorting.
    if (parent_ && z != z_)
        parent_->childrenUnsorted_ = true;
    z_ = z;
}

// --- coordinates -------------------------------------------------------------------------------

const Transform& Node::transform() const
{
    // Worked out again only after a setter has marked it stale.
    if (!std::exchange(transformStale_, false))
        return transform_;
    const float radians = rotation_ * std::numbers::pi_v<float> / 180;
    const float sine = rotation_ == 0 ? 0 : std::sin(radians);
    const float cosine = rotation_ == 0 ? 1 : std::cos(radians);
    transform_ = {cosine * scaleX_, -sine * scaleX_, sine * scaleY_, cosine * scaleY_, 0, 0};
    // tx and ty are still 0 here, so this is how far the anchor lies from the origin. For a size
    // of 100 by 40, an anchor at (0.5, 0.5) and a scale of 2 that is (100, 40); a position of
    // (300, 200) then gives tx = 200 and ty = 160.
    const Point anchorAt = transform_.apply({anchor_.x * size_.width, anchor_.y * size_.height});
    transform_.tx = position_.x - anchorAt.x;
    transform_.ty = position_.y - anchorAt.y;
    return transform_;
}

Transform Node::worldTransform() const
{
    Transform world = transform();
    // Each parent goes on the left, so that a point passes through the node's own transform first.
    // Nothing is kept, as a change in an ancestor is not reported to those below.
    for (const Node* node = parent_; node; node = node->parent_)
        world = node->transform() * world;
    return world;
}

// --- time --------------------------------------------------------------------------------------

ActionId Node::run(Action action, int tag) { return theActionRunner().run(*this, std::move(action), tag); }

void Node::stop(ActionId action)
{
    // An id that has ended or belongs to another node does nothing here.
    if (hasAction(action))
        theActionRunner().stop(action.number);
}

void Node::stopActionsByTag(int tag)
{
    if (!extras_)
        return;
    // A copy, because stop() erases from the node's own list.
    const auto actions = extras_->actions;
    for (const auto& action : actions)
        if (action.tag == tag)
            theActionRunner().stop(action.number);
}

void Node::stopAllActions()
{
    if (!extras_)
        return;
    // Copied for the same reason as in stopActionsByTag().
    const auto actions = extras_->actions;
    for (const auto& action : actions)
        theActionRunner().stop(action.number);
}

bool Node::hasAction(int tag) const
{
    return extras_ && std::any_of(extras_->actions.begin(), extras_->actions.end(),
                                  [tag](const auto& action) { return action.tag == tag; });
}

bool Node::hasAction(ActionId id) const
{
    return extras_ && std::any_of(extras_->actions.begin(), extras_->actions.end(),
                                  [id](const auto& action) { return action.number == id.number; });
}

bool Node::hasActions() const { return extras_ && !extras_->actions.empty(); }

ActionId Node::every(double seconds, std::function<void()> callback, int tag)
{
    using namespace action;
    // Left-over time goes into the next round: 0.01 s with steps of 0.1 s gives ten calls in a
    // step. With 0 seconds there is one call in each step.
    return run(forever(sequence(delay(seconds), call(std::move(callback)))), tag);
}

ActionId Node::after(double seconds, std::function<void()> callback, int tag)
{
    using namespace action;
    // Even with 0 seconds the callback does not run from here, but in a later step of the runner.
    return run(sequence(delay(seconds), call(std::move(callback))), tag);
}

void Node::setUpdating(bool updating)
{
    // The comparison comes first so that switching off, as endLife() does, creates no extras for a
    // node that has none.
    if (updating != (extras_ && extras_->updating))
        theActionRunner().setUpdating(*this, updating);
}

void Node::setTimeScale(float scale)
{
    if (scale == timeScale_)
        return;
    // A negative scale counts as 0, at which the node and all below it stand still.
    timeScale_ = std::max(scale, 0.0f);
    // Off the scene the pace may be out of date; enterScene() works it out.
    if (running_)
        updatePace();
}

void Node::updatePace()
{
    // The product of all scales from here up to the root: a parent at 4 and a node at 0.5 give 2.
    // If the result is the same as before, those below need no visit.
    const float pace = timeScale_ * (parent_ ? parent_->pace_ : 1);
    if (std::exchange(pace_, pace) != pace)
        for (const auto& child : children_)
            child->updatePace();
}

// --- touch and keys ----------------------------------------------------------------------------

ListenerId Node::listen(TouchListener listener)
{
    return addListener(extras().touchListeners, *this, std::move(listener));
}

ListenerId Node::listen(KeyListener listener)
{
    return addListener(extras().keyListeners, *this, std::move(listener));
}

ListenerId Node::listen(HoverListener listener)
{
    return addListener(extras().hoverListeners, *this, std::move(listener));
}

ListenerId Node::listen(WheelListener listener)
{
    return addListener(extras().wheelListeners, *this, std::move(listener));
}

void Node::unlisten(ListenerId listener)
{
    if (!extras_)
        return;
    endListener(extras_->touchListeners, listener.number);
    endListener(extras_->keyListeners, listener.number);
    endListener(extras_->hoverListeners, listener.number);
    endListener(extras_->wheelListeners, listener.number);
}

void Node::setSwallow(ListenerId id, bool swallow)
{
    if (!extras_)
        return;
    // Only touch listeners can swallow; the number of another kind finds nothing here.
    for (const auto& listener : extras_->touchListeners)
        if (listener->number == id.number)
            listener->calls.swallow = swallow;
}

// --- attached data -----------------------------------------------------------------------------

std::shared_ptr<NodeLife> Node::life()
{
    // Made for the first reference. Once the node has ended, life_ is set and empty, so late
    // references find no node either.
    if (!life_)
        life_ = std::make_shared<NodeLife>(NodeLife{this});
    return life_;
}

Node::Extras& Node::extras()
{
    // Made on first use, so a node without actions, listeners or data does without.
    if (!extras_)
        extras_ = std::make_unique<Extras>();
    return *extras_;
}

void* Node::attached(std::type_index type, std::shared_ptr<void> (*make)())
{
    // One object for each type: make() runs only if there is none yet. The object is held by a
    // shared_ptr, so its address stays the same when the list grows.
    if (void* found = findAttached(type))
        return found;
    return extras().data.emplace_back(type, make()).second.get();
}

void* Node::findAttached(std::type_index type) const
{
    if (extras_)
        for (const auto& [key, object] : extras_->data)
            if (key == type)
                return object.get();
    return nullptr;
}

} // namespace qv

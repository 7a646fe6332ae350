#pragma once

#include "base/geometry.h"
#include "engine/input/touch.h"
#include "engine/scene/action.h"
#include "engine/scene/ref.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

namespace qv
{

class Canvas;

/// What is shown without its colours: nothing, the node by itself, or the node with all that is in it.
enum class Grey : uint8_t { None, Alone, Tree };

/// A thing on the screen. A parent owns its children; everybody else keeps a Ref.
/// `position` is where the anchor point lies, in the parent's coordinates, which start at
/// the lower left corner of the parent's own size.
class Node
{
public:
    Node();
    virtual ~Node();
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;

    /// Called once by create(), after all constructors: here hooks of subclasses can be called.
    virtual void init() {}
    /// Views that others look up by class name answer it here.
    virtual std::string_view className() const { return "Node"; }

    // --- place and looks -------------------------------------------------------------
    const std::string& name() const { return name_; }
    void setName(std::string name) { name_ = std::move(name); }
    int tag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }

    Point position() const { return position_; }
    void setPosition(Point position);
    void setPosition(float x, float y) { setPosition({x, y}); }
    /// A share of the size: {0.5, 0.5} is the middle. Plain nodes start at {0, 0}, all that shows something
    /// at the middle.
    Point anchor() const { return anchor_; }
    void setAnchor(Point anchor);
    void setAnchor(float x, float y) { setAnchor({x, y}); }
    Size size() const { return size_; }
    virtual void setSize(Size size);
    void setSize(float width, float height) { setSize(Size{width, height}); }
    float width() const { return size().width; }
    float height() const { return size().height; }

    float scaleX() const { return scaleX_; }
    float scaleY() const { return scaleY_; }
    float scale() const { return scaleX_; }
    void setScale(float scale) { setScale(scale, scale); }
    /// Negative values mirror.
    void setScale(float x, float y);
    /// Degrees, clockwise.
    float rotation() const { return rotation_; }
    void setRotation(float degrees);

    /// 0 to 255. Children fade along.
    float opacity() const { return opacity_; }
    void setOpacity(float opacity);
    /// A tint that multiplies what is drawn, children included. Texts have a colour of their own beside it.
    Color color() const { return color_; }
    void setColor(Color color);
    /// For what is locked or out of reach. The node's tint does not count while it is grey, its opacity does.
    /// Texts in a grey tree keep their colours.
    Grey grey() const { return grey_; }
    void setGrey(Grey grey) { grey_ = grey; }
    /// Shines a little, with all that is in it: what can be tapped does so under the mouse pointer.
    bool lit() const { return lit_; }
    void setLit(bool lit) { lit_ = lit; }
    bool visible() const { return visible_; }
    void setVisible(bool visible) { visible_ = visible; }
    /// Visible, and so are all its ancestors.
    bool shown() const;

    // --- tree --------------------------------------------------------------------------
    /// Children are drawn in the order of `z`, equal ones in the order of adding; below 0 behind this node.
    template <class T>
    T& add(std::unique_ptr<T> child, int z = 0)
    {
        T& added = *child;
        addNode(std::move(child), z);
        return added;
    }
    /// Takes this node out of the tree for good: onExit runs, references turn empty, actions, timers
    /// and listeners end. The memory goes after the step, so a dialog may remove itself in its own click.
    void remove();
    void removeChildren();
    /// Takes this node out of the tree alive, to be added elsewhere.
    [[nodiscard]] std::unique_ptr<Node> detach();

    Node* parent() const { return parent_; }
    /// In drawing order. Changes while you walk through it are safe only on a copy.
    const std::vector<std::unique_ptr<Node>>& children() const;
    /// Direct children only; nullptr when there is none.
    Node* childByTag(int tag) const;
    Node* childByName(std::string_view name) const;
    int z() const { return z_; }
    void setZ(int z);

    /// Part of the running scene.
    bool running() const { return running_; }

    // --- coordinates ---------------------------------------------------------------------
    /// From this node's coordinates to the parent's.
    const Transform& transform() const;
    /// From this node's coordinates to the screen's (design units).
    Transform worldTransform() const;
    Point toWorld(Point local) const { return worldTransform().apply(local); }
    Point toLocal(Point world) const { return worldTransform().inverse().apply(world); }
    /// The content rectangle, from (0, 0).
    Rect area() const { return {0, 0, size().width, size().height}; }
    /// The box around this node in its parent's coordinates, or the screen's.
    Rect box() const { return transform().box(area()); }
    Rect worldBox() const { return worldTransform().box(area()); }

    // --- time ------------------------------------------------------------------------------
    /// Actions pass only while the node is part of the running scene, and end with the node.
    /// `tag` lets others find them; several may share one.
    ActionId run(Action action, int tag = 0);
    void stop(ActionId action);
    void stopActionsByTag(int tag);
    void stopAllActions();
    bool hasAction(int tag) const;
    bool hasAction(ActionId action) const;
    /// Any at all, every() and after() among them.
    bool hasActions() const;
    /// Calls back every `seconds`, the first time after `seconds`; several times in a step when it is due so
    /// often.
    ActionId every(double seconds, std::function<void()> callback, int tag = 0);
    /// Calls back once; 0 means in the next step.
    ActionId after(double seconds, std::function<void()> callback, int tag = 0);
    /// Makes the engine call update() in each step while the node is part of the running scene.
    void setUpdating(bool updating);
    virtual void update(double /*seconds*/) {}

    /// How fast time passes for this node and all below it: 2 is twice as fast, 0 stands still. Actions,
    /// every(), after(), update(), figures and timelines follow; touches and timers of services do not.
    void setTimeScale(float scale);

    // --- touch and keys ------------------------------------------------------------------
    /// Listeners end with the node. Front-most nodes hear of a touch first.
    ListenerId listen(TouchListener listener);
    /// Keys go to the front-most listener that takes them.
    ListenerId listen(KeyListener listener);
    /// The front-most node under the mouse pointer and all its ancestors hear of it. One that shows nothing
    /// but keeps touches from what lies behind listens with nothing in it.
    ListenerId listen(HoverListener listener);
    /// The wheel turns for the front-most node under the mouse pointer, then for its ancestors.
    ListenerId listen(WheelListener listener);
    void unlisten(ListenerId listener);
    /// Changes TouchListener::swallow, also from within its own `began`: then it holds for this touch.
    void setSwallow(ListenerId listener, bool swallow);

    // --- for subclasses --------------------------------------------------------------------
    /// Became part of the running scene; children come after.
    virtual void onEnter() {}
    /// Leaves the running scene; children have left before. Still alive, still has its parent.
    virtual void onExit() {}
    /// Draws this node alone. The canvas already stands at its transform, tint and opacity.
    virtual void draw(Canvas&) {}
    /// Around the children, for clipping and effects.
    virtual void beforeChildren(Canvas&) {}
    virtual void afterChildren(Canvas&) {}

    // --- for tests and the driver --------------------------------------------------------------
    /// "text", "button" ...
    virtual std::string_view kind() const { return "node"; }
    /// The words that a player reads on it.
    virtual std::string shownText() const { return {}; }
    /// Whether a player sees this node itself (not its children) at a point of its own coordinates,
    /// so that what lies behind is hidden there.
    virtual bool covers(Point /*local*/) const { return false; }
    /// Whether this node's clipping hides its children at a point of its own coordinates. Touches do not
    /// reach them there.
    virtual bool clips(Point /*local*/) const { return false; }

    /// Data that a helper keeps on somebody else's node; one object of each type, made when first asked for.
    template <class T>
    T& data()
    {
        return *static_cast<T*>(
            attached(typeid(T), [] { return std::shared_ptr<void>(std::make_shared<T>()); }));
    }
    template <class T>
    bool hasData() const
    {
        return findAttached(typeid(T)) != nullptr;
    }

    std::shared_ptr<NodeLife> life();

protected:
    /// Children that belong to the node itself (a button's title): sizes changed.
    virtual void sizeChanged() {}

private:
    friend class Stage;
    friend class ActionRunner;
    friend class Input;
    friend class Hover;
    struct Extras; // actions, listeners, data: most nodes have none

    void addNode(std::unique_ptr<Node> child, int z);
    void enterScene();
    void exitScene();
    void updatePace();
    bool hasDied() const;
    void endLife();
    std::vector<Ref<Node>> childRefs() const;
    Extras& extras();
    void* attached(std::type_index type, std::shared_ptr<void> (*make)());
    void* findAttached(std::type_index type) const;

    std::string name_;
    int tag_ = -1;
    int z_ = 0;
    unsigned order_ = 0;      // of being added to the parent
    unsigned addedCount_ = 0; // children so far
    Point position_;
    Point anchor_;
    Size size_;
    float scaleX_ = 1, scaleY_ = 1;
    float rotation_ = 0;
    float opacity_ = 255;
    float timeScale_ = 1;
    float pace_ = 1; // with the time scales of all that is above, while the node is running
    Color color_;
    Grey grey_ = Grey::None;
    bool visible_ = true;
    bool lit_ = false;
    bool running_ = false;
    bool entered_ = false; // onEnter came, and onExit has not come since
    mutable bool transformStale_ = false;
    mutable bool childrenUnsorted_ = false;
    mutable Transform transform_;
    Node* parent_ = nullptr;
    mutable std::vector<std::unique_ptr<Node>> children_;
    std::shared_ptr<NodeLife> life_;
    std::unique_ptr<Extras> extras_;
};

/// How every node is made: constructor, then init().
template <class T, class... Arguments>
std::unique_ptr<T> create(Arguments&&... arguments)
{
    auto node = std::make_unique<T>(std::forward<Arguments>(arguments)...);
    node->init();
    return node;
}

} // namespace qv

/*
 * Works out what a player can see of the scene, and where a finger would reach it. The constructor
 * walks the tree once and sorts its nodes into seen ones, with what clipping leaves of their
 * boxes, and hidden ones; `find`, `aimAt` and `unreadable` work on these lists. Seen nodes lie
 * from back to front, so a search for the front-most goes backwards. The lists hold plain
 * pointers, so they must not be used once nodes have gone. `isOnScreen` walks the tree itself and
 * stops at the first match, unless the query has a number.
 */
#include "app/driver/screen_search.h"

#include "base/text.h"
#include "engine/anim/figure.h"
#include "engine/draw/sprite.h"
#include "engine/scene/is_below.h"
#include "engine/scene/map_layer.h"
#include "engine/scene/stage.h"
#include "engine/ui/scroll_view.h"

#include <algorithm>

namespace qv
{

namespace
{

// On a scale of 0 to 1, while nodes count to 255: an opacity of 2 (0.008) is unseen, one of 3
// (0.012) is seen.
constexpr float leastOpacity = 0.01f;

/// What lies outside its area cannot be seen.
bool clipsItsOwn(const Node& node) { return node.clips({-1, -1}); }

std::string nameOf(const Node& node)
{
    return node.name().empty() ? std::string(node.className()) : node.name();
}

// Boxes that do not meet give a side of 0, never a negative one: from 0 to 10 and from 20 to 25
// give max(0, 10 - 20) = 0.
Rect common(const Rect& a, const Rect& b)
{
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0.0f, std::min(a.right(), b.right()) - x),
            std::max(0.0f, std::min(a.top(), b.top()) - y)};
}

// An empty box counts as nothing, not as a point, so a child without a size does not stretch the
// result towards its place.
Rect around(const Rect& a, const Rect& b)
{
    if (a.width <= 0 || a.height <= 0)
        return b;
    if (b.width <= 0 || b.height <= 0)
        return a;
    const float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(a.right(), b.right()) - x, std::max(a.top(), b.top()) - y};
}

/// Plain containers often have no size of their own: what they show is their children.
Rect extent(const Node& node)
{
    Rect box = node.worldBox();
    if (box.width > 0 && box.height > 0)
        return box;
    box = {};
    for (const auto& child : node.children())
        if (child->visible())
            box = around(box, extent(*child));
    return box;
}

/// A player sees through a picture where it is at most half opaque, such as inside a ring or a halo.
bool hides(const Node& node, Point local)
{
    constexpr float half = 0.5f;
    if (!node.covers(local))
        return false;
    if (const auto* sprite = dynamic_cast<const Sprite*>(&node))
        return sprite->showsAt(local, half);
    const auto* figure = dynamic_cast<const Figure*>(&node);
    // A node of another kind hides all that it covers.
    return !figure || figure->showsAt(local, half);
}

// Looks at the node and all above it. Text in a view that can move along x may leave the screen,
// since a player can scroll to it.
bool scrollsSideways(const Node& node)
{
    const auto* view = dynamic_cast<const ScrollView*>(&node);
    return (view && view->furthest().x > 0) || (node.parent() && scrollsSideways(*node.parent()));
}

// Matches from the end: the last name must be the node's own, and each earlier one is looked for
// further up, with other nodes allowed between. Taking the nearest fit each time is enough, as it
// leaves the most ancestors for the names still to come.
bool matchesPath(const Node& node, const std::vector<std::string>& path)
{
    const Node* at = &node;
    if (at->name() != path.back() && at->className() != path.back())
        return false;
    for (size_t i = path.size() - 1; i > 0; --i) {
        // Steps up before it compares, so that one node cannot stand for two names of the path.
        do
            at = at->parent();
        while (at && at->name() != path[i - 1] && at->className() != path[i - 1]);
        if (!at)
            return false;
    }
    return true;
}

/// What `find` is asked for, without its number.
class Wanted
{
public:
    explicit Wanted(std::string_view query)
        : byText_(query.size() >= 2 && query.front() == '"' && query.back() == '"'),
          text_(byText_ ? query.substr(1, query.size() - 2) : query),
          path_(split(query, '/'))
    {
    }

    bool operator()(const Node& node) const
    {
        return byText_ ? node.kind() == "text" && node.shownText() == text_ : matchesPath(node, path_);
    }

private:
    bool byText_;
    // A view into the query, which must outlive this object.
    std::string_view text_;
    std::vector<std::string> path_;
};

/// The number behind a "#", which is taken off the query; else 0.
size_t takeNumber(std::string_view& query)
{
    const size_t mark = query.rfind('#');
    // "btn#2" gives 2 and leaves "btn", while "#2", "btn#" and "btn#a" stay whole and are taken as
    // names.
    if (mark == query.npos || mark == 0 || mark + 1 == query.size() ||
        query.find_first_not_of("0123456789", mark + 1) != query.npos)
        return 0;
    const auto number = static_cast<size_t>(Value(query.substr(mark + 1)).toInt());
    query = query.substr(0, mark);
    return number;
}

// Opacity is multiplied on the way down, so two nested nodes at 128 leave about 0.25. Once a node
// is invisible or too faint, nothing below it can be seen and the branch is dropped.
bool showsAny(const Node& node, const Wanted& wanted, const Rect& clip, float opacity)
{
    opacity *= node.opacity() / 255;
    if (!node.visible() || opacity <= leastOpacity)
        return false;
    if (wanted(node)) {
        const Rect box = common(extent(node), clip);
        if (box.width > 0 && box.height > 0)
            return true;
    }
    // A node's own area limits its children, not the node itself.
    const Rect inner = clipsItsOwn(node) ? common(clip, node.worldBox()) : clip;
    return std::ranges::any_of(node.children(),
                               [&](const auto& child) { return showsAny(*child, wanted, inner, opacity); });
}

Rect wholeScreen() { return {0, 0, theStage().size().width, theStage().size().height}; }

} // namespace

bool isOnScreen(std::string_view query)
{
    std::string_view name = query;
    // A number needs the order that `find` gives, so the full search is made. It gets `query`,
    // because `name` has lost its number by now.
    if (takeNumber(name) > 0) {
        const auto found = ScreenSearch().find(query);
        return !found.empty() && found.front().visible();
    }
    const Scene* scene = theStage().scene();
    return scene && showsAny(*scene, Wanted(name), wholeScreen(), 1);
}

std::string pathOf(const Node& node)
{
    std::string path = nameOf(node);
    // Leaves out the topmost ancestor and plain nodes without a name; `matchesPath` allows for
    // such gaps.
    for (const Node* parent = node.parent(); parent && parent->parent(); parent = parent->parent())
        if (!parent->name().empty() || parent->className() != "Node")
            path = nameOf(*parent) + "/" + path;
    return path;
}

ScreenSearch::ScreenSearch()
{
    if (Scene* scene = theStage().scene())
        add(*scene, wholeScreen(), 1, true);
    sortByMapLayer(seen_.begin(), seen_.end(), [](const SeenNode& seen) -> Node& { return *seen.node; });
}

// Starts at full opacity with the whole screen as the clip, whatever stands above the roots. The
// order stays that of the walk, without the sorting by map layer.
ScreenSearch::ScreenSearch(const std::vector<NodeRef>& roots)
{
    for (const NodeRef& root : roots)
        if (root)
            add(*root, wholeScreen(), 1, true);
}

// Children with a z below 0 are entered before the node and the others after it, as they are
// drawn. Both loops share `i` and rely on children sorted by z. Hidden branches are walked too, so
// that `find` can still answer with their nodes.
void ScreenSearch::add(Node& node, const Rect& clip, float opacity, bool shown)
{
    opacity *= node.opacity() / 255;
    shown = shown && node.visible() && opacity > leastOpacity;
    const auto& children = node.children();
    const Rect inner = clipsItsOwn(node) ? common(clip, node.worldBox()) : clip;
    size_t i = 0;
    for (; i < children.size() && children[i]->z() < 0; ++i)
        add(*children[i], inner, opacity, shown);
    const Rect box = shown ? common(extent(node), clip) : Rect{};
    if (box.width > 0 && box.height > 0)
        seen_.push_back({&node, box});
    else
        hidden_.push_back(&node);
    for (; i < children.size(); ++i)
        add(*children[i], inner, opacity, shown);
}

std::vector<SeenNode> ScreenSearch::find(std::string_view query) const
{
    const size_t number = takeNumber(query);
    const Wanted matches(query);

    std::vector<SeenNode> found;
    for (auto entry = seen_.rbegin(); entry != seen_.rend(); ++entry)
        if (matches(*entry->node))
            found.push_back(*entry);
    for (Node* node : hidden_)
        if (matches(*node))
            found.push_back({node, {}});
    // Counts from 1, through the seen matches and then the hidden ones; a number that is too high
    // gives an empty answer.
    if (number > 0)
        return number <= found.size() ? std::vector{found[number - 1]} : std::vector<SeenNode>{};
    return found;
}

ScreenSearch::Aim ScreenSearch::aimAt(const SeenNode& wanted) const
{
    const Rect& box = wanted.box;
    const Aim middle{box.center(), inTheWay(*wanted.node, box.center())};
    if (!middle.inTheWay)
        return middle;
    // Tries 15 places, the middle row first. In a box 100 wide at x 200, each row asks at 250,
    // 210, 290, 230 and 270. If all are hidden, the answer is the middle with what hides it.
    for (const float y : {0.5f, 0.15f, 0.85f})
        for (const float x : {0.5f, 0.1f, 0.9f, 0.3f, 0.7f}) {
            const Point at{box.x + x * box.width, box.y + y * box.height};
            if (!inTheWay(*wanted.node, at))
                return {at};
        }
    return middle;
}

std::string ScreenSearch::unreadable(float cutout) const
{
    const auto isInSight = [this](const SeenNode* text) {
        return !aimAt(*text).inTheWay;
    }; // costly: asked last
    std::vector<const SeenNode*> texts;
    for (const SeenNode& seen : seen_)
        if (seen.node->kind() == "text" && !seen.node->shownText().empty())
            texts.push_back(&seen);
    const float left = cutout, right = theStage().size().width - cutout;
    for (const SeenNode* text : texts) {
        const Rect box = text->node->worldBox(); // a list may cut its texts off before the edge
        // `worldBox` is the whole text and `text->box` what is left of it, each with a slack of 1.
        // Without a cutout, a text from x -5 that is seen from 0 on leaves the screen; if a list
        // cuts it off at 50, it does not.
        const bool leaves = (box.x < left - 1 && text->box.x < left + 1) ||
                            (box.right() > right + 1 && text->box.right() > right - 1);
        if (leaves && !scrollsSideways(*text->node) && isInSight(text))
            return concat(text->node->shownText(), " leaves the screen");
        // Takes 3 off each side, so that texts whose boxes merely touch or overlap a little at the
        // rim pass.
        const Rect core{text->box.x + 3, text->box.y + 3, text->box.width - 6, text->box.height - 6};
        for (const SeenNode* other : texts)
            if (other != text && core.width > 0 && core.height > 0 && core.overlaps(other->box) &&
                isInSight(text) && isInSight(other))
                return concat(text->node->shownText(), " stands on ", other->node->shownText());
    }
    return {};
}

// Goes from the front to the back and ends at the wanted node or a part of it, since the rest lies
// behind. Null says only that nothing hides this point, not that the node can be seen.
const Node* ScreenSearch::inTheWay(const Node& wanted, Point at) const
{
    for (auto entry = seen_.rbegin(); entry != seen_.rend(); ++entry) {
        const Node& node = *entry->node;
        if (isBelow(node, wanted))
            return nullptr; // itself, or a part of it, is in front
        if (entry->box.contains(at) && hides(node, node.toLocal(at)))
            return &node;
    }
    return nullptr;
}

} // namespace qv

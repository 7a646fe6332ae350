/*
 * Builds a tree of nodes from a layout description, and places the tree again when sizes change.
 * build() makes a node by its kind; fill() reads its common settings, places it and calls build()
 * for its children, and the first failure ends the whole. Each node enters the list of nodes
 * before its children, in the order of the description. placeWithin() walks the same description
 * and finds the node of each entry by counting, so both walks must keep the same order.
 */
#include "engine/layout/builder.h"

#include "base/text.h"
#include "engine/draw/canvas.h"
#include "engine/draw/clip.h"
#include "engine/draw/gauge.h"
#include "engine/draw/shapes.h"
#include "engine/draw/sketch.h"
#include "engine/draw/sprite.h"
#include "engine/layout/description.h"
#include "engine/layout/loaded_layout.h"
#include "engine/layout/texts.h"
#include "engine/scene/map_layer.h"
#include "engine/scene/node.h"
#include "engine/text/font_chain.h"
#include "engine/text/number_label.h"
#include "engine/text/rich_label.h"
#include "engine/ui/button.h"
#include "engine/ui/check_box.h"
#include "engine/ui/list_view.h"
#include "engine/ui/page_view.h"
#include "engine/ui/panel.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/text_field.h"
#include "engine/ui/zoom_view.h"

#include <optional>

namespace qv
{

namespace
{

std::unique_ptr<Node> makePicture(Description& written)
{
    auto picture = create<Sprite>(written.get<std::string>("picture").value_or(""));
    if (const auto insets = written.get<Insets>("insets"))
        picture->setInsets(*insets);
    return picture;
}

Outline readPoints(Description& written)
{
    Outline points;
    // The point is added before it is read, so an item that cannot be read leaves a default point
    // behind and a failure in the description, and the loop goes on to the next item.
    for (const Value& item : written.list("points").items())
        if (!readValue(item, points.emplace_back()))
            written.fail(concat("points cannot have ", writeJson(item)));
    return points;
}

std::unique_ptr<Node> makeBox(Description& written)
{
    // Made without a size; place() sets it once the parent's size is known.
    auto box = create<ColorBox>(written.get<Color>("color").value_or(Color{0, 0, 0, 255}), Size{});
    box->setRadius(written.get<float>("radius").value_or(0));
    box->setBorder(written.get<float>("border").value_or(0),
                   written.get<Color>("borderColor").value_or(Color{}));
    return box;
}

std::unique_ptr<Node> makeLine(Description& written)
{
    auto sketch = create<Sketch>();
    const auto color = written.get<Color>("color").value_or(Color{});
    sketch->line(readPoints(written), written.get<float>("width").value_or(1), color);
    return sketch;
}

std::unique_ptr<Node> makePolygon(Description& written)
{
    auto sketch = create<Sketch>();
    const auto color = written.get<Color>("color").value_or(Color{});
    sketch->shape(Polygon(readPoints(written)), color, written.get<float>("border").value_or(0),
                  written.get<Color>("borderColor").value_or(Color{}));
    return sketch;
}

std::unique_ptr<Node> makeGauge(Description& written)
{
    // The index of the word becomes the enum value, so the words must stand in the order of
    // Gauge::Way.
    const int way = written.choice("way", {"clockwise", "anticlockwise", "right", "left", "up", "down"});
    auto gauge =
        create<Gauge>(written.get<std::string>("picture").value_or(""), static_cast<Gauge::Way>(way));
    gauge->setStart(written.get<float>("start").value_or(0));
    // A gauge is full unless told otherwise, while the bar in makeBar() begins at 0.
    gauge->setPercent(written.get<float>("percent").value_or(100));
    return gauge;
}

std::unique_ptr<Node> makeClip(Description& written)
{
    auto clip = create<Clip>(Size{}, written.get<float>("radius").value_or(0));
    // Threshold and insets are read even when there is no picture to use them, so they count as
    // read either way.
    const float threshold = written.get<float>("threshold").value_or(0);
    const auto insets = written.get<Insets>("insets");
    if (const auto picture = written.get<std::string>("picture"))
        clip->setPicture(*picture, threshold, insets);
    // Without points no shape is set, and the clip keeps its rectangle or picture.
    if (Outline points = readPoints(written); !points.empty())
        clip->setShape(Polygon(std::move(points)));
    return clip;
}

std::unique_ptr<Node> makeButton(Description& written)
{
    auto button = create<Button>(written.get<std::string>("picture").value_or(""));
    for (const auto& [look, key] : {std::pair{Button::Look::Pressed, "pressed"},
                                    {Button::Look::Disabled, "disabled"},
                                    {Button::Look::Chosen, "chosen"}})
        if (const auto picture = written.get<std::string>(key))
            button->setLookPicture(look, *picture);
    return button;
}

std::unique_ptr<Node> makeBar(Description& written)
{
    auto bar = create<ProgressBar>(written.get<std::string>("picture").value_or("bar_fill.png"));
    bar->setPercent(written.get<float>("percent").value_or(0));
    // Index 1 is "right"; "left" is 0.
    bar->setFromRight(written.choice("from", {"left", "right"}) == 1);
    return bar;
}

std::unique_ptr<Node> makeSlider(Description& written)
{
    auto slider = create<Slider>();
    // The two ends are cut to whole numbers, so 10.7 becomes 10.
    if (const auto range = written.get<Point>("range"))
        slider->setRange(static_cast<int>(range->x), static_cast<int>(range->y));
    if (const auto picture = written.get<std::string>("picture"))
        slider->fill().setPicture(*picture);
    return slider;
}

std::unique_ptr<Node> makePanel(Description& written)
{
    return create<Panel>(written.get<std::string>("style").value_or(""));
}

std::unique_ptr<Node> makeCheckBox(Description& written)
{
    return create<CheckBox>(written.get<std::string>("picture").value_or("check_box_off.png"),
                            written.get<std::string>("ticked").value_or("check_box_on.png"));
}

std::unique_ptr<Node> makeNumber(Description& written)
{
    return create<NumberLabel>(written.get<std::string>("font").value_or(""),
                               written.get<std::string>("text").value_or(""));
}

/// What tells such a node apart is read later, or set by the code.
template <class Plain>
std::unique_ptr<Node> make(Description&)
{
    return create<Plain>();
}

std::unique_ptr<Node> makeNode(Description& written)
{
    // A new kind needs an entry here. Those with make<> need nothing from the description to be
    // created; the others have a function that reads their own keys.
    static constexpr std::pair<std::string_view, std::unique_ptr<Node> (*)(Description&)> kinds[] = {
        {"node", make<Node>},     {"text", make<Label>},
        {"panel", makePanel},     {"picture", makePicture},
        {"button", makeButton},   {"check", makeCheckBox},
        {"field", makeField},     {"rich", makeRichText},
        {"bar", makeBar},         {"box", makeBox},
        {"clip", makeClip},       {"gauge", makeGauge},
        {"line", makeLine},       {"polygon", makePolygon},
        {"number", makeNumber},   {"scroll", make<ScrollView>},
        {"list", make<ListView>}, {"pages", make<PageView>},
        {"dots", make<PageDots>}, {"slider", makeSlider},
        {"zoom", make<ZoomView>}};
    const std::string wanted = written.get<std::string>("kind").value_or("node");
    for (const auto& [kind, maker] : kinds)
        if (kind == wanted)
            return maker(written);
    // The failure is kept in the description and comes out at finish() in fill(). Until then a
    // plain node stands in, so that the callers need not deal with nullptr.
    written.fail(concat("unknown kind ", wanted));
    return create<Node>();
}

void fillScrollView(ScrollView& view, Description& written)
{
    // Comes before the branches below, as it holds for pages and zoom views too.
    view.setBounces(!written.flag("noBounce"));
    // Pages take none of the settings below, so those keys stay unread for them.
    if (view.kind() == "pages")
        return;
    if (auto* zoom = dynamic_cast<ZoomView*>(&view)) {
        // Without limits the zoom runs from 0.5 to 2. Equal limits are accepted, [2, 1] or a lower
        // limit of 0 is a failure.
        const Point limits = written.get<Point>("zoom").value_or(Point{0.5f, 2});
        if (limits.x <= 0 || limits.y < limits.x)
            written.fail("zoom cannot have these limits");
        else
            zoom->setZoomLimits(limits.x, limits.y);
        return;
    }
    // Here too the order of the words has to match the enum, ScrollWays.
    view.setWays(static_cast<ScrollWays>(written.choice("ways", {"vertical", "horizontal", "both"})));
    view.setBar(!written.flag("noBar"));
    if (auto* list = dynamic_cast<ListView*>(&view)) {
        list->setGap(written.get<float>("gap").value_or(0));
        // Read as a float and cut to a whole number: 2.9 gives 2 columns.
        list->setColumns(static_cast<int>(written.get<float>("columns").value_or(1)));
        const Point padding = written.get<Point>("padding").value_or(Point{});
        list->setPadding(padding.x, padding.y);
    }
}

/// Where its children go.
Node& insideOf(Node& node)
{
    // Children of a scroll view lie in its content node, and their sizes and places are reckoned
    // from the content's size, not from that of the visible window.
    auto* view = dynamic_cast<ScrollView*>(&node);
    return view ? view->content() : node;
}

void sizeContent(Node& node, Description& written)
{
    // Lists and pages are left out, so a content size written for them is not read. The lengths
    // are reckoned from the node's own size, which must be set before this is called.
    if (auto* view = dynamic_cast<ScrollView*>(&node);
        view && node.kind() != "list" && node.kind() != "pages")
        if (const auto content = written.lengths("content", node.size()))
            view->setContentSize(*content);
}

/// What is done again when the screen gets another shape.
void place(Node& node, Description& written, Size parent)
{
    // Labels have an area instead of a size, and plain ones a greatest width as well. Whatever is
    // not written stays as it is, also when this runs again, so values set by the code survive a
    // new placing. Anything added here must bear being done repeatedly.
    if (auto* label = dynamic_cast<Label*>(&node)) {
        if (const auto area = written.lengths("area", parent))
            label->setArea(*area);
        if (const auto width = written.length("maxWidth", parent.width))
            label->setMaxWidth(*width);
    } else if (auto* text = dynamic_cast<RichLabel*>(&node)) {
        if (const auto area = written.lengths("area", parent))
            text->setArea(*area);
    } else if (const auto size = written.lengths("size", parent)) {
        node.setSize(*size);
    }
    sizeContent(node, written);
    if (const auto anchor = written.get<Point>("anchor"))
        node.setAnchor(*anchor);
    // Either a list of two, for x and y, or one number for both.
    if (written.isList("scale")) {
        const Point scale = written.get<Point>("scale").value_or(Point{1, 1});
        node.setScale(scale.x, scale.y);
    } else if (const auto scale = written.get<float>("scale")) {
        node.setScale(*scale);
    }
    // The pair comes back as a Size: its width is used as x, its height as y.
    if (const auto at = written.lengths("at", parent))
        node.setPosition(at->width, at->height);
}

/// A button has its title from the start.
Label* titleFor(Node& parent, const Value& child)
{
    auto* button = dynamic_cast<Button*>(&parent);
    // A child of kind "text" named "ttf" describes the title that the button already has, and no
    // second label is made for it.
    const bool isTitle = child["kind"].textView() == "text" && child["name"].textView() == "ttf";
    return button && isTitle ? &button->title() : nullptr;
}

// Declared ahead because fill() and build() call each other, once per level of the tree.
Result<std::unique_ptr<Node>> build(const Value& description, const std::string& path, Size parent,
                                    std::vector<NodeRef>& nodes);

Result<void> fill(Node& node, Description& written, const std::string& path, Size parent,
                  std::vector<NodeRef>& nodes)
{
    // Must come before the children are built: placeBelow() counts a node first and then those
    // below it.
    nodes.push_back(node);
    if (const auto name = written.get<std::string>("name"))
        node.setName(*name);
    if (const auto tag = written.get<float>("tag"))
        node.setTag(static_cast<int>(*tag));
    node.setVisible(!written.flag("hidden"));
    if (std::string key = written.word("key"); !key.empty())
        node.data<TextKey>().key = std::move(key);
    if (written.choice("blend", {"normal", "add"}) == 1)
        node.data<Blend>() = Blend::Add;
    // Index 0, "parent", sets nothing. The rest are shifted by one, so "standing", index 2,
    // becomes the MapLayer of value 1.
    if (const int layer = written.choice("mapLayer", {"parent", "floor", "standing", "mark"}); layer > 0)
        setMapLayer(node, static_cast<MapLayer>(layer - 1));
    if (auto* label = dynamic_cast<Label*>(&node))
        fillLabel(*label, written);
    if (auto* view = dynamic_cast<ScrollView*>(&node))
        fillScrollView(*view, written);
    // Before the children, since these are reckoned from the size that is set here.
    place(node, written, parent);
    const Value& children = written.list("children");
    if (node.kind() == "pages" && children.size() > 0)
        written.fail("the code adds the pages");
    written.get<float>("z"); // the parent reads it
    // Asked before any child is built, so everything this node may have written must be read above
    // this line.
    if (Result<void> done = written.finish(node.kind()); !done)
        return done;

    for (const Value& child : children.items()) {
        const std::string childPath = pathBelow(path, child);
        if (Label* title = titleFor(node, child)) {
            Description ofTitle(child, childPath);
            // Read just to count as read, as makeNode() is not called for a title.
            ofTitle.get<std::string>("kind");
            // The title enters the list of nodes at its turn among the children, which keeps the
            // counting in placeBelow() right.
            if (Result<void> done = fill(*title, ofTitle, childPath, node.size(), nodes); !done)
                return done;
            continue;
        }
        Node& inside = insideOf(node);
        // The content's size is taken anew for every child, as adding one may change it.
        Result<std::unique_ptr<Node>> built = build(child, childPath, inside.size(), nodes);
        if (!built)
            return built.failure();
        inside.add(std::move(*built), static_cast<int>(child["z"].toInt()));
    }
    return {};
}

Result<std::unique_ptr<Node>> build(const Value& description, const std::string& path, Size parent,
                                    std::vector<NodeRef>& nodes)
{
    Description written(description, path);
    std::vector<std::string> sheets;
    std::vector<std::shared_ptr<const void>> meanwhile; // its own picture may lie on one of them
    for (const Value& sheet : written.list("sheets").items()) {
        // A star in the name stands for the language of the texts: with "de", "menu_*" becomes
        // "menu_de".
        sheets.push_back(replaceAll(sheet.toText(), "*", textLanguage()));
        meanwhile.push_back(thePictures().hold(sheets.back()));
    }
    std::unique_ptr<Node> node = makeNode(written);
    // The node gets its own hold on the sheets before meanwhile lets go of them at the end of this
    // function.
    for (const std::string& sheet : sheets)
        thePictures().hold(*node, sheet);
    // On failure the node goes, along with the children added so far. The list of nodes keeps the
    // references entered until then.
    if (const Result<void> done = fill(*node, written, path, parent, nodes); !done)
        return done.failure();
    return node;
}

/// `parent`: nothing for what lies outside the node whose inside is placed.
void placeBelow(const Node& top, const Value& description, std::optional<Size> parent,
                const std::vector<NodeRef>& nodes, size_t& next)
{
    // Counted even when the reference is empty because the node is gone; otherwise all entries
    // after it would be paired with the wrong nodes.
    Node* node = nodes.at(next++).get();
    // finish() is not called for this one: keys that matter to building alone stay unread here
    // without a failure.
    Description written(description, {});
    if (node && parent)
        place(*node, written, *parent);
    else if (node == &top)
        sizeContent(*node, written);
    // Stays empty outside the top node and below a node that is gone. The walk still goes on
    // through those entries, to count them.
    std::optional<Size> inside;
    if (node && (parent || node == &top))
        inside = insideOf(*node).size();
    for (const Value& child : description["children"].items())
        placeBelow(top, child, inside, nodes, next);
}

} // namespace

Result<std::unique_ptr<Node>> buildNodes(const Value& description, Size parent, std::vector<NodeRef>& nodes)
{
    // The list should be empty at the start, because placeWithin() counts from 0.
    return build(description, pathBelow({}, description), parent, nodes);
}

void placeWithin(const Node& node, const Value& description, const std::vector<NodeRef>& nodes)
{
    // The walk begins at the top of the description even if the node lies deep within it, since
    // counting from there is what finds its entry. The list must be the one that was filled from
    // this same description.
    size_t next = 0;
    placeBelow(node, description, {}, nodes, next);
}

} // namespace qv

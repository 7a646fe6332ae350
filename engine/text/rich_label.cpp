/*
 * Lays out a list of text parts and nodes as one text, and keeps child nodes in step with it. A
 * change of the elements or the format ends in refresh, which builds the runs, lays them out, sets
 * the label's size, moves the nodes to their places and makes new links for the named parts. The
 * layout refers to parts by their index, so the parts, the runs and the looks share one order.
 * Drawing uses the stored layout, and asks for a new one when the language has changed since.
 */
#include "engine/text/rich_label.h"

#include "engine/draw/sprite.h"
#include "engine/text/font_chain.h"
#include "engine/text/text_layout.h"
#include "engine/text/text_painter.h"

#include <algorithm>

namespace qv
{

namespace
{

/// Hears the taps on one line of a named element.
class Link : public Node
{
public:
    Link(const std::string& name, const Rect& place, std::function<void()> onTap) : onTap_(std::move(onTap))
    {
        setName(name);
        setPosition(place.x, place.y);
        setSize(place.width, place.height);
    }

    void init() override
    {
        constexpr float finger = 6; // lines are lower than a finger is wide
        constexpr float drag = 20;
        listen(TouchListener{
            .began =
                [this](const Touch& touch) {
                    // The reach goes 6 beyond the line on each side: a link of 100 by 20 takes
                    // touches within 112 by 32.
                    const Rect reach{-finger, -finger, width() + 2 * finger, height() + 2 * finger};
                    return reach.contains(toLocal(touch.at));
                },
            .ended =
                [this](const Touch& touch) {
                    // Measured from where the touch began, so a finger that moved and came back
                    // within 20 still taps.
                    if (touch.at.distance(touch.start) < drag)
                        onTap_();
                },
            .swallow = false,
        });
    }
    std::string_view kind() const override { return "link"; }

private:
    std::function<void()> onTap_;
};

} // namespace

RichElement RichElement::picture(std::string_view picture, float height)
{
    RichElement element;
    element.node = create<Sprite>(picture);
    // A node 50 high gets the scale 0.5 for a height of 25. One without height keeps its scale, as
    // there is nothing to divide by.
    if (height > 0 && element.node->height() > 0)
        element.node->setScale(height / element.node->height());
    return element;
}

// What the style leaves open keeps its value in the element.
void RichElement::apply(const TextStyle& style)
{
    font = style.font.value_or(font);
    size = style.size.value_or(size);
    look.apply(style);
}

struct RichLabel::State {
    struct Part {
        RichElement element;
        NodeRef node; // the element's, which is a child of the text
    };
    std::vector<Part> parts;
    std::vector<NodeRef> links;
    TextFormat format;
    Size area;
    AlignV alignV = AlignV::Top;
    std::function<void(const std::string&)> onTap;

    std::string language; // for which it is laid out
    TextLayout layout;
    std::vector<TextLook> looks; // of the parts, faded by their opacity
    TextPainter painter;

    // Hands the element's node over to the label as a child and keeps a reference, by which it is
    // measured, moved and removed later. The node must go before the rest of the element is moved
    // into the part.
    Part take(RichLabel& text, RichElement element)
    {
        NodeRef node;
        if (element.node)
            node = text.add(std::move(element.node));
        return {std::move(element), node};
    }
    // The height at which the layout's upper edge lies, counted upwards from the label's lower
    // edge. With a label 100 high and a layout of 40 it is 100 for the top, 70 for the centre and
    // 40 otherwise. A text higher than its area has a negative spare, so that aligned to the
    // bottom it sticks out above.
    float top(const RichLabel& text) const
    {
        const float spare = text.height() - layout.size.height;
        return text.height() - (alignV == AlignV::Top ? 0 : alignV == AlignV::Center ? spare / 2 : spare);
    }
    void layOut(RichLabel& text);
    void placeNodes(const RichLabel& text);
    void addLinks(RichLabel& text);
    void fadeLooks();
};

void RichLabel::State::layOut(RichLabel& text)
{
    language = textLanguage();
    std::vector<TextRun> runs;
    for (const Part& part : parts) {
        const RichElement& element = part.element;
        runs.push_back({element.text, element.font, element.size, {}});
        if (part.node) {
            const Rect box = part.node->box();
            runs.back().thing = Size{box.width, box.height};
        }
    }
    format.width = area.width;
    layout = qv::layOut(runs, format);
    fadeLooks();
    // Each side of the area counts by itself: {120, 0} around a layout 50 high gives 120 by 50.
    // The size must be set before the next two calls, since top() reads the label's height.
    text.setSize({area.width > 0 ? area.width : layout.size.width,
                  area.height > 0 ? area.height : layout.size.height});
    placeNodes(text);
    addLinks(text);
}

void RichLabel::State::placeNodes(const RichLabel& text)
{
    const float top = this->top(text);
    for (const TextLayout::Thing& thing : layout.things)
        if (const NodeRef& node = parts[thing.run].node) {
            const Rect box = node->box();
            // Moves the node by the distance between its box and its place, so its position need
            // not be the corner of that box.
            node->setPosition(node->position() + Point{thing.place.x - box.x, top + thing.place.y - box.y});
        }
}

void RichLabel::State::addLinks(RichLabel& text)
{
    // Links belong to one layout. Without this the old ones would stay and hear taps where their
    // text no longer stands.
    for (const NodeRef& link : links)
        if (link)
            link->remove();
    links.clear();
    const float top = this->top(text);
    for (const TextLayout::Stretch& stretch : layout.stretches()) {
        const std::string& name = parts[stretch.run].element.name;
        if (name.empty())
            continue;
        const TextLayout::Line& line = stretch.line;
        // Heights grow upwards, so the lower edge of the line is its top less its height.
        const Rect place{stretch.left, top + line.top - line.height, stretch.width, line.height};
        // The callback is looked up at the time of the tap, so a later onTap needs no new layout.
        // It is copied first, because it may set another one while it runs.
        links.push_back(text.add(create<Link>(name, place, [this, name] {
            if (const auto callback = onTap)
                callback(name);
        })));
    }
}

void RichLabel::State::fadeLooks()
{
    looks.clear();
    for (const Part& part : parts) {
        TextLook look = part.element.look;
        // Fades the text, its outline and its shadow alike: an alpha of 200 with an opacity of 51
        // becomes 40. The element keeps its own colours, so fading again starts from the full
        // values.
        for (Color* color : {&look.color, &look.outlineColor, &look.shadowColor})
            color->a = static_cast<uint8_t>(static_cast<float>(color->a) * part.element.opacity / 255);
        looks.push_back(look);
    }
    painter.forget();
}

RichLabel::RichLabel() : state_(std::make_unique<State>()) { setAnchor(0.5f, 0.5f); }
RichLabel::~RichLabel() = default;

size_t RichLabel::count() const { return state_->parts.size(); }
const RichElement& RichLabel::element(size_t index) const { return state_->parts.at(index).element; }

void RichLabel::insert(size_t index, RichElement element)
{
    auto& parts = state_->parts;
    parts.insert(parts.begin() + static_cast<ptrdiff_t>(std::min(index, parts.size())),
                 state_->take(*this, std::move(element)));
    refresh();
}

void RichLabel::replace(size_t index, RichElement element)
{
    // Unlike insert, which puts a too large index at the end, this throws for an index that is out
    // of range.
    State::Part& part = state_->parts.at(index);
    if (part.node)
        part.node->remove();
    part = state_->take(*this, std::move(element));
    refresh();
}

void RichLabel::removeElement(size_t index)
{
    // The node is a child of the label, so erasing the part alone would leave it there.
    if (const NodeRef& node = state_->parts.at(index).node)
        node->remove();
    state_->parts.erase(state_->parts.begin() + static_cast<ptrdiff_t>(index));
    refresh();
}

void RichLabel::setElements(std::vector<RichElement> elements)
{
    for (const State::Part& part : state_->parts)
        if (part.node)
            part.node->remove();
    state_->parts.clear();
    // One layout at the end serves for all the new parts.
    for (RichElement& element : elements)
        state_->parts.push_back(state_->take(*this, std::move(element)));
    refresh();
}

void RichLabel::refresh() { state_->layOut(*this); }

void RichLabel::setArea(Size area)
{
    state_->area = area;
    refresh();
}

void RichLabel::setAlign(Align horizontal, AlignV vertical)
{
    state_->format.align = horizontal;
    state_->alignV = vertical;
    refresh();
}

void RichLabel::setLineSpacing(float space)
{
    state_->format.lineSpacing = space;
    refresh();
}

void RichLabel::setBreakAnywhere(bool anywhere)
{
    state_->format.breakAnywhere = anywhere;
    refresh();
}

int RichLabel::lineCount() const { return static_cast<int>(state_->layout.lines.size()); }

void RichLabel::onTap(std::function<void(const std::string&)> callback)
{
    state_->onTap = std::move(callback);
}

std::string RichLabel::shownText() const
{
    std::string all;
    for (const State::Part& part : state_->parts)
        all += part.element.text;
    return all;
}

void RichLabel::draw(Canvas& canvas)
{
    State& state = *state_;
    if (state.language != textLanguage()) {
        // Noted at once, so that another draw before the refresh does not ask for a second one.
        // This time the old layout is still drawn.
        state.language = textLanguage();
        after(0, [this] { refresh(); }); // children must not change while they are drawn
    }
    state.painter.draw(canvas, state.layout, state.looks, {0, state.top(*this)});
}

} // namespace qv

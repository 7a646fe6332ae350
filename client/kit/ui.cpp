/*
 * Fills the nodes of a loaded layout by name and lets them react to taps. What must outlast a
 * call, such as the tap handler, the content put into a place or the class name, is kept as typed
 * data on the node itself, so a later call finds and replaces it. Ui holds no state of its own for
 * this.
 */
#include "client/kit/ui.h"

#include "client/runtime/screen/click.h"
#include "client/runtime/text/language_text.h"
#include "client/runtime/values/number_format.h"
#include "engine/draw/sprite.h"
#include "engine/ui/button.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/scroll_view.h"

#include <cxxabi.h>

namespace qv
{

namespace
{

struct Tap {
    std::function<void()> tapped;
};

struct Content {
    NodeRef node;
};

struct ClassName {
    std::string name;
};

// Looks through all ancestors, not just the parent, so a button deep inside a row of a list counts
// too.
bool scrolls(const Node& node)
{
    for (const Node* above = node.parent(); above; above = above->parent())
        if (dynamic_cast<const ScrollView*>(above))
            return true;
    return false;
}

} // namespace

void Ui::setText(std::string_view name, std::string_view text)
{
    GlobalLanguageHandle(child(name), text, {.keepAlign = true});
}

void Ui::setNumber(std::string_view name, int64_t number)
{
    GlobalLanguageHandle(child(name), numberToThousands(number), {.keepAlign = true, .alt = true});
}

void Ui::setTyped(std::string_view name, std::string_view text)
{
    GlobalNameHandle(child(name), text, true, true);
}

void Ui::setPicture(std::string_view name, std::string_view picture)
{
    if (Button* button = find<Button>(name))
        button->setPicture(picture, true);
    else
        child<Sprite>(name).setPicture(picture, true);
}

// 3 of 4 gives 75 percent. A part above the whole stays at 100 and a negative one at 0.
void Ui::setShare(std::string_view name, int64_t part, int64_t whole)
{
    const double share = whole > 0 ? static_cast<double>(part) / static_cast<double>(whole) : 0;
    child<ProgressBar>(name).setPercent(static_cast<float>(100 * std::clamp(share, 0.0, 1.0)));
}

void Ui::setVisible(std::string_view name, bool visible) { child(name).setVisible(visible); }

// The earlier content goes first, so null content just empties the place. The smaller of the two
// ratios keeps the proportions: 200 by 100 in a place of 100 by 80 with margin 10 is scaled by
// min(90 / 200, 70 / 100) = 0.45.
NodeRef Ui::put(std::string_view name, std::unique_ptr<Node> content, float margin)
{
    Node& place = child(name);
    NodeRef& kept = place.data<Content>().node;
    if (kept)
        kept->remove();
    if (!content)
        return {};
    if (place.width() > margin && content->width() > 0 && content->height() > 0)
        content->setScale(std::min((place.width() - margin) / content->width(),
                                   (place.height() - margin) / content->height()));
    content->setAnchor(0.5f, 0.5f);
    content->setPosition(place.area().center());
    kept = place.add(std::move(content));
    return kept;
}

void Ui::onTap(std::string_view name, std::function<void()> tapped)
{
    Node& node = child(name);
    // Must be asked before `data<Tap>()`, which leaves the data on the node. A second call then
    // swaps the handler without adding another listener, which would call it twice per tap.
    const bool listens = node.hasData<Tap>();
    node.data<Tap>().tapped = std::move(tapped);
    if (listens)
        return;
    const auto clicked = [](Node& pressed) {
        if (const auto call = pressed.data<Tap>().tapped) // a copy: it may fill its own row anew
            call();
    };
    if (scrolls(node))
        addClickEventListenerAndMoveCancel(node, clicked);
    else
        addClickEventListenerNew(node, clicked, {.refreshRect = true}); // it may grow with what it shows
}

// The name is worked out once per node and stored there, so the returned view is valid no longer
// than that node's data.
std::string_view classNameOf(const Node& view)
{
    std::string& name = const_cast<Node&>(view).data<ClassName>().name; // only remembers it
    if (name.empty()) {
        const std::unique_ptr<char, void (*)(void*)> full(
            abi::__cxa_demangle(typeid(view).name(), nullptr, nullptr, nullptr), std::free);
        name = full ? full.get() : typeid(view).name();
        // "qv::ShopView" becomes "ShopView". Without a colon, `rfind` gives npos, and npos + 1 is
        // 0, so nothing is erased.
        name.erase(0, name.rfind(':') + 1);
    }
    return name;
}

} // namespace qv

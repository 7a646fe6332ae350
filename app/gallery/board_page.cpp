/*
 * Builds a gallery page from a layout: the constructor loads the sheets, adds the layout at the
 * page's size and fills its texts by the names of their nodes. Derived pages then give the buttons
 * their titles and clicks through `onButton`.
 */
#include "app/gallery/board_page.h"

#include "app/gallery/captions.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/text/language_text.h"

namespace qv
{

namespace
{

void fillTexts(Node& node)
{
    constexpr std::string_view mark = "say_";
    if (node.name().starts_with(mark))
        GlobalLanguageHandle(node, galleryText(node.name().substr(mark.size())));
    for (const auto& child : node.children())
        fillTexts(*child);
}

} // namespace

BoardPage::BoardPage(std::string_view layout, Size size, std::initializer_list<std::string_view> sheets)
{
    setSize(size);
    for (const std::string_view sheet : sheets)
        GlobalFun::load(*this, sheet);
    layout_ = loadLayout(concat("gallery/", layout), size);
    fillTexts(layout_.addTo(*this));
}

void BoardPage::onButton(std::string_view name, std::string_view textKey, std::function<void()> onClick)
{
    Node& button = layout_.child(name);
    GlobalLanguageHandle(button, galleryText(textKey));
    addClickEventListenerNew(button, [onClick = std::move(onClick)](Node&) { onClick(); });
}

void bump(Node& node)
{
    // Ends a swell that still runs, so that quick changes do not pile up; all other actions of the
    // node end too. The node is left at scale 1, whatever it had before.
    node.stopAllActions();
    node.run(action::sequence(action::scaleTo(0.06, 1.35f), action::scaleTo(0.2, 1, ease::backOut)));
}

} // namespace qv

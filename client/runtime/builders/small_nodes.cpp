/*
 * Builds two ready-made nodes: an outlined number, and the home button from a layout whose parts
 * are set before it is hung into a new node.
 */
#include "client/runtime/builders/small_nodes.h"

#include "client/runtime/screen/layout.h"
#include "client/runtime/text/labels.h"
#include "client/runtime/text/language_text.h"
#include "client/tables/config_help.h"

namespace qv
{

std::unique_ptr<Label> getChangeBmNumLabel(std::string text, float size)
{
    constexpr Color black{0, 0, 0};
    auto label = LabelTTFDisplay(std::move(text), size);
    label->setOutline(black, 1);
    label->setShadow(black, {0, -2}, 1);
    return label;
}

std::unique_ptr<Node> GlobalCreateHomeBtn(ClickHandler onTap, float scale)
{
    LoadedLayout layout = Layout::loadNode("button/button_home");
    // The layout holds both icons, so each is set explicitly.
    layout.child("icon_pk").setVisible(false);
    layout.child("icon_home").setVisible(true);
    GlobalLanguageHandle(layout.child("label"), ConfigHelp::getTipStr(1565));
    addClickEventListenerNew(layout.child("btn"), std::move(onTap));
    auto button = create<Node>();
    // The scale goes to the outer node, apart from "btn", whose own scale a press may change.
    button->setScale(scale);
    layout.addTo(*button);
    return button;
}

} // namespace qv

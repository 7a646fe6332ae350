/*
 * Places dialog titles, chooses logos, enlarges backgrounds and fills the loading screens. The
 * functions keep no state: they read the build's settings, the text tables and the stage size at
 * the moment of the call, so a later change shows only after another call. Titles, ribbons and
 * text lines that a layout lacks are passed over, which lets one function serve different layouts.
 */
#include "client/kit/layout_format.h"

#include "client/runtime/screen/display.h"
#include "client/runtime/start/start_up.h"
#include "client/runtime/text/language_text.h"
#include "client/tables/config_help.h"
#include "client/tables/config_settings.h"
#include "client/tables/current.h"
#include "client/tables/table_store.h"
#include "engine/engine.h"
#include "engine/scene/stage.h"

namespace qv
{

void LayoutFormat::GlobalAlertFormat(NodeRef ttf_title, NodeRef bg, NodeRef btn_close)
{
    if (!bg)
        return;
    const Size frame = bg->size();
    // The button sits 8 units inside the upper right corner: a frame of 600 x 400 puts it at (592,
    // 392).
    if (btn_close)
        btn_close->setPosition(frame.width - 8, frame.height - 8);
    if (!ttf_title)
        return;
    // The title stands on the ribbon that hangs over the upper edge.
    const Point place{frame.width / 2, frame.height + 4};
    ttf_title->setPosition(place);
    if (Node* ribbon = bg->childByName("ribbon")) {
        ribbon->setPosition(place);
        // The ribbon copies the title's visibility as it is now, so show or hide the title before
        // this call.
        ribbon->setVisible(ttf_title->visible());
    }
}

void LayoutFormat::logo(NodeRef picture, bool other)
{
    // Any other platform number gives an empty name, and the picture then stays as the layout has
    // it.
    const std::string_view build = PLATFORM_LOGO() == 1   ? "Tarnholt.png"
                                   : PLATFORM_LOGO() == 2 ? "Brisvane.png"
                                                          : "";
    if (!build.empty())
        GlobalUpdateSpriteFrame(picture, concat(other ? "logo_title_other_" : "logo_title_", build));
}

void LayoutFormat::cover(Node& background)
{
    const Size screen = theStage().size();
    // The larger ratio wins, so both directions are covered and one may overhang; the 1 keeps it
    // from shrinking. A screen of 1200 x 800 over a background of 1000 x 500 gives max(1, 1.2,
    // 1.6) = 1.6.
    background.setScale(
        std::max({1.f, screen.width / background.width(), screen.height / background.height()}));
}

void LayoutFormat::welcome(LoadedLayout& layout, bool isLoading)
{
    const auto text = [](std::string_view key) { return tables().updateSceneText(key); };
    const auto fill = [&](std::string_view label, const std::string& words, bool shown) {
        if (Node* node = layout.find(label)) {
            GlobalLanguageHandle(node, words, {.keepAlign = true, .style = "small_print"});
            node->setVisible(shown);
        }
    };
    const Value& welcomes =
        ConfigHelp::getSystemConfig(isLoading ? "Welcome_Loading" : "Welcome_Visit_Friends");
    if (Node* welcome = layout.find("ttf_welcome"); welcome && !welcomes.empty()) {
        // The table holds text keys, not texts, so the randomly picked entry is looked up before
        // it is shown.
        GlobalLanguageHandle(welcome, text(theRandom().pick(welcomes.items()).textView()),
                             {.keepAlign = true});
        welcome->setVisible(true);
    }
    const bool isHome = isLoading && SERVER_ID() != 4; // overseas builds need none of these
    // When `isHome` is false these lines are actively hidden, whatever visibility the layout gave
    // them.
    fill("ttf_desc", text("UPDATE_DESC"), isHome);
    fill("ttf_publisher", text("UPDATE_PUBLISHET"), isHome);
    fill("ttf_age", text("UPDATE_AGE_OF_USE"), isHome);
    fill("ttf_healthy", text("notice_1") + text("notice_2") + text("notice_3") + text("notice_4"), isHome);
}

void LayoutFormat::isReStart(NodeRef node)
{
    if (node)
        node->setVisible(CHANNEL_ID().empty());
}

} // namespace qv

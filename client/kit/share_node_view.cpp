/*
 * Offers a share button that either shares at once or opens a menu of targets, and captures a
 * picture for it. Both ways lead to onScreenShotHandle(), which tells the owner first and then
 * captures, or leaves the capture to a second call with a node. The label is laid out anew
 * whenever the offer of diamonds changes.
 */
#include "client/kit/share_node_view.h"

#include "client/runtime/device/screenshot.h"
#include "client/runtime/screen/back_key.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/start/start_up.h"
#include "client/tables/config_help.h"

namespace qv
{

ShareNodeView::ShareNodeView(Params params) : params_(std::move(params))
{
    // ui_ stays unloaded here, which is why setLabel() checks it: the owner may still call the
    // setters.
    if (!CHANNEL_ID().empty())
        return;
    ui_ = Layout::loadNode("home/Node_Share");
    ui_.addTo(*this);
    setShareNormal();
    closeMenuOnOtherTouches();
    onBackKey(ui_.child("bg"), [this] { ui_.setVisible("bg", false); });
    ui_.onTap("btn", [this] {
        if (IS_SDK())
            onScreenShotHandle({});
        else
            ui_.setVisible("bg", !ui_.child("bg").visible());
    });
    int entry = 0;
    // The four entries map to three targets: btn_share_1 gives 2, btn_share_2 and btn_share_3 give
    // 1, btn_share_4 gives 0.
    for (const int target : {2, 1, 1, 0})
        ui_.onTap(concat("btn_share_", ++entry), [this, target] {
            ui_.setVisible("bg", false);
            onScreenShotHandle(target);
        });
}

void ShareNodeView::closeMenuOnOtherTouches()
{
    listen(TouchListener{.began = [this](const Touch& touch) {
        Node& menu = ui_.child("bg");
        const bool inside = menu.shown() && menu.worldBox().contains(touch.at);
        menu.setVisible(inside);
        // A touch on the open menu is claimed; one elsewhere closes it and is not claimed by this
        // listener.
        return inside;
    }});
}

void ShareNodeView::onScreenShotHandle(Target target, NodeRef node)
{
    const bool isGiven = static_cast<bool>(node);
    const NodeRef own = params_.getShowView ? params_.getShowView() : NodeRef();
    // Without a node, func runs first and the capture follows unless isDelayFunc is set. With a
    // node, func is skipped, as it had its turn in the first call, and isDelayFunc no longer holds
    // the capture back.
    after(0.1, [params = params_, target, isGiven, picture = isGiven ? node : own] {
        if (!isGiven)
            params.func(target);
        if (picture && (isGiven || !params.isDelayFunc))
            sceneScreenshot(picture, params.callBack);
    });
}

void ShareNodeView::setShareAwards(int64_t gold)
{
    setLabel(formatText(ConfigHelp::getTipStr("share_1006"), concat(" ", gold)), true);
}

void ShareNodeView::setShareNormal() { setLabel(ConfigHelp::getLangStr("share_1000"), false); }

void ShareNodeView::setLabel(std::string_view text, bool withDiamond)
{
    if (!ui_.loaded())
        return;
    ui_.setText("words", text);
    Node &words = ui_.child("words"), &diamond = ui_.child("diamond");
    // Moves the words left by half the diamond to make room for it. With a button of 120, a
    // diamond of 20 and words of 40, the words go to 50 and the diamond to 50 + 20 + 2 = 72.
    const float middle = ui_.child("btn").width() / 2 - (withDiamond ? diamond.width() / 2 : 0);
    words.setPosition(middle, words.position().y);
    diamond.setVisible(withDiamond);
    diamond.setPosition(middle + words.width() / 2 + 2, diamond.position().y);
}

} // namespace qv

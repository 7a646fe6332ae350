/*
 * Dresses a button that carries either a price or a word for "free", and lets the same node change
 * between the two any number of times. `ButtonPayCoin` first undoes what an earlier free state
 * changed, then binds the click, sets the picture and shows one of the two states. What must
 * survive between calls is stored on the target node itself, so there is no table to clean up when
 * a button goes.
 */
#include "client/kit/layout_format.h"
#include "client/kit/layout_format_prices.h"
#include "client/kit/price_label.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/text/language_text.h"
#include "client/runtime/values/constants.h"
#include "client/tables/config_help.h"
#include "engine/draw/sprite.h"
#include "engine/text/label.h"

#include <utility>
#include <vector>

namespace qv
{

namespace
{

using LayoutFormat::CostButton;

// Stays on the node to make sure that repeated dressing adds one click listener and not one per
// call.
struct ClickMarker {
    bool bound = false;
};

/// The button as it was before it became free.
struct PaidLook {
    std::vector<std::pair<NodeRef, bool>> visible;
    // Set only when the button was fitted to the free words; otherwise the size is left alone on
    // the way back.
    std::optional<Size> size;
    std::string picture;
};

void bindClick(Node& target, const CostButton& cost)
{
    // The order of the conditions matters: a call without a click leaves the marker unset, so a
    // later call can still bind. Once bound, the first callback stays, and clicks passed later are
    // not used.
    if (!cost.click || std::exchange(target.data<ClickMarker>().bound, true))
        return;
    const Node* button = target.childByName("button");
    // The fallback area is 216 x 95 with its middle on the target's origin; it also serves when
    // there is no child named "button".
    const Rect reach = button && !cost.is_default_rect ? button->box() : Rect{-108, -47.5f, 216, 95};
    addClickEventListenerNew(target, cost.click, {.customRect = reach});
}

void restorePaidLook(Node& target)
{
    // Taking the record out leaves an empty one behind, so restoring twice does nothing the second
    // time and the next free state starts a new list.
    const PaidLook look = std::exchange(target.data<PaidLook>(), {});
    for (const auto& [child, visible] : look.visible)
        if (child)
            child->setVisible(visible);
    Node* button = target.childByName("button");
    if (button && look.size)
        button->setSize(*look.size);
    if (!look.picture.empty())
        GlobalUpdateSpriteFrame(button, look.picture, true);
}

/// The picture without a strip for the price.
void hideStrip(Node& button, PaidLook& look)
{
    const auto plate = NodeRef(button).as<Sprite>();
    constexpr std::string_view strip = "_double_";
    const size_t at = plate ? plate->picture().find(strip) : std::string::npos;
    if (at == std::string::npos)
        return;
    // The paid name is stored before the repaint, and the replacement works on a copy:
    // "a_double_b.png" is kept while "a_single_b.png" is shown.
    look.picture = plate->picture();
    GlobalUpdateSpriteFrame(button, std::string(look.picture).replace(at, strip.size(), "_single_"), true);
}

void showFree(Node& target, const CostButton& cost)
{
    Node* button = target.childByName("button");
    Node* words = target.childByName("ttf_free");
    auto& look = target.data<PaidLook>();
    for (const auto& child : target.children()) {
        // Visibility is noted before it is changed, for every child, so hidden ones come back
        // hidden. Only the words stay, and the button if `isButton` is set.
        look.visible.emplace_back(child, child->visible());
        child->setVisible(child.get() == words || (child.get() == button && cost.isButton));
    }
    GlobalLanguageHandle(words, cost.strFree ? *cost.strFree : ConfigHelp::getTipStr("shop_1005"));
    if (button)
        hideStrip(*button, look);
    if (button && cost.isAutoScaleText) {
        // The size has to be noted first, because the next call may widen the button around the
        // words.
        look.size = button->size();
        LayoutFormat::autoScaleSpecialText(button, words, true);
    }
}

void showCost(Node& target, const CostButton& cost)
{
    if (cost.ttf)
        GlobalLanguageHandle(target.childByName("ttf"), *cost.ttf);
    const auto number = NodeRef(target.childByName("num")).as<Label>();
    // Without a number label the icon is not touched either; "ttf" has been set by then.
    if (!number)
        return;
    GlobalLanguageHandle(number, priceText(cost.num), {.alt = true});
    showAffordable(*number, cost.isEnough);
    const auto icon = NodeRef(target.childByName("icon")).as<Sprite>();
    if (!icon)
        return;
    GlobalFun::load(target, "item");
    // "gold.png" is used only when neither the caller names an icon nor the sprite already has a
    // picture.
    GlobalUpdateSpriteFrame(icon, cost.icon.empty() && icon->picture().empty() ? "gold.png" : cost.icon,
                            true);
    // Relies on the new text's width, so it must follow the setting of the number. A centred
    // number at x 20 and 60 wide puts the icon at 20 - 30 - 5 = -15.
    icon->setPosition(number->position().x - number->width() / 2 - 5, icon->position().y);
}

} // namespace

NodeRef LayoutFormat::ButtonPayCoin(const CostButton& button)
{
    if (!button.target)
        return {};
    Node& target = *button.target;
    // Must come first: otherwise `showFree` would record its own hidden children as the paid look,
    // and the restored picture would cover the one set from `buttonUrl`.
    restorePaidLook(target);
    bindClick(target, button);
    GlobalUpdateSpriteFrame(target.childByName("button"), button.buttonUrl, true);
    if (button.isFree)
        showFree(target, button);
    else
        showCost(target, button);
    return target;
}

} // namespace qv

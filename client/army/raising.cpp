/*
 * Splits a price into an item part and a resource part, and drives the offer, arrow and shop path
 * of a raise from that split. Since Requirement asks the player's stock anew on every call, a view
 * only has to run the show functions again after a change, and followStock tells it when. Before a
 * raise is sent, canPayOrOffer decides whether it can be paid or which purchase to open. The burst
 * and the pulse at the end touch no stock and only play on the nodes that they are given.
 */
#include "client/army/raising.h"

#include "base/text.h"
#include "client/kit/animate_figures.h"
#include "client/kit/items/insufficient_resources_view.h"
#include "client/kit/layout_format_prices.h"
#include "client/kit/ways/paying.h"
#include "client/kit/widgets/common_progress_view.h"
#include "client/player/game_user.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/click.h"

namespace qv
{

Requirement::Requirement(const Awards& price)
{
    // A thing whose text reads as a positive number is the item, any other the resource: "1205"
    // goes to `item`, "coin" to `resource`. There is one place for each, so a second part of the
    // same sort replaces the first.
    for (const Award& part : price)
        (part.thing.toInt() > 0 ? item : resource) = part;
}

int64_t Requirement::itemsHeld() const
{
    return item.thing.isNone() ? 0 : ownPlayer().getItemNum(item.thing);
}

bool Requirement::hasResource() const { return ownPlayer().getItemNum(resource.thing) >= resource.count; }

void showItemCount(Ui& ui, std::string_view bar, std::string_view text, const Requirement& need)
{
    // Having enough gives 100 outright, which caps the bar and keeps a count of zero away from the
    // division. Otherwise the share is rounded down: 3 of 8 gives 300 / 8 = 37.
    const int64_t held = need.itemsHeld(), percent = need.hasItems() ? 100 : 100 * held / need.item.count;
    ui.put(bar,
           CreateCommonProgressView({.oldNode = ui.child(bar), .percent = static_cast<double>(percent)}));
    ui.setText(text, concat(held, "/", need.item.count));
}

void showItemProgress(Ui& ui, const Requirement& need)
{
    showItemCount(ui, "bar_node", "ttf_need", need);
    ui.put("need_icon", need.item.thing.isNone() ? nullptr : createItemIcon(need.item.thing).node);
}

void showRaiseOffer(Ui& ui, const Requirement& need, int64_t exp, std::string caption, Callback<> pressed)
{
    // Hiding it here also makes the next showRaiseNotice treat the button as new, so its pause for
    // touches starts again.
    ui.setVisible("btn_notice", false);
    showItemProgress(ui, need);
    ui.setText("ttf_exp", concat("+", withThousands(exp)));
    LayoutFormat::ButtonPayCoin({.target = ui.child("btn_up"),
                                 .isEnough = need.hasResource(),
                                 .num = need.resource.count,
                                 .ttf = std::move(caption),
                                 .icon = need.resource.thing.toText() + ".png",
                                 .click = [pressed](Node&) { pressed(); }});
}

void showRaiseNotice(Ui& ui, std::string_view picture, std::string_view why, std::function<void()> go)
{
    Node& button = ui.child("btn_notice");
    // This must come before the visibility is set below, as it asks whether the button was hidden
    // until now. A notice that is merely refreshed does not block the button again.
    if (go && !button.visible()) { // he may still be tapping the offer, which was in the same place
        button.data<ClickFields>().isTouched = false;
        button.after(0.5, [&button] { button.data<ClickFields>().isTouched = true; });
    }
    ui.setVisible("notice", true);
    ui.setPicture("img_notice", picture);
    ui.setText("ttf_notice", why);
    ui.setVisible("img_notice", !go);
    button.setVisible(static_cast<bool>(go));
    Node& words = ui.child("ttf_notice");
    const float middle = ui.child("notice").height() / 2;
    // With a height of 200 the words stand at 132 when there is a button, and at 72 when the
    // picture is shown instead.
    words.setPosition(words.position().x, middle + (go ? 32 : -28));
    if (go)
        ui.onTap("btn_notice", std::move(go));
}

void showUpArrow(Node& arrow, const Requirement& need, bool canGrow)
{
    arrow.setVisible(canGrow && need.hasItems());
    // Stopping comes before the scale is reset, so an arrow that no longer bounces rests at its
    // full size and not at one from the middle of a swing.
    arrow.stopActionsByTag(breatheTag);
    arrow.setScale(1);
    if (arrow.visible() && need.hasResource())
        GlobalBtnJump(arrow);
}

bool canPayOrOffer(const Requirement& need, Callback<> again, Callback<> leave)
{
    // Items come first, and one call offers one missing thing. With 3 of 8 held, 5 are asked for.
    // When both parts are held, neither branch runs.
    if (!need.hasItems())
        InsufficientResourcesView::show({.itemId = need.item.thing.toInt(),
                                         .needNum = need.item.count - need.itemsHeld(),
                                         .func = leave});
    else if (!need.hasResource())
        goShopBuy({.kind = need.resource.thing.toText(),
                   .page = "gems",
                   .need = need.resource.count,
                   .onDone = again,
                   .onStorageFull = leave});
    return need.hasItems() && need.hasResource();
}

void followStock(const Callback<>& changed)
{
    using namespace GameEvent;
    // One callback serves all six events, so it must bear being run repeatedly.
    for (const std::string_view event :
         {EVENT_QV_ITEM_CHANGE, EVENT_QV_BUY_NEW, EVENT_SHOP_BUY_SUCCESS, EVENT_QV_RESOURCE_BUNDLE_BUY,
          EVENT_QV_COIN_CHANGE, EVENT_QV_WOOD_CHANGE})
        addEventListener(event, changed);
}

void playLevelUpBurst(Node& parent, Point foot, float scale)
{
    Figure& burst = parent.add(QuorvaleAnimate::playLevelUpHsAnimation(), 1);
    burst.setPosition(foot);
    burst.setScale(scale);
    burst.removeAtEnd();
}

void pulse(Node& node)
{
    using namespace action;
    // It ends at scale 1 whatever the node had before, so it suits only nodes whose resting scale
    // is 1.
    node.run(sequence(scaleTo(0.12, 1.3f, ease::sineOut), scaleTo(0.3, 1, ease::backOut)));
}

} // namespace qv

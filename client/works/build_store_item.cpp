/*
 * Fills one card of the building store and tells why its building cannot be had now. fillStoreCard
 * writes the name, the picture, the count, the facts and the price of an offer, then shows either
 * the price or the level that is needed. awaitedCityLevel and isBuiltOut decide how pale the card
 * is, and the store asks them again when the card is tapped, so look and answer agree. Nothing is
 * kept between two calls.
 */
#include "client/works/build_store_item.h"

#include "client/kit/price_label.h"
#include "client/player/game_user.h"
#include "client/rules/prices.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/text/reading_side.h"
#include "client/runtime/values/number_format.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "engine/text/label.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

// A needed level of 99 is still awaited and "3/99" still shown; at 100 awaitedCityLevel gives 0,
// and countText an empty string for an offer that is not of the limit type.
constexpr int64_t countless = 100;            // from here on a limit, or a level, is not worth showing
constexpr float pale = 180, paleButton = 120; // what cannot be had now, of 255

bool isWon(const BuildStoreItemModel& offer) { return offer.isTypeOfLimit() && offer.getFreeNum() > 0; }

/// The main city allows none yet.
bool isLocked(const BuildStoreItemModel& offer)
{
    return !offer.isTypeOfLimit() && offer.allowedCount() == 0;
}

void showPrice(Ui& card, const BuildStoreItemModel& offer)
{
    // The price of the step from level 0, that is, of building it. When it has several parts the
    // card shows the first, but the label counts as affordable when the player holds enough of
    // each. An empty price passes that test too and is shown as 0.
    const Awards price = upgradeOf(offer.getConfig(), 0).price;
    const Award shown = price.empty() ? Award{"credits", 0} : price.front();
    const bool canPay = std::ranges::all_of(
        price, [](const Award& part) { return ownPlayer().getItemNum(part.thing) >= part.count; });
    auto& label = card.child<Label>("ttf_price");
    card.setText("ttf_price", isWon(offer) ? getTipStr(3107) : priceText(shown.count));
    card.setPicture("icon_price", ConfigHelp::getConfigIcon(shown.thing));
    card.setVisible("icon_price", !isWon(offer));
    showAffordable(label, canPay || isWon(offer));
    lineUp({card.child("icon_price"), label}, card.child("price").area().center() + Point{0, 3}, 4);
}

std::string countText(const BuildStoreItemModel& offer)
{
    if (isWon(offer))
        return shopNum(offer.getFreeNum());
    // An offer of the limit type shows its count whatever it is. Others show it from 1 to 99: with
    // 2 had of 5 allowed the text is "2/5", with none allowed it is empty and fillStoreCard hides
    // the node.
    const int64_t most = offer.isTypeOfLimit() ? offer.getCount() : offer.allowedCount();
    const bool isShown = offer.isTypeOfLimit() || (most > 0 && most < countless);
    return isShown ? concat(offer.getHadBuildOfLimitNum(), "/", most) : "";
}

/// Each is a node with an `icon` and a `ttf`.
void showFact(Ui& card, const std::string& name, const std::string& text)
{
    card.setVisible(name, !text.empty());
    card.setText(name + "/ttf", text);
}

void showFacts(Ui& card, const BuildStoreItemModel& offer)
{
    const auto gain = [](int64_t amount) { return amount > 0 ? "+" + withThousands(amount) : ""; };
    // One slot serves two gains: people come first, and the defence of the city stands in when
    // there are none. When both are 0 the text is empty and showFact hides the slot.
    const int64_t people = offer.getCurrentLevelPersonAdd(), seconds = offer.getLevelTime();
    showFact(card, "gain", gain(people > 0 ? people : offer.getCurrentLevelCityDefAdd()));
    card.setPicture("gain/icon", people > 0 ? "com_icon_renkou.png" : "com_icon_chengfang.png");
    showFact(card, "exp", gain(offer.getBuildExp()));
    showFact(card, "time",
             seconds > 0 && !isLocked(offer)
                 ? GlobalTimeFormat(seconds, {.shortForm = true, .isDuration = true})
                 : "");
    lineUp({card.child("time"), card.child("gain"), card.child("exp")},
           {card.root().width() / 2, card.child("gain").position().y}, 2);
}

std::unique_ptr<Node> makeArrow()
{
    auto holder = create<Node>();
    guideArrowAction(true, ArrowDirection::Left).addTo(*holder);
    return holder;
}

} // namespace

void fillStoreCard(Ui& card, const BuildStoreItemModel& offer, StoreCardLook look)
{
    card.setText("ttf_name", offer.getName());
    const bool isAnotherTower = offer.isFightDefBuild() && offer.getHadBuildOfLimitNum() > 0;
    card.setText("ttf_desc", isAnotherTower ? getTipStr("tower_another") : offer.getShopDesc());
    const NodeRef picture =
        card.put("icon_node", createBuildIcon(offer.getBid(), std::make_shared<BuildItemModel>(offer)).node);
    picture->setScale(std::min(picture->scale(), 1.1f)); // a hedge would blur
    card.setVisible("new_sign", isWon(offer));
    const std::string count = countText(offer);
    card.setVisible("count", !count.empty());
    card.setText("ttf_count", count);
    showFacts(card, offer);
    showPrice(card, offer);

    card.setVisible("price", !offer.isNeedLevel());
    card.setVisible("need_level", offer.isNeedLevel());
    card.setText("ttf_need", formatText(getTipStr(3099), offer.getNeed()));
    const bool isPale = look.isAside || awaitedCityLevel(offer) > 0 || isBuiltOut(offer);
    card.child("icon_node").setOpacity(isPale ? pale : 255);
    card.child("price").setOpacity(isPale ? paleButton : 255);
    card.put("arrow", look.isPointedAt ? makeArrow() : nullptr);
}

int64_t awaitedCityLevel(const BuildStoreItemModel& offer)
{
    return offer.isNeedLevel() && offer.getNeed() < countless ? offer.getNeed() : 0;
}

bool isBuiltOut(const BuildStoreItemModel& offer)
{
    const bool isUsedUp = offer.isTypeOfLimit() && !isWon(offer) && !offer.isCanBuildOfLimitNum();
    // The first test keeps this apart from awaitedCityLevel: an offer that waits for level 5 is
    // not built out, one that needs level 100 is.
    return awaitedCityLevel(offer) == 0 && (offer.isNeedLevel() || offer.isBuildLimit() || isUsedUp);
}

} // namespace qv

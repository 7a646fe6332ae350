/*
 * Offers one plot for sale and starts its clearing. The constructor looks up the clearing once and
 * keeps the price and the number of plots left; after that only the price button is drawn again,
 * when coins or wood change. A tap leads to the main city's upgrade if no plot is left, otherwise
 * through `hireWorker` to the request for the plot.
 */
#include "client/city/land/extend_land_view.h"

#include "client/channel/rpc_city.h"
#include "client/city/land/pay_button.h"
#include "client/city/menu/hire_worker.h"
#include "client/kit/ways/locks.h"
#include "client/player/game_user.h"
#include "client/rules/prices.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_limits.h"

namespace qv
{

namespace
{

// Finds the next main city level that allows more plots than are owned. With 5 owned and
// allowances of 5, 5 and 7 at the levels ahead, it is the third of them. A level without an entry
// also ends the search, which would otherwise have no end.
int64_t cityLevelForMoreLand()
{
    const GameUser& me = ownPlayer();
    const int64_t owned = std::ssize(me.getLandListAll());
    int64_t level = me.getMainCityBuildLevel() + 1;
    while (!ConfigHelp::getOpenLand(level).isNone() && ConfigHelp::getOpenLand(level).toInt() <= owned)
        ++level;
    return level;
}

} // namespace

ExtendLandView::ExtendLandView(int64_t landId) : Dialog("alert/Layer_Alert_Extend"), landId_(landId)
{
    const std::optional<Upgrade> clearing = expansionOf(landId);
    const GameUser& me = ownPlayer();
    // Without a clearing or a price, `price_.thing` stays empty, which hides the price and the
    // button below.
    if (clearing && !clearing->price.empty()) {
        price_ = {clearing->price[0].thing.toText(), clearing->price[0].count};
        const int64_t allowed = ConfigHelp::getOpenLand(me.getMainCityBuildLevel()).toInt();
        // Kept from going below 0, because the code further down tests for exactly 0.
        plotsLeft_ = std::max<int64_t>(allowed - std::ssize(me.getLandListAll()), 0);
        ui.setNumber("num", plotsLeft_);
        ui.setText("time", GlobalTimeFormat(clearing->seconds, {.isDuration = true}));
        ui.setNumber("exp", clearing->exp);
        showPrice();
    }
    ui.setVisible("layout_need", !price_.thing.empty());
    ui.setVisible("btn_extend_now", !price_.thing.empty());
    ui.setVisible("desc", plotsLeft_ > 0);
    ui.setVisible("warn_tip_bg", plotsLeft_ == 0);
    if (plotsLeft_ == 0)
        ui.setPicture("btn_extend_now", "common_btn_new_single_5.png");
    ui.onTap("btn_extend_now", [this] { extendNow(); });
    for (const std::string_view change : {GameEvent::EVENT_QV_COIN_CHANGE, GameEvent::EVENT_QV_WOOD_CHANGE})
        GameEvent::addEventListener(change, {this, &ExtendLandView::showPrice});
}

void ExtendLandView::showPrice()
{
    if (!price_.thing.empty())
        showPayButton(ui, price_);
}

void ExtendLandView::extendNow()
{
    if (plotsLeft_ == 0) {
        gotoMainCityUp(cityLevelForMoreLand());
        return;
    }
    // Handed on to the request as its callback, so the dialog is not closed at the tap itself.
    const auto begun = [this] {
        SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec32);
        remove();
    };
    hireWorker(price_,
               {this,
                [this, begun] {
                    RpcCode::onRequestExtendLandHandle(landId_, {this, begun});
                }},
               {this, &Node::remove});
}

} // namespace qv

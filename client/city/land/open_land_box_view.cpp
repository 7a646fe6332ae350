/*
 * Shows what a chest costs and how long it takes, and asks for it to be opened once that is paid.
 * The id and price are taken from the chest in the constructor, and the button is drawn again when
 * coins, wood or credits change. Both ways of paying end in `open`: credits after a check of the
 * amount, anything else through `hireWorker`.
 */
#include "client/city/land/open_land_box_view.h"

#include "client/channel/rpc_city.h"
#include "client/city/land/pay_button.h"
#include "client/city/menu/hire_worker.h"
#include "client/city/menu/map_tools.h"
#include "client/kit/rewards/claim.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "engine/draw/sprite.h"

namespace qv
{

OpenLandBoxView::OpenLandBoxView(const std::shared_ptr<BuildItemModel>& chest)
    : Dialog("alert2/Layer_Open_Land_Box"), bid_(chest->mapId()), price_(priceToOpen(*chest))
{
    const std::string name = chest->getName();
    setTitle(name);
    ui.setText("desc_ttf", ConfigHelp::getLangStr(chest->getConfig().desc, Value::map({{"value", name}})));
    ui.put("hua", create<Sprite>(chest->getBuildIcon()));

    // Credits buy the chest without a wait, so the row's "cd" counts only for other prices. At 0
    // seconds a text stands in place of the time.
    const int64_t seconds = price_.thing == "credits" ? 0 : checkint(chest->getction()["freeConfig"]["cd"]);
    ui.setText("time", seconds > 0 ? GlobalTimeFormat(seconds, {.isDuration = true})
                                   : ConfigHelp::getTipStr("build_open_at_once"));
    ui.setVisible("time_bg", !price_.thing.empty());
    ui.setVisible("btn_buy", !price_.thing.empty());
    showPrice();
    ui.onTap("btn_buy", [this] { buy(); });
    // Holds a copy of the id instead of `this`, so it needs nothing from the view when it runs.
    removeFunc = withSession([bid = bid_] { mapTools().alertMenuByBid(bid); });
    for (const std::string_view change : {GameEvent::EVENT_QV_COIN_CHANGE, GameEvent::EVENT_QV_WOOD_CHANGE,
                                          GameEvent::EVENT_QV_CREDITS_CHANGE})
        GameEvent::addEventListener(change, {this, &OpenLandBoxView::showPrice});
}

void OpenLandBoxView::showPrice()
{
    if (!price_.thing.empty())
        showPayButton(ui, price_);
}

void OpenLandBoxView::buy()
{
    if (price_.thing != "credits")
        return hireWorker(price_,
                          {this,
                           [this] {
                               claimUnseen({this, &OpenLandBoxView::open});
                           }},
                          {this, &Node::remove});
    // If the check fails, no request goes out from here.
    if (hasDiamonds(price_.amount))
        open();
}

void OpenLandBoxView::open() { RpcCode::openLandBox(bid_, {this, &OpenLandBoxView::onClose}); }

} // namespace qv

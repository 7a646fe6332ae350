/*
 * Handles what happens when the player lacks coins, wood, diamonds or a free worker. goShopBuy is
 * the entry for resources: it offers the missing amount for diamonds, leads to a larger storage or
 * opens the shop. Prices in diamonds are tested by hasDiamonds, which itself shows the way to the
 * recharge page when it fails. Finishing work early runs from question to price test to request,
 * and the caller's callback runs once the request has been answered.
 */
#include "client/kit/ways/paying.h"

#include "client/channel/rpc_city.h"
#include "client/channel/rpc_items.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/own_buildings.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/navigation/city_map.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/diamond_prices.h"
#include "client/tables/item_ids.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getAssistMsgStr;
using ConfigHelp::getConfigName;
using ConfigHelp::getTipStr;

namespace
{

void offerShortfall(const ShopWay& way)
{
    const GameUser& player = ownPlayer();
    const bool isCoin = way.kind == "coin";
    // `need` is the total, not the missing part: with 1500 needed and 300 owned, 1200 are offered.
    // If he has enough by now, nothing happens, and `onDone` is not called either.
    const int64_t shortfall = way.need - player.getItemNum(way.kind);
    if (shortfall <= 0)
        return;
    // If the storage holds less than the total, buying could not fill the need, so a larger one is
    // offered. This applies only when the caller has set `onStorageFull`; otherwise the offer is
    // made regardless.
    if (way.onStorageFull && (isCoin ? player.getGoldLimit() : player.getWoodLimit()) < way.need) {
        gotoCapacityExpansion(way.kind, way.onStorageFull);
        return;
    }
    // This very offer goes, not whatever has its tag: `onDone` may find the other resource short as well.
    const auto offer = std::make_shared<NodeRef>();
    // The callback is made before the window it has to remove exists. Both sides share this
    // NodeRef, which is filled when showOnScene returns. The offer goes before `onDone`, which may
    // show the next one.
    const auto bought = [offer, onDone = way.onDone] {
        NodeTool::remove(*offer);
        onDone();
    };
    const auto buy = isCoin ? RpcCode::onRequestBuyCoinHandle : RpcCode::onRequestBuyMoodForSoldiersHandle;
    *offer = showOnScene(
        screens().payOffer({.kind = isCoin ? PayOffer::buyCoin : PayOffer::buyWood,
                            .diamonds = getDiamondsByNeedTime(static_cast<double>(shortfall), way.kind),
                            .amount = shortfall,
                            .onSure = withSession([=] { buy(shortfall, withSession(bought)); })}),
        {.z = Layer::dialog, .tag = shortfallOfferTag});
}

/// What stands among the windows is covered itself, and stays, but for a building's page: the player is to
/// come back to the city.
void closeWhatCoversTheShop()
{
    // The list is a copy, so closing while looping is possible; a dialog that went along with an
    // earlier one is skipped.
    for (const Ref<PopUpBaseMask>& dialog : dialogsToLeave())
        if (dialog && (dialog->z() > Layer::window || dialog->className() == "BuildDescView"))
            dialog->onClose();
}

NodeRef openShop()
{
    if (const NodeRef scene = getRunningScene())
        for (const auto& view : scene->children())
            if (view->className() == "ShopView" && view->visible()) // no other window covers it
                return NodeRef(view);
    return {};
}

void goToRecharge()
{
    // With the shop already open, its page is turned in place after the dialogs above it are
    // closed. Otherwise goShopBuy opens it; as no `kind` is given, that call can't lead back to
    // the alert.
    const NodeRef shop = openShop();
    if (!shop)
        return goShopBuy({.page = "recharge"});
    closeWhatCoversTheShop();
    screens().turnShopTo(*shop, "recharge");
}

std::string freeWorkerQuestion()
{
    const int64_t workers = ownPlayer().getWorkerLineNum();
    // Counts just the lines with time left; a line whose work has run out holds no worker.
    const int64_t jobs = std::ranges::count_if(ownPlayer().getWorkerLine(), [](const record::WorkLine& line) {
        return ownPlayer().getWorkerTime(line.mapId()) > 0;
    });
    // With 3 jobs and 2 workers, 3 - 2 + 1 = 2 jobs must end before one worker is free.
    return jobs > workers ? formatText(getTipStr("jobs_left"), jobs, workers, jobs - workers + 1)
                          : getTipStr(3371);
}

std::string finishQuestion(const MapId& mapId)
{
    const auto building = ownPlayer().getBuildByBid(mapId);
    // An id without a building, such as the empty one, means that any worker will do.
    if (!building)
        return freeWorkerQuestion();
    const int64_t id = mapId.buildingId();
    if (id == LandBuildId)
        return getTipStr(1828);
    // Real level 1 has words of its own, but the box is tested first and keeps its question at
    // every level.
    const std::string question = id == BoxBuildId                ? getTipStr("diamond_1003")
                                 : building->getRealLevel() == 1 ? getTipStr("diamond_1000")
                                                                 : getTipStr("diamond_1001");
    return formatText(question, getConfigName(id));
}

void finishWork(const MapId& building, const Callback<>& onDone)
{
    // The price is read when the player agrees, not when he was asked, as it may have changed
    // while the question stood. On too few diamonds hasDiamonds has already shown the alert, and
    // `onDone` is not called.
    if (!hasDiamonds(ownPlayer().getCleanOneWorkerCost(building)))
        return;
    // `onDone` comes first, so the menu opens on top of what it changed. Without a building there
    // is no menu to open, and during the tutorial it stays shut.
    const auto finished = [building, onDone] {
        onDone();
        if (building && !tutorial().isInGuide() && runningView())
            dispatchFEA(CityCommand::OpenMenuNoHarvest, building, runningView()->getBuildMenu(building));
    };
    RpcCode::cleanOneWorkLine(building, {onDone.owner(), finished});
}

} // namespace

void goShopBuy(const ShopWay& way)
{
    // Three cases: coin and wood get an offer for the shortfall, any other named kind gets the
    // alert about diamonds, and an empty kind opens the shop at `page`.
    if (way.kind == "coin" || way.kind == "wood")
        offerShortfall(way);
    else if (!way.kind.empty())
        GlobalAlertGold();
    else if (SceneBase* scene = runningView()) {
        closeWhatCoversTheShop();
        scene->goTo("shop", way.page);
    }
}

Ref<AlertYesNo> gotoCapacityExpansion(std::string_view kind, Callback<> onConfirm)
{
    // Neither another storage nor a higher level is left, so a tip replaces the question and the
    // result is empty.
    if (isBuiltOut(storageIdFor(kind))) {
        TipLayer::code("stores_full");
        return {};
    }
    const Value names =
        Value::map({{"value1", getConfigName(kind)}, {"value2", getConfigName(storageIdFor(kind))}});
    // `kind` is a view that may be gone when the player answers, so the lambda owns a copy.
    // `onConfirm` runs after he has been led to the storage or the store.
    const auto go = [kind = std::string(kind), onConfirm] {
        goToMoreOf(storageIdFor(kind));
        onConfirm();
    };
    return AlertYesNo::confirm({.msg = getAssistMsgStr("build_popup_1000", names),
                                .ttf_title = getTipStr("build_popup_1004"),
                                .sureText = getTipStr("build_popup_1001")},
                               withSession(go));
}

void GlobalAlertGold()
{
    const std::string diamonds = getTipStr(2029);
    AlertYesNo::confirm(
        {.msg = getAssistMsgStr(2799, Value::map({{"value1", diamonds}, {"value2", diamonds}})),
         .isOnlySure = true,
         .ttf_title = getTipStr(1176),
         .sureText = getTipStr("shop_1027")},
        withSession(goToRecharge));
}

bool hasDiamonds(int64_t price)
{
    // A price equal to what he owns is enough. On false the alert is already open, so callers just
    // stop.
    const bool isEnough = price <= ownPlayer().getCredits();
    if (!isEnough)
        GlobalAlertGold();
    return isEnough;
}

void constructionBeforeCompletion(const MapId& building, Callback<> onDone)
{
    const auto question =
        AlertYesNo::confirm({.msg = finishQuestion(building),
                             .ttf_title = getTipStr(2097),
                             .isBuyWorker = !building && ownPlayer().getVipTime() <= SERVERTIME()},
                            withSession([building, onDone] { finishWork(building, onDone); }));
    // The question can be missing, so it is tested before it is given the building.
    if (question)
        question->onDouBiHandle(building);
}

} // namespace qv

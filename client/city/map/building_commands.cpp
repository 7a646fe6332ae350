// What the buttons of a building's menu do: each asks where it has to, sends one command, and shows its
// result.

#include "client/channel/rpc_city.h"
#include "client/city/main_city_view.h"
#include "client/city/map/map_parts.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/training_troops_tip.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/rules/prices.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr int speedUpOfferTag = 34235;

// The result is empty when no dialog came up, so a caller that goes on to use it has to test it,
// as speedWorkerLine does.
Ref<TrainingTroopsTip> offer(TrainingTroopsTip::Kind kind, int64_t diamonds, Callback<> onSure)
{
    const auto dialog = showDialog<TrainingTroopsTip>(TrainingTroopsTip::Offer{kind, diamonds, onSure});
    if (dialog)
        dialog->setTag(speedUpOfferTag);
    return dialog;
}

// The order of the tests decides. Soldiers come first, then the two jobs that have an hourglass
// text of their own; only what falls through looks at `all`. A "battleItem" building with
// sandglass and all gives BattleItemHourglass, while a "collect" building with sandglass alone
// gives SpeedUpBuilding.
TrainingTroopsTip::Kind speedUpKind(const BuildItemModel& building, bool all, bool sandglass)
{
    if (building.isBuildType("soldier"))
        return sandglass ? TrainingTroopsTip::TrainingHourglass : TrainingTroopsTip::SpeedUpTraining;
    if (sandglass && building.getBuildJob() == "battleItem")
        return TrainingTroopsTip::BattleItemHourglass;
    if (sandglass && building.getBuildJob() == "soldierItem")
        return TrainingTroopsTip::SoldierItemHourglass;
    return all ? TrainingTroopsTip::SpeedUpBuildings : TrainingTroopsTip::SpeedUpBuilding;
}

int64_t speedUpPrice(const BuildItemModel& building, bool all)
{
    if (!all)
        return building.getSpeedNeed();
    // Sums what each building of the same kind and level still needs: needs of 4, 5 and 0 make a
    // price of 9.
    int64_t price = 0;
    for (const auto& equal : ownPlayer().getBuildByIDSameLv(building.getBid(), building.getLevel()))
        price += equal->getSpeedNeed();
    return price;
}

/// Whether upgrading that building leaves the wounded without care.
bool endsTreatment(const MapId& id)
{
    const GameUser& me = ownPlayer();
    const auto building = me.getBuildByBid(id);
    return building && building->isBuildType("cure") && me.getTreatmentSoldiersPerSon() > 0 &&
           me.getisNotHaveCureBuildCanUse();
}

} // namespace

// The menu is closed first, so that it opens again with the state after the command. If the
// building has gone meanwhile, alertMenuByBid does nothing and the menu stays closed.
void GameWorldController::reopenMenu(const MapId& id)
{
    dispatchFEA(CityCommand::CloseMenu);
    alertMenuByBid(id);
}

void GameWorldController::sellBuild(const MapId& id)
{
    const BuildItemView* view = getBuilding(id);
    if (!view)
        return;
    // A copy of the row, taken now: the answer comes later, and by then the row may have been put
    // down.
    const std::vector<MapId> sold = isRow() ? parts_->editing.row() : std::vector{id};
    Callback<> sell{this, [this, sold] { parts_->editing.sell(sold); }};
    // A hero adds a second question between the first one and the sale. The lambda copies the old
    // `sell` before the assignment replaces it; captured by reference, it would ask again and
    // again.
    if (const auto& hero = view->model().getHero(); hero && hero->getLevel() > 0)
        sell = {this, [sell] { AlertYesNo::confirm({.msg = getTipStr(1413)}, sell); }};

    const auto ask = [&](const std::string& question) {
        AlertYesNo::confirm({.msg = question, .ttf_title = getTipStr(3175)}, sell);
    };
    // These go into stock, so the question names no refund and none is worked out.
    if (view->model().isLimitBuild())
        return ask(getTipStr("sell_into_stock"));
    const Award refund = refundOf(view->model().getConfig(), std::ssize(sold));
    const Value markers =
        Value::map({{"value1", withThousands(refund.count)},
                    {"value2", refund.thing == "wood" ? getTipStr(1147) : getTipStr(1148)}});
    ask(ConfigHelp::getLangStr(1414, markers));
}

void GameWorldController::buildUpgrade(const MapId& id)
{
    if (!getBuilding(id))
        return;
    cancelBuildClick();
    // Without a free worker the upgrade waits on constructionBeforeCompletion, whose callback
    // starts this method from the top. The building and the workers are thus checked again, not
    // assumed.
    if (!ownPlayer().getFreeConstructionWorker().isAnyFree) {
        constructionBeforeCompletion({}, {this, [this, id] { buildUpgrade(id); }});
        return;
    }
    // Runs after the server's answer, so the view is looked up anew by its id; the one tested
    // above may no longer exist.
    const auto begun = [this, id] {
        if (BuildItemView* upgraded = getBuilding(id))
            upgraded->buildUpgrade();
        alertMenuByBid(id);
        GameEvent::dispatchEvent(GameEvent::EVENT_QV_DEFENSE_CHANGE);
        GameEvent::dispatchEvent(GameEvent::EVENT_CLEAN_ONE_WORK_LINE);
    };
    const Callback<> send{this, [this, id, begun] { RpcCode::onBuildUpdateHandle(id, {this, begun}); }};
    if (endsTreatment(id))
        AlertYesNo::confirm({.msg = getTipStr(3147), .ttf_title = getTipStr(3148)}, send);
    else
        send();
}

void GameWorldController::speedWorkerLine(const MapId& id)
{
    const auto send = [this, id] { RpcCode::onWorkerLineSpeed({this, [this, id] { reopenMenu(id); }}); };
    const auto question = offer(TrainingTroopsTip::WorkLineHourglass, 0, {this, send});
    // The offer loses its point when the last work ends by itself, so each server time update
    // checks for that. The listener is tied to the dialog, not to the map.
    const auto closeWithLastWork = [question] {
        if (ownPlayer().getFreeConstructionWorker().busy == 0)
            question->remove();
    };
    if (question)
        GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {question, closeWithLastWork});
}

void GameWorldController::speedIncrease(const MapId& id, bool all, bool sandglass)
{
    // Buildings that the record lacks, or that are of none of these three types, get no offer at
    // all.
    const auto building = ownPlayer().getBuildByBid(id);
    if (!building || !(building->isBuildType("soldier") || building->isBuildType("collect") ||
                       building->isBuildType("make")))
        return;
    // The answer has a row for each building concerned, keyed by its id, so equals sped up along
    // with this one are refreshed too.
    const auto spedUp = [this, id](const Value& rows) {
        for (const Value::Entry& row : rows.entries())
            if (BuildItemView* view = getBuilding(MapId(row.key)))
                view->tick();
        reopenMenu(id);
    };
    const auto send = [=, this] {
        RpcCode::onRequestSpeedIncreaseHandle(id, all, {this, spedUp}, sandglass);
    };
    offer(speedUpKind(*building, all, sandglass), speedUpPrice(*building, all), {this, send});
}

void GameWorldController::buildHarvest(const MapId& id)
{
    if (BuildItemView* view = getBuilding(id))
        view->rpcHarvest();
}

// equip hands this to the views as their postHarvest. One answer may hold awards for several
// buildings, and each goes to its own view; ids that are not on the map are skipped.
void GameWorldController::rpcBuildHarvest(const MapId& id, Callback<> onEnd)
{
    const auto onHarvestNew = [this](const Value& answer) {
        for (const auto& [building, award] : answer["awards"].entries())
            if (BuildItemView* view = getBuilding(MapId(building)))
                view->onHarvest(award);
    };
    RpcCode::rpcBuildHarvest(id, {this, onHarvestNew}, onEnd);
}

bool GameWorldController::checkLaoLongIsFull()
{
    const bool isFull = std::ssize(ownPlayer().getSlaveUids()) >= GameUser::cages;
    if (isFull)
        TipLayer::playTipCode(1423);
    return isFull;
}

// The qualifier is needed: a plain visit(uid) would find this method and call itself without end.
void GameWorldController::visit(const Value& uid) { qv::visit(uid); }

} // namespace qv

/*
 * Tells the player why something is closed to him and offers a way on. showLock and showLack both
 * end in offerWay, which shows a plain tip during the tutorial and a question otherwise; on
 * consent it clears the city and then runs the given step. gotoMainCityUp asks its own question,
 * because it returns the dialog and reports through `onGo`. The more specific locks just choose
 * the words, the step and the button.
 */
#include "client/kit/ways/locks.h"

#include "client/kit/alert_yes_no.h"
#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/own_buildings.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/city_map.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

void goTo(std::string_view place)
{
    if (SceneBase* scene = runningView())
        scene->goTo(place);
}

void offerWay(std::string title, std::string why, std::function<void()> go, std::string sureText)
{
    if (tutorial().isInGuide()) // which leads him elsewhere now
        return TipLayer::play2(why);
    // The order matters: the step may open a window, which clearing afterwards would close again.
    const auto leave = [go = std::move(go)] {
        clearTheCity();
        go();
    };
    AlertYesNo::confirm({.msg = std::move(why),
                         .ttf_title = std::move(title),
                         .sureText = sureText.empty() ? getTipStr("lock_go") : std::move(sureText)},
                        withSession(leave));
}

} // namespace

void goToUpgrade(const MapId& id)
{
    // Clears by itself, because gotoMainCityUp comes here without passing through offerWay. If the
    // player has no such building, nothing more happens.
    clearTheCity();
    const auto building = ownPlayer().getBuildByBid(id);
    if (building && building->isBusy())
        cityMap().moveMapByBid(id);
    else if (building)
        showUpgradePage(id);
}

void showLock(std::string why, std::function<void()> go, std::string sureText)
{
    offerWay(getTipStr("shop_1006"), std::move(why), std::move(go), std::move(sureText));
}

void showLack(std::string why, std::function<void()> go, std::string sureText)
{
    offerWay({}, std::move(why), std::move(go), std::move(sureText));
}

Ref<AlertYesNo> gotoMainCityUp(int64_t level, Callback<> onGo)
{
    // An empty result has two causes: the city is at its limit, and nothing is shown, or the
    // tutorial runs, and the reason appears as a tip. Callers must test the reference before using
    // it.
    if (const auto city = ownPlayer().getMainCityBuild(); city && city->isLevelLimit())
        return {};
    const std::string why = formatText(getTipStr("build_popup_1002"), level);
    if (tutorial().isInGuide()) {
        TipLayer::play2(why);
        return {};
    }
    // The city is looked up again on consent, since the question may have been open for a while.
    // `onGo` runs after the move, even if no city was found.
    const auto go = [onGo] {
        if (const auto city = ownPlayer().getMainCityBuild())
            goToUpgrade(city->mapId());
        onGo();
    };
    return AlertYesNo::confirm(
        {.msg = why, .ttf_title = getTipStr("build_popup_1005"), .sureText = getTipStr("build_popup_1003")},
        withSession(go));
}

void showBuildingLock(const MapId& building, int64_t level)
{
    showLock(
        formatText(getTipStr("lock_building"), ConfigHelp::getConfigName(building.buildingId()), level),
        [building] { goToUpgrade(building); }, getTipStr("build_popup_1003"));
}

void showSoldierLock(int64_t soldierId)
{
    // Without barracks, goToSoldierProduction finds nothing to choose and opens the store.
    // Otherwise the highest barracks are the ones to raise, being closest to the level needed.
    const auto barracks = ownBuildings("soldier");
    if (barracks.empty())
        return showLock(getTipStr("beibao_1003"), [] { goToSoldierProduction(); });
    showBuildingLock(barracks.front()->mapId(), barracksLevelFor(soldierId));
}

void showPlayerLevelLock(int64_t level) { showStageLock(formatText(getTipStr("lock_player_level"), level)); }

void showStageLock(std::string why)
{
    showLock(
        std::move(why), [] { goTo("training"); }, getTipStr(1534));
}

void showPopulationLock()
{
    constexpr int64_t houseOfHumans = 10001, nationsApart = 100;
    // Nation 2 gives 10001 + 100 * 2 = 10201.
    const int64_t house = houseOfHumans + nationsApart * ownPlayer().getNationId();
    const auto city = ownPlayer().getMainCityBuild();
    // isBuiltOut is false for a player without houses, so he takes the last way, where goToMoreOf
    // opens the store. With all houses at their top the city is next, and if that is at its limit
    // too, a tip is all that is left.
    if (city && isBuiltOut(house)) { // a larger city has room for one more
        if (city->isLevelLimit())
            return TipLayer::play2(getTipStr("lock_population"));
        return showLack(formatText(getTipStr("barracks_1000"), ConfigHelp::getConfigName(city->getBid())),
                        [id = city->mapId()] { goToUpgrade(id); });
    }
    showLack(formatText(getTipStr("barracks_1000"), ConfigHelp::getConfigName(house)),
             [house] { goToMoreOf(house); });
}

void showGuildLock()
{
    showLock(
        getTipStr("state_1075"), [] { goTo("guild"); }, getTipStr(2554));
}

} // namespace qv

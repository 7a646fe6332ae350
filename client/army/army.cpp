/*
 * Opens the army's windows and dialogs and links them to the server's answers. startArmy registers
 * two screen openers and the reader for training queues. Callers name a building by its id, and it
 * is looked up when needed, since it may be gone by the time an answer arrives. A revival runs
 * from offerRevival through its dialog and request to revivalAnswered.
 */
#include "client/army/army.h"

#include "client/army/barracks/queue_editor.h"
#include "client/army/barracks/training_troops.h"
#include "client/army/barracks/training_troops_info.h"
#include "client/army/heroes/hero_altar_view.h"
#include "client/army/heroes/hero_show_view.h"
#include "client/army/rpc_soldiers.h"
#include "client/army/soldiers/cure_build_view.h"
#include "client/army/soldiers/soldier_change_view.h"
#include "client/army/soldiers/soldiers_level_up.h"
#include "client/channel/rpc_army.h"
#include "client/kit/training_troops_tip.h"
#include "client/player/game_user.h"
#include "client/player/record_readers.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "client/tables/diamond_prices.h"

namespace qv
{
namespace
{

// Serves all three record hooks; fields without the queues leave the editor as it is.
void readQueues(const Value& fields)
{
    if (const Value& copy = fields["soldiers_product"]; copy.isMap() || copy.isList())
        queueEditor().copyArrived(copy);
}

// Null when the building is unknown or has no hero.
std::shared_ptr<HeroModel> heroOn(const MapId& altar)
{
    const auto building = ownPlayer().getBuildByBid(altar);
    return building ? building->getHero() : nullptr;
}

void revivalAnswered(const MapId& altar, const Value& answer)
{
    // Looked up again, as the building or its hero may have changed since the request.
    if (const auto hero = heroOn(altar); hero && RpcCode::succeeded(answer)) {
        hero->setState(HeroState::normal, 0);
        TipLayer::play2(ConfigHelp::getTipStr(2087));
        GameEvent::dispatchEvent(GameEvent::EVENT_HERO_RESURRECTION, Value::map({{"hid_", hero->getId()}}));
    } else {
        // Also reached when the answer succeeded but the altar has no hero now. A missing ret
        // reads as 0 and names no error, so a fixed code is shown.
        TipLayer::playErrorCode(answer["ret"].toInt() == 0 ? Value(2798) : answer["ret"]);
    }
    // Taken over after a failure as well, provided the answer brings it.
    if (answer.has("defence_army"))
        ownPlayer().setDefArmy(readArmy(answer["defence_army"]), ownPlayer().getCountryArmy());
    dispatchFEA(CityCommand::CloseMenu, altar); // builds an open one anew
}

} // namespace

void startArmy()
{
    screens().barracks = [](const MapId& id, bool isGoArmy) -> Screens::View {
        return ownPlayer().getBuildByBid(id) ? create<TrainingTroops>(id, isGoArmy) : nullptr;
    };
    screens().soldierUpgrade = [](const MapId& id) -> Screens::View {
        return ownPlayer().getBuildByBid(id) ? create<SoldiersLevelUp>(id) : nullptr;
    };
    addRecordReader({.loaded = readQueues, .updated = readQueues, .baseUpdated = readQueues});
}

void openSoldierInfo(int64_t soldierId, int64_t level, Callback<> closeAll)
{
    showDialog<TrainingTroopsInfo>(soldierId, level, std::move(closeAll));
}

void offerRevival(const MapId& altar)
{
    const auto hero = heroOn(altar);
    if (!hero || hero->checkIsLive())
        return;
    // Runs after this function has returned, so it keeps a copy of the id and not the hero.
    const auto revive = [altar] {
        RpcCode::onRequestHeroResurrectionHandle(
            altar, withSession([altar](const Value& answer) { revivalAnswered(altar, answer); }));
    };
    showDialog<TrainingTroopsTip>(TrainingTroopsTip::Offer{
        .kind = TrainingTroopsTip::ReviveHero,
        .diamonds = getDiamondsByNeedTime(static_cast<double>(hero->getRebornTime()), "resurrection"),
        .func = withSession(revive)});
}

void openHeroList(const MapId& altar) { showWindow<HeroShowView>(altar); }

void openHeroAltar(const MapId& altar)
{
    if (const auto hero = heroOn(altar))
        showWindow<HeroAltarView>(hero->getId(), altar, false);
}

void openCure(const MapId& infirmary)
{
    // The window opens only once the answer is there, and gets nothing if data is missing.
    RpcCode::onRequestCureSolderHandle(infirmary, {runningView(), [infirmary](const Value& answer) {
                                                       showWindow<CureBuildView>(infirmary, answer["data"]);
                                                   }});
}

void openSoldierChange(const MapId& building)
{
    if (const auto model = ownPlayer().getBuildByBid(building))
        showDialog<SoldierChangeView>(model);
}

} // namespace qv

// Who sits in which cage, and where the guild can be asked for help.

#include "client/channel/rpc_city.h"
#include "client/city/map/game_world_controller.h"
#include "client/city/map/map_parts.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"

namespace qv
{

namespace
{

enum HelpKind { freeCity = 1, hurrySlaves = 2 };

// Also takes the button away again, so it can be called after every change. A null view, such as a
// cage that is not on the map, is passed over.
void offerHelp(BuildItemView* view, HelpKind kind, bool isNeeded)
{
    if (view && isNeeded && ownPlayer().isInSociaty())
        view->showHelpBtn(kind);
    else if (view)
        view->deleceHelpBtn();
}

} // namespace

void GameWorldController::listenToSlaves()
{
    using namespace GameEvent;
    // Cages are numbered on a visit too; the offers of help and the listeners are for his own
    // city.
    loadCageSlave();
    if (!isOwn())
        return;
    const auto show = [this] {
        loadCageSlave();
        setIsSlaveCanHelp();
        setIsCityCanHelp();
    };
    show();
    for (const std::string_view changed : {EVENT_AFTER_BATTLE_SLAVE_UPDATE, EVENT_QV_MAIN_CITY_CHANGE,
                                           EVENT_CITY_RELOADED, EVENT_COUNTRY_STATE_CHANGE})
        addEventListener(changed, {this, show});
    addEventListener(EVENT_KICKED_OUT_OF_THE_COUNTRY, {this, [show] {
                                                           // The guild is cleared before `show()`, since
                                                           // `offerHelp()` asks whether he is in one.
                                                           ownPlayer().setSociaty(0);
                                                           show();
                                                       }});
}

void GameWorldController::loadCageSlave()
{
    int slot = 0;
    for (const MapId& id : parts_->buildings.owner().cageList_) {
        // Counts a cage without a view as well. If the second of three has none, the third still
        // shows slot 3.
        ++slot;
        if (BuildItemView* cage = getBuilding(id))
            cage->showSlot(slot);
    }
}

void GameWorldController::setIsSlaveCanHelp()
{
    int slot = 0;
    for (const MapId& id : ownPlayer().cageList_) {
        // Slots start at 1, hence the step before the call. Help is offered for a cage that is
        // taken and for which nobody has been asked yet.
        const record::SlaveSlot& slave = ownPlayer().getSlave(++slot);
        offerHelp(getBuilding(id), hurrySlaves, !slave.uid.empty() && !slave.is_help);
    }
}

void GameWorldController::setIsCityCanHelp()
{
    offerHelp(getMainCity(), freeCity, ownPlayer().checkCityNotMine() && !ownPlayer().getIsSociatyHelp());
}

} // namespace qv

/*
 * Carries out what a button of the action bar stands for. menuClick() finds the building and sends
 * the code to the map, to a screen or to a helper here that checks a condition first. Some helpers
 * also move the tutorial on or reopen the menu when the building's buttons change. What must
 * outlast a press, such as the altar whose garrison is being set, lies in Opened, one for the
 * session. buildInfo() and extendLand() can also be called from elsewhere, without a code.
 */
#include "client/city/menu/menu_actions.h"

#include "client/army/army.h"
#include "client/battle/battle.h"
#include "client/channel/rpc_city.h"
#include "client/city/land/extend_land_view.h"
#include "client/city/land/open_land_box_view.h"
#include "client/city/menu/hire_worker.h"
#include "client/city/menu/map_tools.h"
#include "client/city/menu/menu_code.h"
#include "client/fight/fight.h"
#include "client/guide/guide.h"
#include "client/kit/rewards/claim.h"
#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/paying.h"
#include "client/kit/ways/social_ways.h"
#include "client/modes/modes.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/sound/sound_type.h"
#include "client/social/social.h"
#include "client/works/works.h"

#include <algorithm>

namespace qv
{

namespace
{

// `garrisonBid` waits from the press on garrison until takeGarrisonBid() fetches it.
// `extendLandView` keeps a second dialog from opening over the first.
struct Opened {
    MapId garrisonBid;
    NodeRef extendLandView;
};

Opened& opened() { return session().get<Opened>(); }

/// When the button was what the tutorial waited for.
void checkBtnGuide()
{
    GuideController& guide = guideController();
    // A copy, since stepManage() may change the current step, and the question below is about the
    // one that was pressed.
    const int64_t step = guide.currentState;
    if (!guide.isInGuide() ||
        (step != GuideType::pressTrain && step != GuideType::pressUpgrade && step != GuideType::pressDefence))
        return;
    guide.removeGuideLayer();
    guide.stepManage(step);
    // The upgrade page has been opened by then, see offerUpgrade(), and the bar beneath it is no
    // longer needed.
    if (step == GuideType::pressUpgrade)
        dispatchFEA(CityCommand::CloseMenu);
}

void offerUpgrade(const BuildItemModel& building)
{
    // At level 9 of 10 the page opens; at 10 of 10 there is only the message. The tutorial is
    // checked in both cases.
    if (building.getLevel() < building.getLevelLimit())
        showUpgradePage(building.mapId());
    else
        TipLayer::code(2891);
    checkBtnGuide();
}

void offerToFinish(const MapId& building)
{
    GuideController& guide = guideController();
    const bool isAwaited = guide.isInStep(GuideType::finishTreasury) ||
                           guide.isInStep(GuideType::finishLumberYard) ||
                           guide.isInStep(GuideType::finishTower) || guide.isInStep(GuideType::finishUpgrade);
    // Outside these steps the player is asked and pays in the usual way. Within them the work is
    // finished at once, without a question.
    if (!guide.isInGuide() || !isAwaited)
        return constructionBeforeCompletion(building, withSession([] {}));
    guide.removeGuideLayer();
    RpcCode::cleanOneWorkLine({}, {});
}

void openChest(const BuildItemModel& chest)
{
    // Copies the two ids, as the chest may have left the map before the server answers.
    const auto open = [id = chest.mapId(), treasure = chest.treasureId] {
        RpcCode::openMapBox(treasure, withSession([id] { mapTools().alertMenuByBid(id); }));
    };
    // The steps follow one another: worker and price, then claimUnseen(), then the opening, and at
    // last the menu again. Each waits for the one before it.
    hireWorker(priceToOpen(chest), withSession([open] { claimUnseen(withSession(open)); }),
               withSession([] {}));
}

void askForSoldiers(const BuildItemModel& hall)
{
    // Asked before the screen opens, so that nobody requests soldiers for whom there is no room.
    if (roomForGuildSoldiers() <= 0)
        TipLayer::code(3231);
    else
        openRequestSoldierView(hall.mapId());
}

void selectWallRow(const MapId& wall)
{
    // The row must be lifted before the menu opens anew, because getBuildMenu() asks isRow() and
    // only then offers to rotate and sell.
    mapTools().selectRowBuild(wall);
    dispatchFEA(CityCommand::CloseMenu);
    dispatchFEA(CityCommand::OpenMenuNoHarvest, wall);
}

void buyFree(const MapId& city)
{
    // Handed over for two outcomes of the offer; both may have changed the buttons of the city.
    const Callback<> showMenuAnew = withSession([city] {
        dispatchFEA(CityCommand::CloseMenu);
        mapTools().alertMenuByBid(city);
    });
    offerRansom(showMenuAnew, {}, showMenuAnew);
}

void setSlaveFree(const BuildItemModel& cage)
{
    // The menu closes even if the cage turns out to be empty.
    dispatchFEA(CityCommand::CloseMenu);
    if (!cage.getSlave().empty())
        offerSlaveRelease(cage.getSlave());
}

} // namespace

void menuClick(int code, const MapId& id)
{
    using namespace MenuCode;
    // Goes before the search, since it concerns the player being visited and needs no building of
    // the own city.
    if (code == spar)
        return friendPK(VISIT_UID());
    const auto building = ownPlayer().getBuildByBid(id);
    // The building may have gone since the bar was drawn.
    if (!building)
        return;
    // Codes without a case do nothing.
    switch (code) {
    case info:
        openBuildInfo(id);
        return;
    case upgrade:
        return offerUpgrade(*building);
    case atMaximum:
        return TipLayer::code(2891);
    case finishNow:
        return offerToFinish(id);
    case workHourglass:
        return mapTools().speedWorkerLine(id);
    case sell:
        return mapTools().sellBuild(id);
    case selectRow:
        return selectWallRow(id);
    case rotateRow:
        return mapTools().rowBuildRotate();
    case openMapBox:
        return openChest(*building);
    case openLandBox:
        showDialog<OpenLandBoxView>(building);
        return;

    case harvest:
        return mapTools().buildHarvest(id);
    case speedUp:
    case speedUpAll:
    case productionHourglass:
        // speedUp passes false, false; speedUpAll passes true, false; the hourglass passes true,
        // true.
        return mapTools().speedIncrease(id, code != speedUp, code == productionHourglass);
    case train:
        // The tutorial's layer is removed before the window opens; the rest is the same as for the
        // other workshops.
        checkBtnGuide();
        [[fallthrough]];
    case study:
    case makeSoldierItems:
    case makeBattleItems:
    case cure:
        buildInfo(id);
        return;
    case reform:
        return openSoldierChange(id);

    case hero:
        return openHeroAltar(id);
    case chooseHero:
    case replaceHero:
        return openHeroList(id);
    case revive:
        return offerRevival(id);
    case bounty:
        return openRewardOffer(id);
    case garrison:
        // Set before the editor opens, so that it is there when asked for. setDefence opens the
        // same editor without naming an altar.
        opened().garrisonBid = id;
        return openDefenceEditor();
    case setDefence:
        checkBtnGuide();
        return openDefenceEditor();

    case guild:
    case repair:
        return openGuildOf(id);
    case requestSoldiers:
        return askForSoldiers(*building);

    case revolt:
        return onAntiFight();
    case ransom:
        return buyFree(id);
    case catchSlave:
        return openPlayHub(PlayTab::slaves);
    case visitSlave:
        // Both branches are of type void, which lets the choice stand in a return; without a slave
        // nothing happens.
        return building->getSlave().empty() ? void() : mapTools().visit(building->getSlave());
    case releaseSlave:
        return setSlaveFree(*building);
    default:
        return;
    }
}

bool buildInfo(const MapId& id)
{
    const auto building = ownPlayer().getBuildByBid(id);
    if (!building)
        return false;
    // Stays empty for "cure", whose screen opens by itself; the result is true all the same. False
    // means that the building is unknown or that its kind has no window here.
    Screens::View window;
    if (building->isBuildType("soldier"))
        window = screens().barracks(id, false);
    else if (building->isBuildType("lvUp"))
        window = screens().soldierUpgrade(id);
    else if (building->isBuildType("make"))
        window = screens().crafting(id, 0);
    else if (building->isBuildType("cure"))
        openCure(id);
    else
        return false;
    if (window)
        showOnScene(std::move(window));
    return true;
}

void extendLand(int64_t landId)
{
    // Refused during a visit, for land the player already has, and while the dialog is still open,
    // as after a quick second tap.
    if (isInVisitCity() || std::ranges::count(ownPlayer().getLandListAll(), landId) > 0 ||
        opened().extendLandView)
        return;
    opened().extendLandView = showDialog<ExtendLandView>(landId);
    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec50);
    delayCallBack(opened().extendLandView, 0.3, [] { SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec6); });
}

// Fetches and clears in one step, so that a second call gets an empty id and an old choice does
// not reach a later use of the editor.
MapId takeGarrisonBid() { return std::exchange(opened().garrisonBid, {}); }

} // namespace qv

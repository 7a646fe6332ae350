/*
 * Decides which buttons a building offers, from its own state, the player's and the tutorial's.
 * getBuildMenu() first turns away visits, unknown buildings and those about to vanish. byKind()
 * then picks one list, written here or taken from the building's row, and the steps after it only
 * edit that list: hourglass, upgrade, rows of walls. The order of the codes is the order of the
 * buttons. getVisitMenu() stands apart and goes by how the player stands to the owner of the shown
 * city.
 */
#include "client/city/menu/build_menu.h"

#include "client/city/building/building_look.h"
#include "client/city/menu/map_tools.h"
#include "client/guide/guide.h"
#include "client/guild/guild.h"
#include "client/player/game_user.h"
#include "client/player/hero_model.h"
#include "client/rules/ground.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/session/globals.h"

#include <algorithm>
#include <optional>

namespace qv
{

namespace
{

using namespace MenuCode;

/// Mines and sawmills can be sped up from this level on.
constexpr int64_t firstLevelToSpeedUp = 5;

bool isWorkSpedUp(const BuildItemModel& building)
{
    // The speed-up belongs to the player and not to a building, so it counts only for one that is
    // being worked on.
    return building.isBusy() && ownPlayer().getIsWorkerSpeed() > 0;
}

MenuCodes operator+(MenuCodes first, const MenuCodes& second)
{
    // `first` is a copy, so the caller's list stays as it was.
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

MenuCodes whileWorkedOn(const BuildItemModel& building)
{
    // Without a speed-up only finishNow is left; a chest or plot has no info button before it.
    const MenuCodes work = isWorkSpedUp(building) ? MenuCodes{spedUp, finishNow} : MenuCodes{finishNow};
    return isChestOrPlot(building) ? work : MenuCodes{info} + work;
}

MenuCodes ofCage(const BuildItemModel& cage, const MenuCodes& usual)
{
    // The usual menu needs a slave whose `is_award` is 0; in all other cases the cage offers to
    // catch one.
    const bool isAtWork = !cage.getSlave().empty() && checkint(cage.slave_info["is_award"]) == 0;
    return isAtWork ? usual : MenuCodes{info, catchSlave};
}

MenuCodes ofAltar(const BuildItemModel& altar)
{
    const auto& his = altar.getHero();
    // The first match wins: work on the altar hides the hero, and a dead hero is offered revival
    // before bounty or garrison are looked at.
    if (altar.isBusy())
        return whileWorkedOn(altar);
    if (!his)
        return {info, chooseHero};
    if (!his->checkIsLive())
        return {info, revive, hero, replaceHero};
    if (his->isRewardOffer())
        return {info, bounty, hero, replaceHero};
    if (his->isHome())
        return {info, garrison, hero, replaceHero};
    return {info, hero, replaceHero};
}

MenuCodes ofGuildHall(const BuildItemModel& hall)
{
    // Until the hall is opened, repair is all it has, even if it is busy.
    if (!hall.isCountryOpened())
        return {repair};
    if (hall.isBusy())
        return whileWorkedOn(hall) + MenuCodes{guild};
    return MenuCodes{info, upgrade, guild} +
           (ownPlayer().isInSociaty() ? MenuCodes{requestSoldiers} : MenuCodes{});
}

MenuCodes ofMainCity(const BuildItemModel& city, const MenuCodes& usual)
{
    // A city in other hands can still be upgraded, but offers ransom, and revolt as well while
    // `is_revolt` is set.
    if (ownPlayer().checkCityIsMine())
        return city.isBusy() ? whileWorkedOn(city) + MenuCodes{setDefence} : usual;
    const MenuCodes first = city.isBusy() ? whileWorkedOn(city) : MenuCodes{info, upgrade};
    return first +
           (ownPlayer().is_revolt ? MenuCodes{ransom, revolt, setDefence} : MenuCodes{ransom, setDefence});
}

/// Of several of a kind only one does.
bool sendsSoldiers(const BuildItemModel& tower)
{
    const std::vector<record::Building> towers = ownPlayer().getFightDefBuilds();
    // The first tower in the list with the same getBid() is the sender. A second one of that kind
    // finds the first here, its mapId() differs, and it loses the reform button.
    const auto sender = std::ranges::find(towers, tower.getBid(), &BuildItemModel::getBid);
    return sender != towers.end() && (*sender)->mapId() == tower.mapId();
}

MenuCodes ofOthers(const BuildItemModel& building, MenuCodes usual)
{
    if (building.isBusy())
        return whileWorkedOn(building);
    if (building.isFightDefBuild() && !sendsSoldiers(building))
        std::erase(usual, reform);
    // Kinds not named in this branch fall through to the usual list.
    if (building.speedingTime() > 0) {
        if (building.isBuildType("collect"))
            return {info, spedUp, upgrade, harvest};
        if (building.isBuildType("soldier"))
            return {info, spedUp, upgrade, train};
        if (building.isBuildType("make"))
            return {info, spedUp, upgrade,
                    building.getBuildJob() == "battleItem" ? makeBattleItems : makeSoldierItems};
    } else if (building.isBuildType("collect")) {
        if (building.getLevel() < firstLevelToSpeedUp)
            return {info, upgrade, harvest};
        // With a single building of this id and level, speedUp alone is offered; from two on, the
        // usual list stays.
        if (ownPlayer().getBuildByIDSameLv(building.getBid(), building.getLevel()).size() < 2)
            return {info, speedUp, upgrade, harvest};
    }
    return usual;
}

/// The one button that the tutorial waits for.
std::optional<int> awaitedOf(const BuildItemModel& building)
{
    const GuideController& guide = guideController();
    if (!guide.isInGuide() || building.isBuildTypeHero() || building.isBuildTypeSociaty())
        return {};
    if (building.isCity()) {
        // The rows count only while the city is the player's own. The first step that matches
        // decides.
        constexpr std::pair<int, int> byStep[] = {{GuideType::openCityForDefence, setDefence},
                                                  {GuideType::openCityForRevolt, revolt},
                                                  {GuideType::openCityToUpgrade, upgrade},
                                                  {GuideType::hurryUpgrade, finishNow}};
        for (const auto& [step, code] : byStep)
            if (guide.isInStep(step) && ownPlayer().checkCityIsMine())
                return code;
    } else if (building.isBusy() && guide.buildShopItem()) {
        // Holds for whatever is being built while the tutorial waits for an item of the store, not
        // for a certain building.
        return finishNow;
    } else if (building.isBuildType("soldier") && guide.isInStep(GuideType::openBarracks)) {
        return train;
    }
    return {};
}

MenuCodes byKind(const BuildItemModel& building, const MenuCodes& usual)
{
    // Goes before all kinds, so that the tutorial's button replaces the whole menu.
    if (const std::optional<int> awaited = awaitedOf(building))
        return {*awaited};
    if (building.isBuildType("occuWorld"))
        return ofCage(building, usual);
    if (building.isBuildTypeHero())
        return ofAltar(building);
    if (building.isBuildTypeSociaty())
        return ofGuildHall(building);
    return building.isCity() ? ofMainCity(building, usual) : ofOthers(building, usual);
}

/// Behind the information and the running speed-up.
void offerHourglass(MenuCodes& codes, const BuildItemModel& building)
{
    // Both are taken out first, since the list may already hold one, and it would then appear
    // twice or in the wrong place.
    std::erase(codes, productionHourglass);
    std::erase(codes, workHourglass);
    if (!building.isHaveHourglass())
        return;
    const bool showsSpeedUp = building.isBusy() ? isWorkSpedUp(building) : building.speedingTime() > 0;
    // A busy building with a speed-up has {info, spedUp, finishNow}: place 1 + 1 = 2, just before
    // finishNow. A busy plot without one has {finishNow}: place 0. The limit below keeps a list
    // shorter than that from being overrun.
    const ptrdiff_t place = (isChestOrPlot(building) ? 0 : 1) + (showsSpeedUp ? 1 : 0);
    codes.insert(codes.begin() + std::min(place, std::ssize(codes)),
                 building.isBusy() ? workHourglass : productionHourglass);
}

/// Its time is up, and it only waits for the server's word.
bool isEnding(const BuildItemModel& building)
{
    if (!isChestOrPlot(building) || building.isBusy())
        return false;
    // A box is gone once the player's list lacks its treasure. One that is still listed, idle and
    // without a start time keeps its menu.
    const bool isGone = building.isBox() && !ownPlayer().getMapBoxList().contains(building.treasureId);
    return isGone || building.isBuildType("land") || building.getBuildStartTime() > 0;
}

} // namespace

MenuCodes getBuildMenu(const MapId& id, const MenuCodes& defaultList)
{
    if (isInVisitCity())
        return {};
    // An id that the player does not own gets the caller's list unchanged, without any of the
    // edits below.
    const auto building = ownPlayer().getBuildByBid(id);
    if (!building)
        return defaultList;
    if (isEnding(*building))
        return {};
    MenuCodes codes = byKind(*building, defaultList.empty() ? building->getConfig().menu : defaultList);
    offerHourglass(codes, *building);
    // Done after the choice, so that it also reaches the lists written in this file.
    if (building->isLevelLimit())
        std::erase(codes, upgrade);
    if (building->getBid() != Ground::wallId)
        return codes;

    // Asking for a wall's menu has an effect during the tutorial: a placement under way is
    // cancelled.
    if (guideController().isInGuide()) {
        mapTools().buildCancel();
        return {};
    }
    if (mapTools().isRow())
        return {rotateRow, sell};
    // Taken out wherever it stood, so that it appears once, in front, and only for a wall in a
    // row.
    std::erase(codes, selectRow);
    return mapTools().isCanRow() ? MenuCodes{selectRow} + codes : codes;
}

MenuCodes getVisitMenu()
{
    const GameUser &me = ownPlayer(), &host = shownPlayer();
    const std::string& uid = host.getUid();
    // The relations are asked in order and the first that holds decides: his slave, his helper,
    // his friend, of his guild, a stranger. A friend who is also in the guild therefore gets
    // helpDefend too, if his city is his own.
    if (host.getSlaveInfo(UID()))
        return {revolt};
    if (me.getHelperOthers().contains(uid))
        return {endGarrison, changeGarrison};
    if (me.isMyFriend(uid))
        return host.checkCityIsMine() ? MenuCodes{spar, helpDefend} : MenuCodes{freeSlave};
    if (isInVisitCity() && sociatyModel().checkSameSociaty(uid))
        return {host.checkCityIsMine() ? spar : freeSlave};
    // Nothing to do outside a visit, with a player who is already a slave of this one, or with a
    // city that is not its owner's.
    if (!isInVisitCity() || me.getSlaveInfo(uid) || host.checkCityNotMine())
        return {};
    return {host.getSlaveUids().empty() ? occupy : robSlave};
}

} // namespace qv

/*
 * Works out how a button of a building's menu looks at this moment: picture, label, price,
 * countdown, and whether it is grey, refused or over. menuButtonOf looks the code up in two
 * parallel tables, asks priceOf for the cost and then lets a switch correct what depends on the
 * building's state or its hero. Nothing is kept between calls, so a bar that wants to stay true
 * has to ask again as time passes. Prices come from the own player's record, the building and its
 * config.
 */
#include "client/city/menu/menu_button.h"

#include "client/city/menu/menu_code.h"
#include "client/guide/guide.h"
#include "client/player/game_user.h"
#include "client/player/hero_model.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/constants.h"
#include "client/tables/config_help.h"
#include "client/tables/diamond_prices.h"

namespace qv
{

namespace
{

using namespace MenuCode;

constexpr int64_t firstLevelToReform = 6;
constexpr const char* reviveHourglass = "50003";

/// By code, five in a line.
constexpr std::string_view labels[] = {
    // clang-format off
    "",
    "1580", "2091", "1629", "2946", "",
    "2224", "2928", "1628", "1637", "2097",
    "2098", "1576", "1574", "2095", "2096",
    "2099", "1665", "1637", "2097", "1577",
    "2127", "1568", "1569", "2873", "1589",
    "1905", "1901", "1660", "", "2056",
    "2062", "1747", "", "2084", "3003",
    "3004", "3005", "3006", "2965", "3003",
    "3007", "3008", "2106", "2554", "3333",
    "1526", "3187", "2622", "3098", "3468",
    "3469", "3004", "item_50004", "1812", "fight_reward_offer",
    "1592", "1655", "build_altar_1001", "1812",
    // clang-format on
};
// A code indexes both tables, so an entry added to one alone would shift or overrun the other;
// this stops the build instead.
static_assert(std::size(labels) == MENU_LIST.size());

// Coin wins when both are given: 200 and 50 make 200 coin. With neither above zero the price is
// empty, which means none.
MenuPrice coinOrWood(int64_t coin, int64_t wood)
{
    return coin > 0 ? MenuPrice{"coin", coin} : wood > 0 ? MenuPrice{"wood", wood} : MenuPrice{};
}

// A wait that is already over gives the empty price, not 0 credits.
MenuPrice diamondsFor(int64_t seconds, std::string_view kind)
{
    return seconds > 0 ? MenuPrice{"credits", getDiamondsByNeedTime(static_cast<double>(seconds), kind)}
                       : MenuPrice{};
}

MenuPrice priceOf(int code, const BuildItemModel& building)
{
    const GameUser& me = ownPlayer();
    switch (code) {
    case upgrade:
        return coinOrWood(building.getUpgradeCoin(true), building.getUpgradeWood(true));
    case openMapBox:
    case openLandBox:
        return priceToOpen(building);
    // During the guide the amount is 0 but the thing stays "credits", so this is a price of
    // nothing rather than no price.
    case finishNow:
    case finishPrice:
        return {"credits", guideController().isInGuide() ? 0 : me.getCleanOneWorkerCost(building.mapId())};
    case ransom:
        return {"credits", me.getRedeem()};
    case speedUp:
        return {"credits", building.getSpeedNeed()};
    case speedUpAll: // its equals cost what it does
        // One building's need times the length of the list: a need of 5 with 3 entries makes 15.
        return {"credits", building.getSpeedNeed() *
                               std::ssize(me.getBuildByIDSameLv(building.getBid(), building.getLevel()))};
    case reform:
        return {"coin", building.getConfig().remould};
    case repair:
        // The growth prices are read only for a building that can still go up; for others the
        // amount is 0.
        return {"coin", building.isBuildCanUp() ? building.getConfig().growth.upgradePrice.at(1) : 0};
    case requestSoldiers:
        // The apply time is a moment on the server's clock, so the price follows what is left
        // until then and disappears once it has passed.
        return diamondsFor(me.getCountryApplyTime() - SERVERTIME(), "country");
    default:
        return {};
    }
}

// Both hourglass codes come here, and the building's state, not the code, decides the look: a busy
// one shows the hourglass of the work lines, an idle one that of its config.
void showHourglass(MenuButton& button, const BuildItemModel& building)
{
    button.picture =
        concat(building.isBusy() ? workLineHourglass : hourglassOf(building.getConfig()), ".png");
    button.label = building.isBusy()                 ? "build_button_1000"
                   : building.isBuildType("soldier") ? "build_button_1003"
                                                     : "build_button_1001";
}

void showSpeedUp(MenuButton& button, const BuildItemModel& building)
{
    // Busy is asked first, so a barracks under construction gets the label of the builders and not
    // that of its soldiers.
    button.label = building.isBusy()                 ? "build_button_1004"
                   : building.isBuildType("soldier") ? "build_button_1007"
                   : building.isBuildType("make")    ? "build_button_1005"
                                                     : "build_button_1006";
    // The boost of the builders counts while the building is busy, otherwise its own. At zero or
    // below the button reports itself as over.
    button.secondsLeft = building.isBusy() ? ownPlayer().getIsWorkerSpeed() : building.speedingTime();
    button.isGrey = true;
    button.isOver = button.secondsLeft <= 0;
}

// An altar without a hero passes null here, which counts as not dead.
void showHero(MenuButton& button, int code, const HeroModel* his)
{
    const bool isDead = his && !his->checkIsLive();
    if (code == hero) {
        button.label = !his ? "1655" : his->getLevel() >= globals().HERO_MAX_LEVEL ? "3098" : "2366";
    } else if (code == revive) {
        // Also true without a hero, so the price below is worked out only where there is one to
        // ask.
        button.isGrey = button.isOver = !isDead;
        if (isDead)
            button.price = ownPlayer().getResurrectionHourglassNum() > 0
                               ? MenuPrice{reviveHourglass, 1}
                               : diamondsFor(his->getRebornTime(), "resurrection");
    } else if (his) {
        // The first reason that holds is the one told, so a dead hero is reported as dead whatever
        // else applies. An empty key lets the press through.
        button.refusal = isDead                 ? "build_altar_tip_1001"
                         : his->isRewardOffer() ? "build_altar_tip_1000"
                         : his->isHome()        ? "build_altar_tip_1002"
                                                : "";
    }
}

} // namespace

// A box is priced like an upgrade. Otherwise the offer decides: a positive price in credits comes
// before the free item, a list of thing and amount, so a price of 0 with ["coin", 500] gives 500
// coin.
MenuPrice priceToOpen(const BuildItemModel& chest)
{
    if (chest.isBox())
        return coinOrWood(chest.getUpgradeCoin(true, true), chest.getUpgradeWood(true, true));
    const Value& offer = chest.getction();
    if (checkint(offer["price"]) > 0)
        return {"credits", checkint(offer["price"])};
    const Value& item = offer["freeConfig"]["item"];
    // Whatever is not "coin" in first place is taken for wood; without a list there is no price.
    return item.isList() ? MenuPrice{item[0] == "coin" ? "coin" : "wood", checkint(item[1])} : MenuPrice{};
}

MenuButton menuButtonOf(int code, const BuildItemModel& building)
{
    // Code 0, codes past the end of the tables and places without a picture give a plain grey
    // button. This has to come before the lookups, which do not check the index.
    if (code < 1 || code >= std::ssize(MENU_LIST) || MENU_LIST[static_cast<size_t>(code)].empty())
        return {.isGrey = true};
    MenuButton button{.picture = concat(MENU_LIST[static_cast<size_t>(code)], ".png"),
                      .label = std::string(labels[code]),
                      .price = priceOf(code, building)};
    switch (code) {
    case harvest:
        button.isGrey = building.getProduction() < 1;
        if (building.getBuildJob() == "wood")
            button.picture = "btn_harvest_1.png";
        break;
    case finishNow:
        // Once the work has ended there is nothing left to finish, so the menu needs building
        // anew.
        button.isOver = !building.isBusy();
        break;
    case speedUp:
        if (building.isBuildType("collect"))
            button.label = "build_button_1002";
        break;
    case productionHourglass:
    case workHourglass:
        showHourglass(button, building);
        break;
    case spedUp:
        showSpeedUp(button, building);
        break;
    case reform:
        // Level 5 gives 6 and greys the button below; from level 6 on it is 0, which stands for no
        // demand.
        button.neededLevel = building.getLevel() < firstLevelToReform ? firstLevelToReform : 0;
        break;
    case hero:
    case revive:
    case replaceHero:
        showHero(button, code, building.getHero().get());
        break;
    case atMaximum:
        button.isGrey = true;
        break;
    default:
        break;
    }
    // Has to follow the switch, which fills in both reasons; the |= keeps a grey that a case has
    // already set.
    button.isGrey |= !button.refusal.empty() || button.neededLevel > 0;
    return button;
}

std::string menuTitleOf(const BuildItemModel& building)
{
    const bool hasLevels = building.isBuildCanUp() && !building.isBox() && !building.isCountryAndNotOpened();
    return hasLevels ? formatText(ConfigHelp::getTipStr("build_menu_title"), building.getName(),
                                  building.getLevel())
                     : building.getName();
}

} // namespace qv

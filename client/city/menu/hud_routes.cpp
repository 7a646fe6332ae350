/*
 * Turns the names of HUD buttons and of places into calls that open a screen. menu_click() serves
 * the HUD and goToPlace() the links from other screens; each has its own table, and follow() looks
 * the name up. Buttons that a hint may point at go through followHint(), which takes the hint away
 * and tells the server, before their screen opens. The state they share with the HUD lies in
 * hudHints(), one for the session.
 */
#include "client/city/menu/hud_routes.h"

#include "client/army/army.h"
#include "client/battle/battle.h"
#include "client/channel/rpc_city.h"
#include "client/channel/rpc_slaves.h"
#include "client/city/menu/map_tools.h"
#include "client/city/menu/menu_actions.h"
#include "client/city/menu/menu_code.h"
#include "client/events/events.h"
#include "client/fight/fight.h"
#include "client/goals/goals.h"
#include "client/guide/guide.h"
#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/social_ways.h"
#include "client/modes/modes.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/settings/settings.h"
#include "client/shop/shop.h"
#include "client/social/social.h"
#include "client/works/works.h"

#include <map>

namespace qv
{

namespace
{

/// Whether the hint was there; the player has then followed it, and it does not come again.
bool followHint(bool& isShown, GameUser::GUIDE_SIGN_NUM sign)
{
    // Read and cleared at once, so that a second press neither reports the sign again nor opens
    // the guided way.
    if (!std::exchange(isShown, false))
        return false;
    hudHints().removeTipGuideUi();
    ownPlayer().tipGuideIsShow = false;
    RpcCode::slaveGuideSign(sign, 1);
    return true;
}

void toChat()
{
    constexpr int guildTab = 2;
    // Asked ahead of followHint(), which reports this very sign as done.
    const bool knowsFormation = ownPlayer().isGuideSignComplete(GameUser::COUNTRYARRAYGUIDESIGN);
    if (!followHint(hudHints().chatGuideShow, GameUser::COUNTRYARRAYGUIDESIGN))
        return addChatView();
    ownPlayer().countryEmBattleGuideStep = 1;
    ownPlayer().setChatindex(guildTab);
    // "array" is passed only to a player who followed the hint and had not completed the sign
    // before.
    addChatView(knowsFormation ? "" : "array");
}

void toShop()
{
    // The wish for a chest is used up here: 1 leads to the purple box, any other number but 0 to
    // the gold one. A hint on the free gift then stays for the next press.
    if (const int chest = std::exchange(globals().isOpenPurpleBoxGuide, 0); chest != 0)
        openShop("boxes", chest == 1 ? "purpleBox" : "goldBox");
    else if (followHint(hudHints().shopFreeShow, GameUser::SHOPFREEGUIDESIGN))
        openShop("dailyGift", "guideFree");
    else
        openShop();
}

/// His army, or the training of a new one.
void toSoldiers()
{
    // Decides only where the screen begins; both ways lead to the same call.
    const bool hasArmy = ownPlayer().getisHaveAvailablePerson() > 0;
    goToSoldierProduction({.mapStays = true, .isGoArmy = hasArmy});
}

/// Keys that wait are collected first; the next press opens the formations.
void toFormations()
{
    const bool isGuided = followHint(hudHints().arrayGuideShow, GameUser::ARRAYNOPRODUCTGUIDESIGN);
    if (isGuided)
        ownPlayer().arrayNotProductGuideStep = KeyGuide::atOverview;
    const int64_t keys = ownPlayer().getBoxKeyAvailable();
    // The animation waits for the server's answer, so it gets the number of keys by value, as
    // counted before they were collected.
    if (keys > 0)
        RpcCode::onYeeldKeyCode(withSession([keys] { hudHints().onGetKeyCartoon(keys); }));
    // With 3 keys and no hint the press only collects. With a hint it collects and opens as well,
    // since the tutorial goes on in the formations.
    if (keys <= 0 || isGuided)
        openFormations();
}

void toStore()
{
    // Without an item that the tutorial waits for, a default StoreItem leaves the choice of tab
    // and building open.
    const auto awaited = guideController().buildShopItem().value_or(GuideController::StoreItem{});
    openBuildStore(awaited.tab, awaited.buildingId);
    // A building or a row that is still being placed is given up, as the store may bring the next
    // one.
    mapTools().buildCancel();
    mapTools().buildCancelRowBuild();
}

void toNewPlayerTasks()
{
    // The step is read once, so that removing the frame and choosing the guided window go
    // together.
    const bool isGuided = ownPlayer().newPlayerSoldierUpGuideStep == SoldierGuide::claimTraining;
    if (isGuided)
        hudHints().removeGuideKuang();
    openNewPlayerTasks(isGuided ? CampGuide::soldiers : CampGuide::none);
}

using Routes = std::map<std::string_view, void (*)()>;

void follow(const Routes& routes, std::string_view name)
{
    // An unknown name is passed over in silence, on which menu_click() relies for names without an
    // action.
    if (const auto route = routes.find(name); route != routes.end())
        route->second();
}

} // namespace

HudHints& hudHints() { return session().get<HudHints>(); }

void menu_click(std::string_view name, int code, const MapId& building)
{
    // Built at the first press and kept. The keys view string literals, which live as long as the
    // program. The entries are plain functions that capture nothing, so what needs `code` or
    // `building` is handled below the table.
    static const Routes routes{
        {"activity", openActivities},
        {"array", toFormations},
        {"battle", [] { openPlayHub(); }},
        {"battle_country", toSoldiers},
        {"battle_country_0", [] { TipLayer::code("country_unopen"); }},
        {"build", toStore},
        {"chat", toChat},
        {"close_build_menu", closeBuildClick},
        {"contact", [] { openGuildOf({}); }},
        {"friend_list", [] { openFriendsView(); }},
        {"friends", [] { openFriendsView(); }},
        {"gift_bag", openGiftPacks},
        {"hero", [] { openHeroList(); }},
        {"hero_shop", openActivityShop},
        {"hs_exp_card", [] { openBenefits("exp"); }},
        {"hs_protect_time", [] { openBenefits("time"); }},
        {"hs_slave_state", [] { openBenefits("slave"); }},
        {"hs_vip", [] { openBenefits("vip"); }},
        {"mail", openMail},
        {"monarchInfo", [] { openProfile(isInVisitCity() ? VISIT_UID() : UID()); }},
        {"new_player_task", toNewPlayerTasks},
        {"open_menu", closeBuildClick},
        {"pack", openPack},
        {"rank", openRankings},
        {"season", [] { openSeason(); }},
        {"set", openSettings},
        {"shop", toShop},
        {"task", [] { openTasks(); }},
    };
    // "build_menu" and "map_build" are not in the table. A "map_build" with some other code
    // therefore ends in follow() and does nothing.
    if (name == "build_menu")
        menuClick(code, building);
    else if (name == "map_build" && code == MenuCode::cancelPlacing)
        mapTools().buildCancel();
    else if (name == "map_build" && code == MenuCode::confirmPlacing)
        mapTools().buildConfirm();
    else
        follow(routes, name);
}

void goToPlace(std::string_view target, const Value& a, const Value& b)
{
    static const Routes places{
        {"addCityDef", [] { openBuildStore("dec"); }},
        {"barracks", [] { goToSoldierProduction(); }},
        {"buildAltar", [] { openHeroList(); }},
        {"cage", [] { openPlayHub(PlayTab::slaves); }},
        {"guild", [] { openGuildOf({}); }},
        {"hero_shop", openActivityShop},
        {"infirmary", goToInfirmary},
        {"makeItem", [] { goMakeMaterialView(); }},
        {"pack", openPack},
        {"soldierLvUp", goSolderLevelUpView},
        {"training", [] { openPlayHub(PlayTab::training); }},
    };
    // The shop opens over the present windows; the other targets close them first.
    if (target == "shop")
        return openShop(a.textView());
    removeAllSceneChild();
    // What is neither the store nor in the table is taken for the id of a building. If the player
    // has no such building, or it has no window of its own, the screens are closed and none opens.
    if (target == "store")
        openBuildStore(a.textView(), checkint(b));
    else if (places.contains(target))
        follow(places, target);
    else
        buildInfo(MapId(std::string(target)));
}

} // namespace qv

/*
 * Builds the controls of a visit to another player's city and handles the theft of a friend's
 * soldiers. The constructor of VisitControls decides once, from friendship and guild, which
 * buttons show, and adds a StealPanel for a friend alone. The panel lists the host's soldiers. A
 * tap on one goes through steal(), which tests the limits here before it asks the server, and
 * stolen() then brings the label and the list up to date from the answer.
 */
#include "client/hud/visit_controls.h"

#include "client/channel/rpc_friends.h"
#include "client/channel/rpc_slaves.h"
#include "client/city/menu/menu_code.h"
#include "client/hud/hud.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/kit/rewards/claim.h"
#include "client/player/game_user.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/back_key.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "engine/layout/timeline.h"

namespace qv::hud
{
namespace
{

using ConfigHelp::getTipStr;

/// The key of the text that tells why he may not take so much population from there; 0 when he may.
int refusalToSteal(const GameUser& thief, const GameUser& victim, int64_t population)
{
    // The distance counts both ways and 3 itself is allowed: a thief of level 10 may take from
    // levels 7 to 13.
    constexpr int64_t mostLevelsApart = 3;
    if (std::abs(thief.getMainCityBuildLevel() - victim.getMainCityBuildLevel()) > mostLevelsApart)
        return 3455;
    // The first test that fails gives the message, so the order decides what he is told when
    // several limits are reached. In each an exact fit passes: room for 5 is enough for a soldier
    // of population 5.
    if (thief.getPersonCanAdd() < population)
        return 3454;
    if (thief.getStealPopulation() < population)
        return 3453;
    return victim.getStolenPopulation() < population ? 3452 : 0;
}

} // namespace

VisitControls::VisitControls(HomeView& home, std::function<void()> goHome)
    : home_(home), ui_(Layout::loadLayer("home/Layer_Home_Visit"))
{
    const GameUser& host = home.gameUser();
    const std::string uid = host.getUid();
    const bool isFriend = ownPlayer().isMyFriend(uid);
    // Equal ids alone don't make a guild mate: the player must be in a guild himself.
    const bool isMate = ownPlayer().isInSociaty() && ownPlayer().getMySociatyId() == host.getMySociatyId();
    ui_.addTo(*this);
    ui_.setVisible("menu_challenge", isFriend || isMate);
    ui_.setVisible("menu_firend", isFriend);
    ui_.setVisible("menu_box", isFriend && host.is_friend_box);
    // The flag is true for a button in the right half of the screen, so each moves according to
    // its own side.
    for (const std::string_view button : {"menu_challenge", "menu_box", "menu_back", "menu_firend"})
        GlobalLiuHaiMove(ui_.child(button), ui_.child(button).position().x > home.width() / 2);

    // Listeners hear of the departure before goHome() runs, which may be empty.
    const auto leave = [goHome] {
        GameEvent::dispatchEvent(GameEvent::EVENT_GO_HOME);
        if (goHome)
            goHome();
    };
    onPress("menu_back", leave);
    // The back key passes through setButtonInterval() just as a press of the button does.
    onBackKey(*this, [this, leave] { home_.setButtonInterval(leave); });
    onPress("menu_challenge", [this, uid] { home_.menu_click("build_menu", MenuCode::spar, MapId(uid)); });
    onPress("menu_firend", [this] { openFriendList(); });
    // Only the uid is captured, by value, so the claim needs nothing of these controls once it is
    // under way.
    onPress("menu_box", [uid] { claimUnseen(withSession([uid] { RpcCode::onFriendBoxCode(uid); })); });
    GameEvent::addEventListener(GameEvent::GAME_QV_RECEIVED_TREASURE_CHEST,
                                {this, [this] { ui_.setVisible("menu_box", false); }});
    ui_.timeline().play(Loop::Yes);
    boxCanOpen(ui_.child("chest"));

    if (isFriend)
        add(create<StealPanel>(uid)).setPosition(home.width() / 2, 0);
}

void VisitControls::onPress(std::string_view button, std::function<void()> action)
{
    addClickEventListenerNew(ui_.child(button), [this, action](Node&) { home_.setButtonInterval(action); },
                             {.sound = 27});
}

void VisitControls::openFriendList()
{
    // The button stays hidden while the list is open, so a second list can't be opened from it;
    // the callback brings it back.
    ui_.setVisible("menu_firend", false);
    hudWindows().friendList({this, [this] { ui_.setVisible("menu_firend", true); }});
}

// loot_ is built on ui_, so ui_ must stay declared before it in the class.
StealPanel::StealPanel(std::string uid)
    : uid_(std::move(uid)),
      ui_(Layout::loadNode("home/Node_Home_Steal_List")),
      loot_(ui_, {.row = "home/Node_Home_Steal_Item"}, std::bind_front(&StealPanel::fillCell, this))
{
    ui_.addTo(*this);
    ui_.onTap("btn", [this] { fold(); });
    ui_.onTap("btn_tip", [this] {
        const NodeRef button = ui_.child("btn_tip");
        CommonTipView::toggle(tip_, *getRunningScene(),
                              {.value = getTipStr("friend_1001"),
                               .posNode = button,
                               .touchNode = button,
                               .width = 300,
                               .anchorPointX = 0.7f,
                               .alignment = Align::Center});
    });
    showCapacity();

    std::vector<Loot> loot;
    // Without a host the panel stands with an empty list.
    if (const std::shared_ptr<GameUser> host = playerOf(uid_))
        for (const auto& [soldier, count] : host->getBeStolenSoldierList())
            loot.push_back({soldier, count, ownPlayer().getStealSoldiersLv(soldier)});
    // The negated level puts the highest first, and equal levels go by id: (level 5, id 1), (7,
    // 9), (7, 4) become 4, 9, 1.
    std::ranges::sort(loot, {}, [](const Loot& one) { return std::pair(-one.level, one.soldier); });
    loot_.show(std::move(loot));
}

void StealPanel::fillCell(Ui& cell, const Loot& loot)
{
    cell.put("cell", create<NodeIconView>(
                         NodeIconView::Params{.id = loot.soldier, .num = loot.count, .level = loot.level}));
    cell.onTap("cell", [this, soldier = loot.soldier] { steal(soldier); });
}

void StealPanel::showCapacity()
{
    const GameUser& thief = ownPlayer();
    // What is left to steal is never shown below 0.
    ui_.setText("btn", formatText(getTipStr(3456), std::max<int64_t>(thief.getStealPopulation(), 0),
                                  thief.getStealSoldiersAllPopulation()));
}

void StealPanel::fold()
{
    isFolded_ = !isFolded_;
    // A tap during the slide ends the running move, so two moves don't pull at the panel; the new
    // one starts from where it stands.
    stopAllActions();
    run(action::moveTo(0.2, {position().x, isFolded_ ? -132.f : 0}, ease::sineOut));
}

void StealPanel::steal(int64_t soldier)
{
    // The host is looked up again with each tap, since the panel keeps only his uid.
    const std::shared_ptr<GameUser> host = playerOf(uid_);
    if (!host)
        return;
    if (const int refusal = refusalToSteal(ownPlayer(), *host, ConfigHelp::getSoliderPopulation(soldier)))
        return TipLayer::code(refusal);
    // The row stays until the answer comes, for the server decides whether the theft succeeds.
    RpcCode::onStealSoldierCode(uid_, soldier,
                                {this, [this, soldier](const Value& answer) { stolen(soldier, answer); }});
}

void StealPanel::stolen(int64_t soldier, const Value& answer)
{
    // An answer without awards leaves the list and the label as they are.
    if (!answer.has("awards"))
        return;
    // The awards are keyed by the soldier's id written as text.
    const Value markers = Value::map({{"value1", answer["awards"][concat(soldier)].toInt()},
                                      {"value2", ConfigHelp::getConfigName(soldier)}});
    TipLayer::playWithPictures(ConfigHelp::getLangStr(3457, markers), ConfigHelp::getConfigIconHero(soldier),
                               "");
    showCapacity();
    // The whole row goes, whatever number the answer named.
    loot_.removeIf([soldier](const Loot& loot) { return loot.soldier == soldier; });
}

} // namespace qv::hud

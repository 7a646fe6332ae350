/*
 * Shows the zoomable map of side modes and decides what a tap on each place does. Hero town and
 * bounties depend on the player's own progress, the two combats on a schedule from the server, and
 * the sea stays locked. stateOf() is the one judge of a combat, used both for drawing and for
 * tapping, so the two follow the same rules. The places are redrawn when the schedule changes, a
 * battle ends or the server time is updated.
 */
#include "client/fight/activities/active_combat_view.h"

#include "client/battle/rpc_fight.h"
#include "client/fight/activities/time_limited_combat_view.h"
#include "client/fight/slave_looks.h"
#include "client/kit/ways/locks.h"
#include "client/modes/modes.h"
#include "client/player/game_user.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_help.h"
#include "engine/ui/zoom_view.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr float firstZoom = 0.71f;
constexpr float firstMiddle = 1010, belowSight = 50; // of the map; in design units on the screen

constexpr const char *heroTown = "active_1", *bounties = "active_2", *sea = "active_5";
constexpr std::pair<const char*, const char*> combats[] = {{"active_3", "exploration"},
                                                           {"active_4", "summoner_trial"}};

enum class CombatState { unscheduled, levelTooLow, outsideItsTime, open };

const Value& scheduleOf(const std::string& type) { return ownPlayer().getChallengeActivity()[type]; }

// The order of the checks decides which reason wins: a level that is too low comes before the
// time, so such a combat shows its lock even outside its hours. A level equal to the limit is
// enough, and both ends of the period are exclusive.
CombatState stateOf(const std::string& type)
{
    const Value& schedule = scheduleOf(type);
    if (schedule.entries().empty())
        return CombatState::unscheduled;
    if (checkint(schedule["main_city_level_limit"]) > ownPlayer().getMainCityBuildLevel())
        return CombatState::levelTooLow;
    const bool runs =
        checkint(schedule["start_time"]) < SERVERTIME() && SERVERTIME() < checkint(schedule["end_time"]);
    return runs ? CombatState::open : CombatState::outsideItsTime;
}

/// Says what opens it, when it is not.
bool mayEnter(record::Modes::Opening opening)
{
    // The message names the stage that is needed; the caller only has to stop on false.
    if (!opening.isOpen)
        showStageLock(formatText(getTipStr("activity_1000"), opening.stage));
    return opening.isOpen;
}

} // namespace

ActiveCombatView::ActiveCombatView(Ui& hub)
    : HubPage("interface/active/Layer_Active_Combat", hub),
      map_(Layout::loadNode("interface/active/Node_Active_Combat"))
{
    auto& view = ui.child<ZoomView>("bg");
    reachUnderCutout(view);
    const Size whole = map_.child("bg_2").size();
    view.setContentSize(whole);
    map_.addTo(view.content());
    // The larger ratio makes the map cover the view in both directions, so no edge shows at the
    // smallest zoom. For a view of 1280 x 640 and a map of 2000 x 1280 it is max(0.5, 0.64) =
    // 0.64.
    const float least = std::max(view.height() / whole.height, view.width() / whole.width);
    view.setZoomLimits(least, 1);
    const float zoom = std::max(least, firstZoom);
    // The screen distances are divided by the zoom to become map units. With a height of 640 and a
    // zoom of 0.71 the middle lies at (50 + 320) / 0.71, about 521.
    view.lookAt({firstMiddle, (belowSight + view.height() / 2) / zoom}, zoom);

    map_.onTap(heroTown, [] {
        if (mayEnter(ownPlayer().isOpenTrialTower()))
            GameEvent::dispatchEvent(GameEvent::ON_OPEN_HERO_TOWN);
    });
    map_.onTap(bounties, [] {
        if (mayEnter(ownPlayer().isOpenRewardTask()))
            openRewardOffer({});
    });
    for (const auto& [place, type] : combats)
        map_.onTap(place, [this, type] { openCombat(type); });
    map_.onTap(sea, [] { TipLayer::code(3141); });

    showPlaces();
    using namespace GameEvent;
    // The server time is among the events because combats open, close and count down without any
    // new schedule arriving.
    for (const std::string_view event :
         {EVENT_CHANGE_CHALLENGE_ACTIVITY, EVENT_QV_BATTLE_GAME_END, UPDATE_SERVERTIME})
        addEventListener(event, {this, &ActiveCombatView::showPlaces});
}

void ActiveCombatView::showPlaces()
{
    showLock(heroTown, !ownPlayer().isOpenTrialTower().isOpen);
    showLock(bounties, !ownPlayer().isOpenRewardTask().isOpen);
    showLock(sea, true);
    createTipNum(RewardOfferModel::getInstance().countFinished(),
                 map_.child(std::string(bounties) + "/tip_num"));
    for (const auto& [place, type] : combats)
        showCombat(place, type);
}

void ActiveCombatView::showLock(const std::string& place, bool isLocked)
{
    // A lock is only a look: the tap handlers stay in place, so a locked place can still say why.
    map_.setVisible(place + "/lock", isLocked);
    map_.child(place + "/title_bg").setGrey(isLocked ? Grey::Alone : Grey::None);
}

void ActiveCombatView::showCombat(const std::string& place, const std::string& type)
{
    // Only a low level shows the lock. The time label appears for an open combat, with what is
    // left, and for an unscheduled one, with a fixed text; outside its hours a combat shows
    // neither.
    const CombatState state = stateOf(type);
    const bool isOpen = state == CombatState::open;
    showLock(place, state == CombatState::levelTooLow);
    map_.setVisible(place + "/time", isOpen || state == CombatState::unscheduled);
    map_.setText(place + "/ttf_time",
                 isOpen ? timeLeftText(checkint(scheduleOf(type)["end_time"]) - SERVERTIME())
                        : getTipStr("activity_1007"));

    const Value& icon = scheduleOf(type)["icon"];
    map_.setVisible(place + "/icon_bg", !icon.isNone());
    // Stores the new icon and compares it with the old one in a single step, so that frequent
    // redraws build no new node for an unchanged icon. An icon that vanishes is stored as none,
    // and is therefore built again when it returns.
    if (std::exchange(iconsShown_[place], icon) != icon && !icon.isNone())
        map_.put(place + "/icon_bg", createItemIcon(icon).node, 16);
}

void ActiveCombatView::openCombat(const std::string& type)
{
    // The state is worked out afresh at the tap, as the period may have ended since the last
    // redraw. Being unscheduled and being outside the hours give the same message, and the window
    // opens only once the server has answered.
    const CombatState state = stateOf(type);
    if (state == CombatState::levelTooLow) {
        gotoMainCityUp(checkint(scheduleOf(type)["main_city_level_limit"]));
        return;
    }
    if (state != CombatState::open)
        return TipLayer::code("activity_1006");
    RpcCode::getTimeLimitedCombatInfo(
        type, {this, [type](const Value& answer) { showWindow<TimeLimitedCombatView>(type, answer); }});
}

} // namespace qv

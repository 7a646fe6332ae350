// What builders do to a building, a chest or a plot, and the show at its end.

#include "client/city/building/build_item_view.h"
#include "client/player/record/short_guides.h"

#include "client/channel/rpc_account.h"
#include "client/channel/rpc_items.h"
#include "client/city/building/building_marks.h"
#include "client/city/building/building_picture.h"
#include "client/guide/guide.h"
#include "client/kit/rewards/animation_controller_view.h"
#include "client/kit/rewards/reward.h"
#include "client/kit/rewards/reward_toasts.h"
#include "client/player/chest_finds.h"
#include "client/player/experience.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/text/labels.h"
#include "client/tables/config_help.h"
#include "client/tables/config_limits.h"
#include "client/tables/item_ids.h"
#include "engine/anim/figure.h"
#include "engine/scene/map_layer.h"

namespace qv
{

namespace
{

using namespace action;
using namespace GameEvent;
using SoundTypeQV::QUORVALE_EFFECT;

// The life of a floating text, and also the wait in showGains before the guide goes on.
constexpr double floatSeconds = 2;
constexpr Color levelGreen{146, 232, 36}, expBlue{150, 220, 255};

int endSound(const BuildItemModel& building)
{
    if (building.isBuildType("storage") || building.isBuildType("collect"))
        return building.getBuildJob() == "wood" ? 36 : 35;
    return building.isBuildType("soldier") ? 34 : 33;
}

/// Toasts and flights stand above all else, so they would cross a window, a battlefield or another's city.
bool isCityInSight()
{
    const SceneBase* scene = runningView();
    return scene && !scene->isInFightView() && scene->isNotPop() && VISIT_UID().empty();
}

/// Waits until he is back in the city.
void flyInSight(Node& from, const char* gain)
{
    // Looks again every second until the city is in sight. The pointer is kept for that long, so
    // gain must be a string literal or something else that outlives the wait.
    if (isCityInSight())
        AnimationControllerView::show(gain, {.startNode = from});
    else
        from.after(1, [&from, gain] { flyInSight(from, gain); });
}

void flyAll(const Value& awards, Node& from)
{
    // Unlike flyInSight, this drops the flights when the city is out of sight and does not catch
    // up on them later.
    if (!isCityInSight())
        return;
    for (const Reward& reward : readRewards(awards))
        if (const Value flight = flightOf(reward); !flight.isNone() && reward.count > 0)
            AnimationControllerView::show(flight, {.startNode = from});
}

/// Over a new main city, in the colours of a feast.
void lightFireworks(Node& marks, float top)
{
    constexpr struct {
        double after;
        Point at; // in heights of the city, from its foot
        Color color;
        float size;
    } rockets[] = {{0.3, {-0.55f, 0.9f}, {255, 84, 70}, 2.6f},  {0.6, {0.5f, 1.05f}, {90, 190, 255}, 2.8f},
                   {1.0, {0, 1.3f}, {255, 214, 50}, 3.4f},      {1.5, {-0.7f, 1.2f}, {110, 240, 110}, 2.7f},
                   {1.8, {0.7f, 0.8f}, {232, 110, 255}, 2.6f},  {2.3, {-0.2f, 1.1f}, {255, 140, 50}, 3},
                   {2.6, {0.35f, 1.35f}, {255, 255, 255}, 3.6f}};
    // The values are copied into each callback because it runs long after the loop. Places grow
    // with the city: at a top of 300, the first rocket bursts at (-165, 270).
    for (const auto& [after, at, color, size] : rockets)
        marks.after(after, [&marks, place = at * top, color = color, size = size] {
            Figure& rocket = playEffect(marks, "anim_firework", place);
            rocket.setColor(color);
            rocket.setScale(size);
            SoundTypeQV::playSound("firework");
        });
}

} // namespace

void BuildItemView::floatText(const std::string& text, Color color)
{
    // On the map, since a cleared plot goes at once.
    Label& label = (parent() ? *parent() : *this).add(LabelTTFDisplay(text, 80), 10000);
    setMapLayer(label, MapLayer::Mark);
    label.setTextColor(color);
    label.setOutline({43, 23, 18}, 8);
    // Goes from the marks' space through the world to that of the label's parent, so the label
    // must already have been added.
    label.setPosition(label.parent()->toLocal(marks_->toWorld({0, marks_->top() + 40})));
    label.setScale(0.5f);
    // The three run side by side: it grows for 0.2 seconds, rises 160 over two, and fades during
    // the second of these before removing itself.
    label.run(scaleTo(0.2, 1, ease::backOut));
    label.run(moveBy(floatSeconds, {0, 160}, ease::sineOut));
    label.run(sequence(delay(floatSeconds / 2), fadeOut(floatSeconds / 2), removeSelf()));
}

// --- buildings ---------------------------------------------------------------------------------------------

void BuildItemView::changeBuildCreateStyle()
{
    // A level that takes no time has nothing to wait for, so it is not shown as saving.
    // buildUpgrade, followWork and animationUpgrade clear the flag.
    isSaving_ = model_->getLevelTime() > 0;
    showState();
}

void BuildItemView::buildUpgrade()
{
    if (!model_->isBuildType("dec"))
        QUORVALE_EFFECT(SoundTypeQV::sec32);
    isSaving_ = false;
    isWorking_ = !isChestOrPlot(*model_); // also when the answer came so late that the work is over
    setName(mapId().text());
    tick();
}

// Acts on the change from busy to idle. isWorking_ remembers that work was seen, and finishWork
// clears it, so further calls on an idle building do nothing.
void BuildItemView::followWork()
{
    if (model_->isBusy()) {
        isWorking_ = true;
        isSaving_ = false;
    } else if (isWorking_) {
        finishWork(true);
    }
}

void BuildItemView::endUpgrading()
{
    // Plots must be asked about first, since isChestOrPlot holds for them too and would send them
    // down the chests' path.
    if (model_->isBuildType("land"))
        return followPlot();
    if (isChestOrPlot(*model_))
        return setBoxTimeToGo();
    showState();
    // A call that comes while the work still runs only redraws, and one after the end finds
    // isWorking_ cleared.
    if (isWorking_ && !model_->isBusy())
        finishWork(false);
}

// isNatural is true when followWork saw the time run out, and false when endUpgrading ended the
// work. Only the natural end asks for fresh user data and can open the altar's menu.
void BuildItemView::finishWork(bool isNatural)
{
    // Cleared before anything is raised, so a listener that leads back to endUpgrading or
    // followWork cannot finish the same work twice.
    isWorking_ = false;
    animationUpgrade();
    if (!isMine())
        return;
    const bool isCity = model_->isCity();
    if (isNatural)
        RpcCode::onRequestUpdateUserdataHandle(1);
    if (guideController().isInGuide())
        guideController().removeGuideLayer();
    // The callback borrows locals by reference, so it has to run before this method returns.
    raiseAfter([&] { // a listener may remove this
        dispatchFEA(CityCommand::CloseMenu, mapId());
        const auto summonStep = ownPlayer().newPlayerHeroSummonGuideStep;
        const bool opensMenu =
            isNatural && summonStep == HeroGuide::hurryAltar; // the guide to a hero leads on from there
        if (opensMenu || summonStep == HeroGuide::openAltar)
            hintAtSummonButton();
        if (opensMenu) {
            // Open windows are closed first, then the building is clicked and its menu opened, so
            // the menu does not end up behind them.
            if (const auto scene = runningView())
                scene->closeAllPopView();
            clickAction();
            dispatchFEA(CityCommand::OpenMenu, mapId(), model_->getConfig().menu);
        }
        dispatchEvent(EVENT_BUILD_BUILD_OR_UP_COMPLETE, Value::map({{"isCity", isCity}}));
        dispatchEvent(EVENT_CLEAN_ONE_WORK_LINE, Value::map({{"isCom", true}, {"isCity", isCity}}));
    });
}

void BuildItemView::animationUpgrade()
{
    isSaving_ = false;
    setName(mapId().text());
    showState();
    Figure& burst = playEffect(*marks_, "anim_rewards", {0, picture_->top() / 2});
    // The burst grows with the ground covered: one tile gives 1.1, three give 2.1.
    burst.setScale(0.6f + 0.5f * static_cast<float>(numTiles()));
    picture_->setScale(1.12f, 0.8f);
    picture_->run(scaleTo(0.4, 1, ease::backOut));
    QUORVALE_EFFECT(SoundTypeQV::sec21);
    after(0.15, [sound = endSound(*model_)] { QUORVALE_EFFECT(sound); }); // a wall was set down just now
    // A new building has no level text and no fireworks, so its gains show at once. From level 2
    // on they wait a second, since both texts start from the same spot.
    if (model_->getRealLevel() <= 1)
        return showGains();
    if (model_->isCity())
        lightFireworks(*marks_, picture_->top());
    floatText(formatText(ConfigHelp::getTipStr(3119), model_->getRealLevel()), levelGreen);
    after(1, [this] { showGains(); });
}

void BuildItemView::showGains()
{
    if (!isMine())
        return;
    if (model_->getBuildExp() > 0) {
        floatText(concat("+", withExperienceBonus(model_->getBuildExp())), expBlue);
        flyInSight(*this, "exp");
        // The guide goes on when the text with the experience has faded.
        after(floatSeconds, [] { guideController().buildShopItemEnd(); });
    }
    if (model_->getCurrentLevelCityDefAdd() > 0)
        flyInSight(*this, "chengfang");
    if (model_->getCurrentLevelPersonAdd() > 0)
        flyInSight(*this, "renkou");
}

// --- chests: they open when their time is up and the server has dropped them, in either order -------------

void BuildItemView::followChest()
{
    if (isReported_)
        return;
    if (model_->isBusy()) {
        // A chest that is not a box can be put back to waiting after its time had seemed up. A box
        // keeps hasRunOut_ even if the model is busy again.
        if (!model_->isBox() && std::exchange(hasRunOut_, false)) // the server says that it takes longer
            showState();
        return;
    }
    // A chest without a start time or duration is idle too, but it has not run out; only a drop
    // from the server ends that one.
    const bool wasBegun = model_->getBuildStartTime() > 0 && model_->countdown().build_cd > 0;
    if (!hasRunOut_ && (wasBegun || isDropped_))
        setBoxTimeToGo();
}

// Also reached when the server is still to drop the chest. reportChest then only closes the menu,
// and setBoxOpenByCode comes back here once the drop arrives.
void BuildItemView::setBoxTimeToGo()
{
    hasRunOut_ = true;
    showState();
    reportChest();
}

void BuildItemView::setBoxOpenByCode(const Event& event)
{
    // The event names the chest either by its whole map id or by a treasure number, from which the
    // id of a box is made.
    const MapId dropped = event.fields.has("bid") ? MapId(event["bid"].toText())
                                                  : MapId(BoxBuildId, checkint(event["treasureId"]));
    if (dropped != mapId() || !isMine()) // a visited city's chests have the same ids
        return;
    isDropped_ = true;
    const bool isBought = event.fields.has("awards");
    // Kept before the report goes out, so that burstChest finds these awards when the chest is
    // opened.
    if (isBought)
        chestFinds().opening[mapId()] = Value::map({{"awards", event["awards"]}});
    // A bought chest need not wait for its time. Otherwise an early drop is only remembered, and
    // followChest picks it up when the time is up.
    if (hasRunOut_ || isBought)
        setBoxTimeToGo();
}

void BuildItemView::reportChest()
{
    raiseAfter([&] {
        dispatchFEA(CityCommand::CloseMenu, mapId());
        // isReported_ is set only if the chest has been dropped, and before the event goes out, so
        // the event is raised once even when a listener leads back here.
        if (isDropped_ && !std::exchange(isReported_, true))
            dispatchEvent(EVENT_QV_CITY_MAP_BOX_LIST_LOST,
                          Value::map({{"treasureId", model_->treasureId}, {"bid", mapId().value()}}));
    });
}

void BuildItemView::openMapBox(const Value& awards)
{
    // Both flags are set so that followChest leaves the chest alone while it opens.
    hasRunOut_ = isReported_ = true;
    stopFeedback();
    Value& finds = chestFinds().opening[mapId()];
    // With empty awards the entry stays as the push left it, or empty if none has come, and
    // burstChest then waits.
    if (!awards.empty())
        finds = Value::map({{"awards", awards}});
    constexpr int mostTries = 10;
    burstChest(mostTries);
}

/// What has arrived comes in a push, which an answer may overtake.
void BuildItemView::burstChest(int tries)
{
    Value found = chestFinds().opening[mapId()];
    // Ten tries 0.1 seconds apart give the push about a second; after that the awards known to the
    // model are used.
    if (found.isNone() && tries > 0) {
        after(0.1, [this, tries] { burstChest(tries - 1); });
        return;
    }
    if (found.isNone())
        found.set("awards", model_->box_awards);
    chestFinds().opening.erase(mapId());
    // Finds made while he is elsewhere are kept in unseen instead of being shown over another
    // scene.
    if (isCityInSight())
        tellOfFinds(found);
    else
        chestFinds().unseen.push(found);
    // The city forgets the chest at once, while its node stays for the opening and then fades and
    // removes itself.
    owner().buildings.erase(mapId());
    QUORVALE_EFFECT(SoundTypeQV::sec59);
    picture_->openChest([this] { run(sequence(delay(0.2), fadeOut(0.25), removeSelf())); });
}

void BuildItemView::tellOfFinds(const Value& found)
{
    for (const auto& [id, count] : found["awards"].entries())
        if (count.toInt() > 0)
            RewardViewBarrage::show(id, count);
    // A resource that met its limit gets a message of its own: the key wood becomes max_wood.
    for (const Value::Entry& resource : found["awardLimit"].entries())
        RpcCode::tellStorageFull(concat("max_", resource.key));
    flyAll(found["awards"], *this);
}

// --- plots: they are cleared when the server has pushed their chest ----------------------------------------

void BuildItemView::followPlot()
{
    if (isReported_)
        return;
    // The push is looked up by the plot's own number and counts only in the player's own city.
    const bool isCleared = isMine() && ownPlayer().getIsPushLandBox(model_->landId);
    // Lets a plot through when its time runs out and again when the push has come, but not in
    // between. A push that comes early clears the plot even while it is busy.
    if (!isCleared && (model_->isBusy() || hasRunOut_))
        return;
    hasRunOut_ = true;
    // Stays false when only the time is up, so that later calls still look for the push.
    isReported_ = isCleared;
    showState();
    raiseAfter([&] {
        dispatchFEA(CityCommand::CloseMenu, mapId());
        if (isCleared)
            completionLanding();
    });
}

void BuildItemView::completionLanding()
{
    // A plot without experience in the table skips the text and this flight, but still goes
    // through the steps below.
    if (const int64_t exp = checkint(ConfigHelp::getExpandLandByLevel(model_->landId)["exp"]); exp > 0) {
        floatText(concat("+", withExperienceBonus(exp)), expBlue);
        flyAll(Value::map({{"exp", exp}}), *this);
    }
    flyAll(model_->box_awards, *this);
    QUORVALE_EFFECT(SoundTypeQV::sec34);
    dispatchEvent(EVENT_CLEAN_ONE_WORK_LINE, Value::map({{"isCom", true}}));
    dispatchEvent(EVENT_BUILD_BUILD_OR_UP_COMPLETE);
    RpcCode::onRequestUpdateUserdataHandle(1);
    dispatchEvent(GAME_QV_CUSTOM_CITY_EXTEND_LAND, Value::map({{"bid", model_->landId}}));
    // Comes last because the plot may be removed by it; the id is copied so that it stays valid
    // for the handler even then.
    onPlotCleared(MapId(mapId()));
}

} // namespace qv

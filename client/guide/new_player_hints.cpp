/*
 * Adds the signs of two short guides, one for heroes and one for soldiers, to reward pop-ups and
 * to the city. Which sign appears depends on the player's two step counters, which are read afresh
 * at each call and not changed here. hintAtRewards() hooks the first three functions into the
 * reward views; the others are called directly and pass views from newPlayerViews() to
 * showOverCity(). Where both guides could apply, the hero's goes first.
 */
#include "client/guide/new_player_hints.h"

#include "client/channel/rpc_slaves.h"
#include "client/guide/guide.h"
#include "client/guide/side/side_step.h"
#include "client/kit/animate_figures.h"
#include "client/kit/rewards/reward_hints.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"

namespace qv
{

namespace
{

int heroStep() { return ownPlayer().newPlayerHeroSummonGuideStep; }
int soldierStep() { return ownPlayer().newPlayerSoldierUpGuideStep; }

// Runs when a reward pop-up opens, with the button that confirms it. Outside the listed steps of
// both guides it adds nothing.
void popUpOpened(Node& popUp, Node& confirm)
{
    // Kept in a variable because it decides twice below which guide the pop-up belongs to.
    const bool ofHero = heroStep() == HeroGuide::takeKeys || heroStep() == HeroGuide::chestOpened ||
                        heroStep() == HeroGuide::goToAltar;
    if (heroStep() == HeroGuide::takeKeys)
        RpcCode::slaveGuideSign(GameUser::CITYtHREEAWARDSIGN, 1);
    if (ofHero || soldierStep() == SoldierGuide::takeKeys || soldierStep() == SoldierGuide::goToAcademy)
        guideArrowAction(true, ArrowDirection::Under, 90) // above it lie the rewards
            .addTo(confirm)
            .setPosition(confirm.width() - 15, confirm.height() / 2);
    // The choice by `ofHero` keeps the soldiers' chest out while the hero's guide is at one of its
    // steps here. The view may be missing, and then the pop-up stays as it is.
    if (ofHero ? heroStep() == HeroGuide::chestOpened : soldierStep() == SoldierGuide::chestOpened)
        if (auto box = newPlayerViews().purpleBox(ofHero ? "goldBox" : "purpleBox"))
            popUp.add(std::move(box));
}

void handOver(std::string_view guide)
{
    GameEvent::dispatchEvent(GameEvent::GAME_QV_NEW_PLAYER_TASK_GUIDE_EVENT,
                             Value::map({{"guideType", guide}}));
}

void popUpClosed()
{
    // Needs no check of its own, since the controller ignores steps that are not awaited.
    guideController().stepManage({GuideType::closeReward, GuideType::pointToTasks});
    if (ownPlayer().isCurrentSlaveGuide)
        GameEvent::dispatchEvent(GameEvent::Event_QV_SLAVE_GUIDE, Value::map({{"type", "box"}}));

    // Only one branch runs for each closed pop-up. After the chest the guide goes on with a mask,
    // which gets no target here; at the last step of each chain the event hands over to whoever
    // listens.
    if (heroStep() == HeroGuide::chestOpened)
        showOverCity(newPlayerViews().heroMask({}, HeroGuide::chestOpened, {}));
    else if (heroStep() == HeroGuide::goToAltar)
        handOver("hero");
    else if (soldierStep() == SoldierGuide::chestOpened)
        showOverCity(newPlayerViews().soldierMask({}, SoldierGuide::chestOpened, {}));
    else if (soldierStep() == SoldierGuide::goToAcademy)
        handOver("soldier");
}

void keysShown(Node& chest, Callback<> hide)
{
    // Leaves at once unless one of the guides waits for the keys, so below a step that is not the
    // hero's must be the soldiers'.
    if (heroStep() != HeroGuide::takeKeys && soldierStep() != SoldierGuide::takeKeys)
        return;
    QuorvaleAnimate::createGuideLight(chest);
    // `hide` is passed on as the mask's callback, and the chest serves both as the mask's target
    // and as the node to show it for.
    showOverCity(heroStep() == HeroGuide::takeKeys
                     ? newPlayerViews().heroMask(chest, HeroGuide::takeKeys, hide)
                     : newPlayerViews().soldierMask(chest, SoldierGuide::takeKeys, hide),
                 chest);
}

} // namespace

NewPlayerViews& newPlayerViews() { return session().get<NewPlayerViews>(); }

// The three are matched by position, so their order must stay that of the fields in rewardHints().
// Assigning replaces earlier hooks, so a second call adds nothing twice.
void hintAtRewards() { rewardHints() = {popUpOpened, popUpClosed, keysShown}; }

bool showHeroGuideMask(NodeRef target, int step, Callback<> onDone)
{
    return showOverCity(newPlayerViews().heroMask(target, step, onDone), target);
}

bool showSoldierGuideMask(NodeRef target, int step, Callback<> onDone)
{
    return showOverCity(newPlayerViews().soldierMask(target, step, onDone), target);
}

bool showHeroSkillHint(NodeRef badge, const std::string& words, Callback<> onDone)
{
    return showOverCity(newPlayerViews().heroSkill(badge, words, onDone), badge);
}

void hintAtSummonButton()
{
    // The summon hint does not look at the hero's step itself, unlike hintAtMenuButton(), so the
    // caller has to choose the moment.
    if (const NodeRef scene = getRunningScene())
        scene->after(0.3, [] { showHeroGuideMask({}, HeroGuide::openAltar); });
}

void hintAtMenuButton()
{
    // The step is read now and not again after the 0.3 seconds, so the mask belongs to the step at
    // the time of the call. Without a running scene neither branch is taken.
    if (const NodeRef scene = getRunningScene(); scene && heroStep() == HeroGuide::hurryAltar)
        scene->after(0.3, [] { showHeroGuideMask({}, HeroGuide::hurryAltar); });
    else if (scene && soldierStep() == SoldierGuide::openAcademy)
        scene->after(0.3, [] { showSoldierGuideMask({}, SoldierGuide::openAcademy, {}); });
}

} // namespace qv

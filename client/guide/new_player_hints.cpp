#include "client/guide/new_player_hints.h"

#include "client/channel/rpc_slaves.h"
#include "client/guide/guide.h"
#include "client/guide/side/side_step.h"
#include "client/kit/animate_figures.h"
#include "client/kit/rewards/reward_hints.h"
#include "client/player/game_user.h"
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

void popUpOpened(Node& popUp, Node& confirm)
{
    const bool ofHero = heroStep() == 3 || heroStep() == 5 || heroStep() == 7;
    if (heroStep() == 3)
        RpcCode::slaveGuideSign(GameUser::CITYtHREEAWARDSIGN, 1);
    if (ofHero || soldierStep() == 2 || soldierStep() == 5)
        guideArrowAction(true, ArrowDirection::Under, 90) // above it lie the rewards
            .addTo(confirm)
            .setPosition(confirm.width() - 15, confirm.height() / 2);
    if (ofHero ? heroStep() == 5 : soldierStep() == 3)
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
    if (guideController().isInGuide() && guideController().isInStep(GuideType::goToWalls))
        GameEvent::dispatchEvent(GameEvent::EVENT_GUIDE_CLOSE_TASK);
    guideController().stepManage({GuideType::closeReward, GuideType::pointToTasks});
    if (ownPlayer().isCurrentSlaveGuide)
        GameEvent::dispatchEvent(GameEvent::Event_QV_SLAVE_GUIDE, Value::map({{"type", "box"}}));

    if (heroStep() == 5)
        showOverCity(newPlayerViews().heroMask({}, 5, {}));
    else if (heroStep() == 7)
        handOver("hero");
    else if (soldierStep() == 3)
        showOverCity(newPlayerViews().soldierMask({}, 3, {}));
    else if (soldierStep() == 5)
        handOver("soldier");
}

void keysShown(Node& chest, Callback<> hide)
{
    if (heroStep() != 3 && soldierStep() != 2)
        return;
    QuorvaleAnimate::createGuideLight(chest);
    showOverCity(heroStep() == 3 ? newPlayerViews().heroMask(chest, 3, hide)
                                 : newPlayerViews().soldierMask(chest, 2, hide),
                 chest);
}

} // namespace

NewPlayerViews& newPlayerViews() { return session().get<NewPlayerViews>(); }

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
    if (const NodeRef scene = getRunningScene())
        scene->after(0.3, [] { showHeroGuideMask({}, 11); });
}

void hintAtMenuButton()
{
    constexpr int toHurry = 10, toStudy = 6;
    if (const NodeRef scene = getRunningScene(); scene && heroStep() == toHurry)
        scene->after(0.3, [] { showHeroGuideMask({}, toHurry); });
    else if (scene && soldierStep() == toStudy)
        scene->after(0.3, [] { showSoldierGuideMask({}, toStudy, {}); });
}

} // namespace qv

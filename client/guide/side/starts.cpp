/*
 * Decides which newcomer's guide is due and starts it. checkNewcomerGuides asks in a fixed order:
 * purple chest, hero, golden chest, soldiers; the first that fits is started and the rest wait for
 * a later check. The chests and the hero get a hole over the city, while the soldiers begin with a
 * mere hint at the board's button, which keeps nothing from being touched.
 */
#include "base/text.h"
#include "client/city/city.h"
#include "client/guide/camp/camp_tasks.h"
#include "client/guide/guide.h"
#include "client/guide/models/army_hints.h"
#include "client/guide/models/hole_signs.h"
#include "client/guide/side/chest_guide.h"
#include "client/guide/side/side_step.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_help.h"
#include "client/tables/guide_type.h"
#include "client/tables/rows/build_row.h"

namespace qv
{

namespace
{

constexpr int64_t keysForChest = 100, grownCity = 4;
constexpr int64_t trainSoldiersTask = 11; // of the camp

bool isDone(GameUser::GUIDE_SIGN_NUM sign) { return ownPlayer().isGuideSignComplete(sign); }

/// The first phases of his nation's city are done, and the reward waits.
bool hasCityReward()
{
    constexpr int64_t stars = 2;
    // The achievement's id is a base number plus the number of the nation, so each nation has its
    // own.
    const TaskModel* city =
        ownPlayer().getAchievementById(GuideType::achievementOfCity + ownPlayer().getNationId());
    // Exactly two stars: with one it is too early, and with three this is no longer the reward
    // meant.
    return city && city->getStarNum() == stars && city->isCanReward();
}

record::Building freeAcademy()
{
    const auto academies = ownPlayer().getBuildByType("lvUp");
    // Gives null both when there is no academy and when all of them are at work.
    const auto free = std::ranges::find_if(academies, [](const auto& each) { return !each->isBusy(); });
    return free == academies.end() ? nullptr : *free;
}

/// Words and an arrow at the board's button, until he presses it.
void pointAtBoard(const BuildItemModel& academy)
{
    const NodeRef button = findOnScreen("btn_new_player_task");
    SceneBase* scene = runningView();
    // Leaves before anything is changed, so the counter stays at 0 and a later check can try
    // again.
    if (!button || !scene)
        return;
    hudHints().removeTipGuideUi();
    // No longer 0, which keeps the next check from starting the hint a second time.
    ownPlayer().newPlayerSoldierUpGuideStep = SoldierGuide::claimTraining;
    ownPlayer().tipGuideIsShow = true;
    // The academy's name is filled in now and the finished text copied into the callback, so the
    // building itself is not needed later.
    const std::string words =
        formatText(ConfigHelp::getTipStr("yindao_1007"), ConfigHelp::getConfigText(academy.getConfig().name));
    const NodeRef frame = showHole({.target = button,
                                    .veil = HoleStep::Veil::none,
                                    .touch = HoleStep::Touch::none,
                                    .decorate =
                                        [words](Node& signs, Rect hole) {
                                            pointAtHole(signs, hole);
                                            noteBeside(signs, hole, words);
                                        }},
                                   scene);
    // Leaves the way to take this frame down with the hints. The old hint is removed further up,
    // before its remover is replaced here.
    hudHints().removeGuideKuang = withSession([frame] { NodeTool::remove(frame); });
}

} // namespace

void startPurpleBoxGuide() { startChestGuide(false, false); }

void checkNewcomerGuides()
{
    GameUser& me = ownPlayer();
    // At level 4 the newcomer's time is over; level 3 still passes.
    if (me.getMainCityBuildLevel() >= grownCity || !me.getTrainingCampIsShow())
        return;
    const record::GoalProgress soldiers = campProgress(trainSoldiersTask);
    // The purple chest wants the task's reward taken, the hint for soldiers wants it still
    // waiting. So the two cannot be due in the same check.
    if (me.getPurpleBoxKey() >= keysForChest && !isDone(GameUser::PURPLEBOXGUIDESIGN) &&
        soldiers.state == GoalState::Rewarded) {
        hudHints().removeTipGuideUi();
        return startChestGuide(false);
    }
    if (me.newPlayerHeroSummonGuideStep == 0 && !isDone(GameUser::CITYtHREEAWARDSIGN) && hasCityReward()) {
        hudHints().removeTipGuideUi();
        showHeroGuideMask(findOnScreen("btn_task"), HeroGuide::openTasks);
        return;
    }
    // Here the sign has to be set, while the hero's guide above needs it unset, so the golden
    // chest comes after that reward.
    if (me.getGoldBoxKey() >= keysForChest && isDone(GameUser::CITYtHREEAWARDSIGN) &&
        !isDone(GameUser::GOLDBOXOPENSIGN)) {
        hudHints().removeTipGuideUi();
        // If the hero's guide stands at the chest, the tutor has spoken already, and this one
        // begins at the shop's button.
        const bool hasBeenTold = me.newPlayerHeroSummonGuideStep == HeroGuide::openChest;
        return startChestGuide(true, !hasBeenTold);
    }
    if (me.newPlayerSoldierUpGuideStep == 0 && !isDone(GameUser::PURPLEBOXGUIDESIGN) &&
        soldiers.state == GoalState::Complete)
        if (const record::Building academy = freeAcademy())
            pointAtBoard(*academy);
}

} // namespace qv

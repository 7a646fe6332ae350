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
#include "client/tables/current.h"
#include "client/tables/rows/build_row.h"

namespace qv
{

using ConfigHelp::getConfigText;
using ConfigHelp::getTipStr;

namespace
{

constexpr int64_t keysForChest = 100, grownCity = 4;
enum CampTask { openGoldChest = 8, buildAltar, buildAcademy = 11, openPurpleChest, raiseSoldiers };

bool isDone(GameUser::GUIDE_SIGN_NUM sign) { return ownPlayer().isGuideSignComplete(sign); }

/// The first phases of his nation's city are done, and the reward waits.
bool hasCityReward()
{
    constexpr int64_t ofHumanCity = 64, stars = 2;
    const TaskModel* city = ownPlayer().getAchievementById(ofHumanCity + ownPlayer().getNationId());
    return city && city->getStarNum() == stars && city->isCanReward();
}

record::Building freeAcademy()
{
    const auto academies = ownPlayer().getBuildByType("lvUp");
    const auto free = std::ranges::find_if(academies, [](const auto& each) { return !each->isBusy(); });
    return free == academies.end() ? nullptr : *free;
}

CampOffer offerOf(CampTask task) { return campOffer(tableOf<TrainingCampRow>().at(task)); }

/// The step of the guide to a hero that waits on the board, also after a break; 0: none.
int heroStepOnBoard()
{
    if (!isDone(GameUser::GOLDBOXOPENSIGN) || offerOf(buildAltar) != CampOffer::Go)
        return 0;
    return offerOf(openGoldChest) == CampOffer::Claim ? HeroGuide::claimChest : HeroGuide::goToAltar;
}

/// Likewise, of the guide to better soldiers.
int soldierStepOnBoard()
{
    if (!isDone(GameUser::PURPLEBOXGUIDESIGN))
        return offerOf(buildAcademy) == CampOffer::Claim ? SoldierGuide::claimTraining : 0;
    if (offerOf(raiseSoldiers) != CampOffer::Go)
        return 0;
    return offerOf(openPurpleChest) == CampOffer::Claim ? SoldierGuide::claimChest
                                                        : SoldierGuide::goToAcademy;
}

/// Words and an arrow at the board's button, until he presses it.
void pointAtBoard(const std::string& words, int& counter, int step)
{
    const NodeRef button = findOnScreen("btn_new_player_task");
    SceneBase* scene = runningView();
    if (!button || !scene)
        return;
    hudHints().removeTipGuideUi();
    counter = step;
    ownPlayer().tipGuideIsShow = true;
    const NodeRef frame = showHole({.target = button,
                                    .veil = HoleStep::Veil::none,
                                    .touch = HoleStep::Touch::none,
                                    .decorate =
                                        [words](Node& signs, Rect hole) {
                                            pointAtHole(signs, hole);
                                            noteBeside(signs, hole, words);
                                        }},
                                   scene);
    hudHints().removeGuideKuang = withSession([frame] { NodeTool::remove(frame); });
}

} // namespace

void startPurpleBoxGuide() { startChestGuide(false, false); }

void checkNewcomerGuides()
{
    GameUser& me = ownPlayer();
    if (me.getMainCityBuildLevel() >= grownCity || !me.getTrainingCampIsShow())
        return;
    if (me.getPurpleBoxKey() >= keysForChest && !isDone(GameUser::PURPLEBOXGUIDESIGN) &&
        offerOf(buildAcademy) == CampOffer::Claimed) {
        hudHints().removeTipGuideUi();
        return startChestGuide(false);
    }
    if (me.newPlayerHeroSummonGuideStep == 0 && !isDone(GameUser::CITYtHREEAWARDSIGN) && hasCityReward()) {
        hudHints().removeTipGuideUi();
        showHeroGuideMask(findOnScreen("btn_task"), HeroGuide::openTasks);
        return;
    }
    if (me.getGoldBoxKey() >= keysForChest && isDone(GameUser::CITYtHREEAWARDSIGN) &&
        !isDone(GameUser::GOLDBOXOPENSIGN)) {
        hudHints().removeTipGuideUi();
        const bool hasBeenTold = me.newPlayerHeroSummonGuideStep == HeroGuide::openChest;
        return startChestGuide(true, !hasBeenTold);
    }
    if (shownHole()) // it has pointed there already
        return;
    if (const int step = heroStepOnBoard(); step != 0 && me.newPlayerHeroSummonGuideStep == 0)
        return pointAtBoard(getTipStr("yindao_1006"), me.newPlayerHeroSummonGuideStep, step);
    if (const int step = soldierStepOnBoard(); step != 0 && me.newPlayerSoldierUpGuideStep == 0)
        if (const record::Building academy = freeAcademy())
            pointAtBoard(formatText(getTipStr("yindao_1007"), getConfigText(academy->getConfig().name)),
                         me.newPlayerSoldierUpGuideStep, step);
}

} // namespace qv

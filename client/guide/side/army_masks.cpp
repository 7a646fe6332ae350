/*
 * Makes the holes for the steps of the guides to a hero and to better soldiers. One table for each
 * guide tells how a step looks; countedMask picks the row, lets sideMask build the hole and keeps
 * the guide's counter in the player's record. The counter holds the step while its hole shows and
 * step + 1 once it is touched. After the caller's onDone, heroStepDone or soldierStepDone does
 * what some steps bring about. heroSkillMask uses neither table nor counter.
 */
#include "client/guide/side/army_masks.h"

#include "client/guide/models/hole_signs.h"
#include "client/guide/side/side_step.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"

namespace qv
{

namespace
{

using enum HoleStep::Touch;
using enum SideStep::Tutor;

constexpr float tapEnds = 25; // a longer drag scrolls the list

// clang-format off
constexpr SideStep heroSteps[] = {
    {.step = HeroGuide::openTasks, .speech = "yindao_1000"},
    {.step = HeroGuide::claimAchievement},
    {.step = HeroGuide::takeKeys,
     .touch = buttonOnly, .speech = "yindao_1001", .hasButton = true, .hasArrow = false, .grow = 60},
    {.step = HeroGuide::chestOpened,
     .touch = buttonOnly, .speech = "yindao_1005", .tutor = left, .hasButton = true},
    {.step = HeroGuide::claimChest},
    {.step = HeroGuide::goToAltar, .note = "yindao_1006"},
    {.step = HeroGuide::chooseAltar, .slop = tapEnds},
    {.step = HeroGuide::placeAltar},
    {.step = HeroGuide::hurryAltar, .menuCode = 10},
    {.step = HeroGuide::openAltar, .menuCode = 57},
    {.step = HeroGuide::chooseHero, .slop = tapEnds},
    {.step = HeroGuide::summon},
};
// Rows are found by their step, not by their place. A step without a row shows nothing and leaves
// the counter as it was.
constexpr SideStep soldierSteps[] = {
    {.step = SoldierGuide::claimTraining},
    {.step = SoldierGuide::takeKeys,
     .touch = buttonOnly, .speech = "yindao_1008", .hasButton = true, .hasArrow = false},
    {.step = SoldierGuide::chestOpened,
     .touch = buttonOnly, .speech = "yindao_1011", .tutor = left, .hasButton = true},
    {.step = SoldierGuide::claimChest},
    {.step = SoldierGuide::goToAcademy, .note = "yindao_1012"},
    {.step = SoldierGuide::openAcademy, .menuCode = 37},
    {.step = SoldierGuide::chooseSoldier, .slop = tapEnds},
};
// clang-format on

void handOver(int sign)
{
    GameEvent::dispatchEvent(GameEvent::GAME_QV_NEW_PLAYER_TASK_GUIDE_EVENT, Value::map({{"sign", sign}}));
}

void heroStepDone(int step)
{
    // Without a running view this step does nothing here, since the other branch asks for another
    // step.
    if (step == HeroGuide::takeKeys && runningView())
        runningView()->closeAllPopView();
    else if (step == HeroGuide::chestOpened)
        handOver(1);
}

void soldierStepDone(int step)
{
    // The sign is the step itself, while the hero's guide sends a plain 1.
    if (step == SoldierGuide::takeKeys || step == SoldierGuide::chestOpened)
        handOver(step);
}

std::unique_ptr<Node> countedMask(std::span<const SideStep> steps, int record::Guidance::*counter,
                                  NodeRef target, int step, Callback<> onDone, void (*done)(int step))
{
    const SideStep* row = findStep(steps, step);
    if (!row)
        return {};
    // The callback runs long after this call, so it takes copies of the counter's address, the
    // step and both callbacks.
    auto mask = sideMask(*row, std::move(target), withSession([=] {
        ownPlayer().*counter = step + 1; // before the control hears of its tap
        onDone();
        done(step);
    }));
    // A menu button that is not on screen gives no mask. The counter then stays where it was, and
    // the same step can be asked for again.
    if (mask)
        ownPlayer().*counter = step;
    return mask;
}

} // namespace

std::unique_ptr<Node> heroGuideMask(NodeRef target, int step, Callback<> onDone)
{
    const bool leadsToAltar = step == HeroGuide::goToAltar || step == HeroGuide::chooseAltar;
    if (leadsToAltar && !ownPlayer().getBuildByType("hero").empty()) { // he has gone there by himself
        // With the counter at 0 no step of this guide is under way any more, and the flag for a
        // shown hint goes with it.
        ownPlayer().newPlayerHeroSummonGuideStep = 0;
        ownPlayer().tipGuideIsShow = false;
        return {};
    }
    return countedMask(heroSteps, &GameUser::newPlayerHeroSummonGuideStep, std::move(target), step,
                       std::move(onDone), heroStepDone);
}

std::unique_ptr<Node> soldierGuideMask(NodeRef target, int step, Callback<> onDone)
{
    return countedMask(soldierSteps, &GameUser::newPlayerSoldierUpGuideStep, std::move(target), step,
                       std::move(onDone), soldierStepDone);
}

std::unique_ptr<Node> heroSkillMask(NodeRef badge, const std::string& words, Callback<> onDone)
{
    if (!badge)
        return {};
    const auto speak = [words](Node& signs, Rect hole) {
        // The tutor stands across from the badge. On signs 1000 wide the border is at 600: a badge
        // at 500 puts her on the right, one at 700 on the left.
        const bool isOnLeft = hole.center().x < signs.width() * 0.6f;
        letTutorSpeak(signs, {.text = words, .right = isOnLeft, .awaitsTap = true});
    };
    constexpr Size edge{16, 16};
    return makeHole({.target = badge,
                     .grow = edge,
                     .touch = anywhere,
                     .decorate = speak,
                     .onTouched = std::move(onDone)});
}

} // namespace qv

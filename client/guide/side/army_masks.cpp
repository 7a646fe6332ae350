#include "client/guide/side/army_masks.h"

#include "client/guide/models/hole_signs.h"
#include "client/guide/side/side_step.h"
#include "client/player/game_user.h"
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
    {.step = 1, .speech = "yindao_1000"},
    {.step = 2},
    {.step = 3, .touch = buttonOnly, .speech = "yindao_1001", .hasButton = true, .hasArrow = false, .grow = 60},
    {.step = 5, .touch = buttonOnly, .speech = "yindao_1005", .tutor = left, .hasButton = true},
    {.step = 6},
    {.step = 7, .note = "yindao_1006"},
    {.step = 8, .slop = tapEnds},
    {.step = 9},
    {.step = 10, .menuCode = 10},
    {.step = 11, .menuCode = 57},
    {.step = 12, .slop = tapEnds},
    {.step = 13},
};
constexpr SideStep soldierSteps[] = {
    {.step = 1},
    {.step = 2, .touch = buttonOnly, .speech = "yindao_1008", .hasButton = true, .hasArrow = false},
    {.step = 3, .touch = buttonOnly, .speech = "yindao_1011", .tutor = left, .hasButton = true},
    {.step = 4},
    {.step = 5, .note = "yindao_1012"},
    {.step = 6, .menuCode = 37},
    {.step = 7, .slop = tapEnds},
};
// clang-format on

void handOver(int sign)
{
    GameEvent::dispatchEvent(GameEvent::GAME_QV_NEW_PLAYER_TASK_GUIDE_EVENT, Value::map({{"sign", sign}}));
}

void heroStepDone(int step)
{
    if (step == 3 && runningView())
        runningView()->closeAllPopView();
    else if (step == 5)
        handOver(1);
}

void soldierStepDone(int step)
{
    if (step == 2 || step == 3)
        handOver(step);
}

std::unique_ptr<Node> countedMask(std::span<const SideStep> steps, int record::Guidance::*counter,
                                  NodeRef target, int step, Callback<> onDone, void (*done)(int step))
{
    const SideStep* row = findStep(steps, step);
    if (!row)
        return {};
    auto mask = sideMask(*row, std::move(target), withSession([=] {
        ownPlayer().*counter = step + 1; // before the control hears of its tap
        onDone();
        done(step);
    }));
    if (mask)
        ownPlayer().*counter = step;
    return mask;
}

} // namespace

std::unique_ptr<Node> heroGuideMask(NodeRef target, int step, Callback<> onDone)
{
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

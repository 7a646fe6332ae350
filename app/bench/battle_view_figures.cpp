// What a battle of 160 units costs the game's only thread, up to where the graphics driver takes over.

#include "app/bench/figures.h"
#include "app/bench/stopwatch.h"
#include "app/game_run.h"
#include "client/battle/rules/fight_item.h"
#include "client/battle/view/shown_battle.h"
#include "client/city/city.h"
#include "engine/draw/batcher.h"
#include "engine/draw/painter.h"
#include "engine/draw/recording_gpu.h"

namespace qv
{

namespace
{

/// Each of the heroes, at once.
void castAll(battle::Battle& fight)
{
    for (const battle::Side side : {battle::Side::attacker, battle::Side::defender})
        for (battle::FightItem* hero : fight.heroes(side)) {
            hero->hp = hero->maxHP; // so that all of them last
            fight.skills().doAISkill(
                *hero, static_cast<int>(hero->getHeroModel()->getSkillModels().back().getId()), 1);
        }
}

/// In the thick of it: from the fourth second to the fourteenth. The heroes of both sides cast every two
/// seconds.
double frameMs(battle::BattleStart (*start)())
{
    constexpr int frames = 10 * battle::stepsPerSecond;
    GameRun run({.drive = true});
    run.playAs("full");
    while (!shownCityView() || !shownCityView()->isLoaded())
        run.step();
    ShownBattle& shown = theStage().scene()->add(create<ShownBattle>(start()));
    RecordingGpu gpu;
    Batcher canvas(gpu);
    const auto frame = [&] {
        run.step();
        gpu.forget();
        canvas.start(1280, 720);
        paintTree(shown, canvas, {theStage().toPixels()});
        canvas.finish();
    };
    while (shown.battle.clock() < 4)
        frame();
    return milliseconds([&] {
               for (int i = 0; i < frames; ++i) {
                   if (i % (2 * battle::stepsPerSecond) == 0)
                       castAll(shown.battle);
                   frame();
               }
           }) /
           frames;
}

} // namespace

double battleFrameMs()
{
    return frameMs([] { return crowdedBattle(); });
}

double battleCastsFrameMs()
{
    return frameMs([] { return battle::sampleBattle(80, 3); });
}

} // namespace qv

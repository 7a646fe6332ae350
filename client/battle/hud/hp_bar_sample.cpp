/*
 * Registers two samples that show the bar over a plain field of colour, one with ordinary values
 * and one with long names and large numbers.
 */
#include "client/battle/hud/hp_bar.h"

#include "app/samples/sample.h"
#include "client/battle/models/set_fight_world.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"
#include "engine/draw/shapes.h"

using namespace qv;

namespace
{

// The field owns the bar and the view then takes over the field, so the returned reference holds
// only as long as the view keeps it.
HpBar& showBar(Opponent opponent)
{
    auto meadow = create<ColorBox>(Color{96, 150, 70}, theStage().size());
    meadow->setAnchor(0, 0);
    HpBar& bar =
        meadow->add(create<HpBar>(std::make_shared<setFightWorld>(TYPE_OCCUPY, std::move(opponent))));
    runningView()->addToPopList(std::move(meadow));
    runningView()->setMapControlVisible(false);
    return bar;
}

const Sample plain("battle_top", [] {
    HpBar& bar = showBar({.name = "Gorrak", .nation_id = 2, .cityHp = 14'750});
    bar.setAttHp(78);
    bar.setDefHp(56);
    bar.showTimeLeft(107);
});

const Sample longNames("battle_top_long_names", [] {
    HpBar& bar = showBar({.name = "WWWWWWWWWWWWWWWW",
                          .nation_id = 1,
                          .cityHp = 1'250'000,
                          .mySociatyID = "4",
                          .sociatyName = "Wardens of the Western Wood",
                          .sFlag = "country_head4"});
    bar.setDefHp(1);
    // Falls into the last 30 seconds, which the 107 of the other sample does not.
    bar.showTimeLeft(9);
});

} // namespace

/*
 * Registers a sample that shows a battle with the tutorial's hints and the fires of its city. The
 * battle has to come first, since the bar is added to it and the fires to its view.
 */
#include "client/battle/effects/guide_hooks.h"

#include "app/samples/sample.h"
#include "client/battle/hud/hp_bar.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/view/shown_battle.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/start/app.h"

using namespace qv;

namespace
{

/// The last three hints, over a city on which all fires burn.
const Sample lesson("field_lesson", [] {
    auto& shown = getRunningScene()->add(create<ShownBattle>(battle::sampleBattle(5)), Layer::dialog);
    const Opponent raider{.name = "Gorrak", .nation_id = 2, .cityHp = 2000};
    onPlayWarning(shown.add(create<HpBar>(std::make_shared<setFightWorld>(TYPE_OCCUPY, raider))), 3);
    // Fires count from 1, so the size itself is included.
    for (int fire = 1; fire <= std::ssize(FieldScenery::firePlaces()); ++fire)
        onPlayFireHandle(*shown.view, fire);
});

} // namespace

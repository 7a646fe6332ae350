/*
 * Walks a guild member from the tutor's greeting to the guild's building and on to two buttons of
 * its menu. Each part is started by the callback of the one before: step 1, the hall, a short wait
 * for the menu, step 4, step 6. If one of them cannot be shown, the chain ends there.
 */
#include "client/guide/side/guild_guide.h"

#include "client/channel/rpc_slaves.h"
#include "client/city/city.h"
#include "client/guide/side/side_step.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/start/app.h"

namespace qv
{

namespace
{

using enum HoleStep::Touch;
using enum SideStep::Tutor;

// clang-format off
constexpr SideStep steps[] = {
    {.step = 1, .touch = anywhere, .speech = "state_yindao_1000", .tutor = left},
    {.step = 4, .touch = anywhere, .speech = "state_yindao_1003", .tutor = left, .hasArrow = false, .menuCode = 46},
    {.step = 6, .speech = "state_yindao_1005", .tutor = left, .endsFromOutside = true, .menuCode = 2},
};
// clang-format on

void show(int step, Callback<> onTouched)
{
    // Takes 1, 4 or 6, the steps in the table. If the step's menu button is not on screen,
    // sideMask gives nothing and nothing shows.
    showOverCity(sideMask(*findStep(steps, step), {}, std::move(onTouched)));
}

/// The menu comes up meanwhile, and no touch may close it again.
void awaitMenu()
{
    // This hole has neither target nor button, so the half second is what ends it. Step 4 looks
    // for its menu button at once and would find none if it were asked for sooner.
    showOverCity(makeHole({.veil = HoleStep::Veil::clear,
                           .touch = buttonOnly,
                           .endsAfter = 0.5,
                           .onTouched = withSession([] { show(4, withSession([] { show(6, {}); })); })}));
}

NodeRef lookAtHall()
{
    constexpr float besideTutor = 200;
    GameWorldController* map = ownMap();
    const record::Building hall = ownPlayer().getCountryBuild();
    return map && hall ? map->lookAt(hall->mapId(), besideTutor) : NodeRef();
}

void pointAtHall()
{
    constexpr float tremble = 5;
    const record::Building hall = ownPlayer().getCountryBuild();
    // The building's id is copied now, while the map is fetched at each touch, because it may have
    // gone by then.
    const auto isHit = [id = hall ? hall->mapId() : MapId()](Point at) {
        return ownMap() && ownMap()->buildingAt(at) == id;
    };
    const SideStep words{.speech = "state_yindao_1001", .tutor = left};
    showOverCity(makeHole({.target = lookAtHall(),
                           .slop = tremble,
                           .endsFromOutside = true,
                           .isHit = isHit,
                           .decorate = [words](Node& signs, Rect hole) { decorateSide(words, signs, hole); },
                           .onTouched = withSession(awaitMenu)}));
}

} // namespace

void startGuildGuide()
{
    dispatchFEA(CityCommand::CloseMenu);
    // Sent before the first words, so a guide that is broken off does not come back.
    RpcCode::slaveGuideSign(GameUser::COUNTRYGUIDESIGN, 1);
    // Brings the hall into view during the greeting; pointAtHall looks at it again to get its
    // target.
    lookAtHall();
    show(1, withSession(pointAtHall));
}

} // namespace qv

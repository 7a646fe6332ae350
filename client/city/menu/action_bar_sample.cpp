/*
 * Declares samples that show the bar alone, at the middle of the lower edge. Rows with codes fix
 * the buttons; the others take those that getBuildMenu() gives.
 */
#include "app/samples/sample.h"
#include "client/city/menu/action_bar.h"
#include "client/city/menu/build_menu.h"
#include "client/runtime/navigation/screens.h"
#include "engine/scene/stage.h"

namespace qv
{

namespace
{

/// Without codes: those that the building has.
std::function<void()> barOf(const char* building, MenuCodes codes = {})
{
    // Captured by value, as the function runs long after barOf() has returned. getBuildMenu() is
    // likewise asked only then, because its answer depends on the player's buildings at that
    // moment.
    return [=] {
        const MapId id(building);
        auto bar = create<HomeBottomEjectBtnView>(id, codes.empty() ? getBuildMenu(id) : codes);
        bar->setPosition(theStage().size().width / 2, 0);
        showOnScene(std::move(bar));
    };
}

const Sample samples[] = {
    {"menu_mine", "grown", barOf("10003_0", {32, 35, 36, 2, 11})},
    {"menu_barracks", "grown", barOf("10004_0")},
    {"menu_workshop", "grown", barOf("10019_0")},
    {"menu_tower", "grown", barOf("10022_1")},
    {"menu_altar", "grown", barOf("10005_2")},
    {"menu_ruin", "grown", barOf("10030_0")},
    {"menu_guild", "grown", barOf("10030_0", {32, 2, 44, 46})},
    {"menu_occupied", "grown", barOf("10009_0", {32, 2, 13, 12, 3, 49})},
    {"menu_wall", "grown", barOf("10013_0", {50, 51, 32, 1})},
    {"menu_cage", "grown", barOf("11001_1", {32, 17, 14, 15})},
};

} // namespace

} // namespace qv

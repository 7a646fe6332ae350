/*
 * Opens the crafting window on the player's first "make" building with a given job; the 0 names no
 * item that he came for.
 */
#include "app/samples/sample.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/screens.h"

namespace qv
{

namespace
{

std::function<void()> workshopFor(const char* job)
{
    // Runs when the sample opens, so the player's buildings are looked up then.
    return
        [job] { showOnScene(screens().crafting(ownPlayer().getBuildByType("make", job).at(0)->mapId(), 0)); };
}

const Sample samples[] = {
    {"crafting_battle_items", workshopFor("battleItem")},
    {"crafting_soldier_items", workshopFor("soldierItem")},
    {"crafting_everything", "full", workshopFor("battleItem")},
};

} // namespace

} // namespace qv

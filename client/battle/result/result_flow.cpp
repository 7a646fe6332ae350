/*
 * Decides for each type of battle what its result shows and where it leads. A case names just what
 * differs from the defaults in ResultFlow, so changing a default also changes the cases that are
 * silent about it.
 */
#include "client/battle/result/result_flow.h"

namespace qv
{

ResultFlow resultFlow(BattleType type, bool invalid)
{
    using Next = ResultFlow::Next;
    switch (type) {
    case TYPE_TRAIN:
        return {.showsLosses = true, .waitsForTap = true, .next = Next::training};
    case TYPE_RESIST:
        return {.showsStars = false, .showsLosses = true, .waitsForTap = true, .next = Next::close};
    case TYPE_PK:
        return {.showsStars = false, .waitsForTap = true, .next = Next::close};
    case TYPE_HERO_TOWER:
    case TYPE_ACTIVE_1:
    case TYPE_ACTIVE_2:
        return {.showsStars = false, .showsLosses = true, .waitsForTap = true, .next = Next::other};
    case TYPE_GUIDE_BATTLE_RESIST:
        return {.starsUntold = 3, .next = Next::close};
    case TYPE_TEST:
        return {.next = Next::close};
    case TYPE_REPLAY:
        return {.hasCartoon = false, .starsUntold = 3};
    // The one place where `invalid` counts: an invalid occupation closes after the cartoon, a
    // valid one goes on to the losses. An invalid revolt keeps its own row above.
    default:
        return {.next = invalid ? Next::close : Next::losses};
    }
}

} // namespace qv

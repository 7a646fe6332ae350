/*
 * Builds the flights of battle numbers from short moves, scalings and fades, timed in beats. Each
 * public function hands its starting look and its flight to letFloat(), which adds a pause of 0.1
 * s before and the ending after. The moves are relative and leave the node higher than it began,
 * so whoever uses it again has to place it anew.
 */
#include "client/runtime/effects/battle_numbers.h"

#include "engine/scene/node.h"

namespace qv
{

using namespace action;

namespace
{

constexpr double beat = 1.0 / 30; // seconds

Action rise(double beats, float by) { return moveBy(beats * beat, {0, by}); }
Action aside(float by) { return moveBy(beat, {by, 0}); }

/// Sets both looks, since a number that is used again still has those of its last end.
void letFloat(NodeRef node, float opacity, float scale, Action way, FloatEnd onEnd)
{
    if (!node)
        return;
    node->setOpacity(opacity);
    node->setScale(scale);
    Action end = onEnd ? call([node, onEnd] { onEnd(*node); }) : removeSelf();
    node->run(sequence(delay(0.1), std::move(way), std::move(end)));
}

} // namespace

void GlobalDoDropAction(NodeRef node, FloatEnd onEnd)
{
    // Six beats here, 7 of trembling and 12 of leaving make 25, or 0.83 s. The node rises by 65 in
    // all, and the sideways steps add up to 0.
    Action pop = sequence(together(fadeIn(4 * beat), rise(4, 28), scaleTo(4 * beat, 0.85f)),
                          together(rise(1, 7), scaleTo(beat, 1)), delay(beat));
    Action tremble = sequence(together(aside(-2.5f), scaleTo(beat, 0.95f)), delay(beat), aside(2.5f),
                              delay(beat), aside(2.6f), delay(beat), aside(-2.6f));
    Action leave = sequence(together(rise(4, 7), scaleTo(4 * beat, 0.85f)), rise(1, 2.5f),
                            together(rise(7, 20.5f), fadeOut(7 * beat)));
    letFloat(node, 0, 0, sequence(std::move(pop), std::move(tremble), std::move(leave)), std::move(onEnd));
}

void GlobalBattleAddBloodAction(NodeRef node, FloatEnd onEnd)
{
    // It ends small but still opaque, unlike the other two, so `onEnd` has to take it out of
    // sight.
    letFloat(node, 255, 0.2f,
             sequence(together(rise(7, 30), scaleTo(7 * beat, 1)), delay(7 * beat), rise(7, 10),
                      together(rise(7, 20), scaleTo(7 * beat, 0.2f))),
             std::move(onEnd));
}

void GlobalBattlePoisondAction(NodeRef node, FloatEnd onEnd)
{
    letFloat(node, 255, 1,
             sequence(rise(10, 30), together(rise(10, 15), fadeTo(10 * beat, 200)),
                      together(rise(7, 10), fadeOut(7 * beat))),
             std::move(onEnd));
}

} // namespace qv

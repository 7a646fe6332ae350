/*
 * Shakes a node along one of several fixed patterns. shake() first ends a shake that still runs,
 * then notes the node's place and scale in data kept with the node, and runs the pattern as one
 * sequence relative to them.
 */
#include "client/battle/host/shake.h"

#include "engine/engine.h"
#include "engine/scene/node.h"

namespace qv
{

namespace
{

constexpr double slow = 0.067, quick = 0.033;

/// To a place beside the node's own, in so many seconds.
struct Jolt {
    Point to;
    double seconds = quick;
};

struct Shaking {
    ActionId action;
    Point place;
    float scale = 1;
};

// Without `once` this lasts 0.1 + 5 * 0.2 + 0.1 = 1.2 seconds: a wait, five dips of 0.1 down and
// 0.1 up, and the fifth in half the time.
std::vector<Jolt> dips(const std::optional<double>& once)
{
    constexpr int hurriedDip = 5;
    std::vector<Jolt> jolts{{{}, once.value_or(0.1)}};
    for (int dip = 1; dip <= (once ? 1 : 6); ++dip) {
        const double seconds = dip == hurriedDip ? 0.05 : 0.1;
        jolts.push_back({{0, -static_cast<float>(theRandom().whole(10, 20))}, seconds});
        jolts.push_back({{}, seconds});
    }
    return jolts;
}

// Each pattern has to end at {}, the node's own place, because nothing else brings it back.
std::vector<Jolt> joltsOf(const Shake& how)
{
    switch (how.etype) {
    case 1:
        return {{{}, slow}, {{0, 3}}, {{2, 0}}, {{0, -2}}, {{-3, 0}}, {}};
    case 3:
        return {{{}, 0.066}, {{0, 3}}, {{3, 0}}, {{0, -3}}, {{-3, 0}}, {}};
    case 4:
        return dips(how.dipOnce);
    case 5:
        return {{{-2, 3}}, {{1.5f, -1.5f}}, {{0, 5}}, {{0, -1}}, {}, {{-1, 0}}, {{0, -1}}, {}};
    case 6:
        return {{{-4, 0}}, {{}, slow}, {{-4, 0}, slow}, {}, {{-4, 0}}, {{}, slow}};
    default:
        return {};
    }
}

} // namespace

void shake(Node& node, const Shake& how)
{
    using namespace action;
    Shaking& shaking = node.data<Shaking>();
    // Without this the place noted below could be one in the middle of a jolt, and the node would
    // drift further with each shake.
    if (node.hasAction(shaking.action)) {
        node.stop(shaking.action);
        node.setPosition(shaking.place);
        node.setScale(shaking.scale);
    }
    shaking = {.place = node.position(), .scale = node.scale()};

    std::vector<Action> moves;
    // Pattern 2 has no jolts: it shrinks the node by 0.2 percent and restores it.
    if (how.etype == 2)
        moves = steps(scaleTo(slow, shaking.scale * 0.998f), scaleTo(slow, shaking.scale));
    for (const Jolt& jolt : joltsOf(how))
        moves.push_back(moveTo(jolt.seconds, shaking.place + jolt.to));
    if (!moves.empty())
        shaking.action = node.run(sequence(std::move(moves)));
}

} // namespace qv

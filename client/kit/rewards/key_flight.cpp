/*
 * Animates copies of a picture that pop out of a node, rest below it and then travel along a curve
 * to a target. They hang in a container placed beside the starting node, and the path is reckoned
 * in its coordinates. The starting node remembers the container, so a new flight can remove the
 * earlier one together with its callbacks.
 */
#include "client/kit/rewards/key_flight.h"

#include "base/random.h"
#include "client/runtime/screen/display.h"
#include "engine/draw/sprite.h"
#include "engine/engine.h"

#include <cmath>

namespace qv
{

using namespace action;

namespace
{

constexpr int copies = 4;

struct LastFlight {
    NodeRef animCont;
};

float between(int lowest, int highest) { return static_cast<float>(theRandom().whole(lowest, highest)); }

} // namespace

void QuorvaleAnimate::playKey(const KeyFlight& flight)
{
    // A node without a parent has nowhere to put the container; neither callback runs then.
    if (!flight.node || !flight.node->parent())
        return;
    NodeRef& last = flight.node->data<LastFlight>().animCont;
    if (last)
        last->remove();
    Node& air = flight.node->parent()->add(create<Node>(), flight.node->z());
    air.setPosition(flight.node->position());
    last = air;

    const Point from = flight.startOffset;
    // The target is converted after the container has its position, and an end node goes before
    // `endPos`.
    const Point to =
        air.toLocal(flight.endNode ? flight.endNode->worldBox().center() : flight.endPos) + flight.endOffset;
    // A distance of 300 takes 0.3 seconds; from 500 on it stays at 0.5.
    const double seconds = std::min(std::round(to.distance({}) / 10.0) / 100, 0.5);
    const Point bend{(to.x - from.x) * 0.9f, (to.y - from.y) * 0.2f};
    // A share of 72 for the longer side: at 0.8, a picture of 144 by 100 is scaled by 0.4.
    const float size = flight.id == "renkou" || flight.id == "chengfang" ? 0.5f : 0.8f;

    for (int i = copies; i >= 1; --i) {
        auto& icon = air.add(create<Sprite>());
        showFromAnySheet(icon, flight.key_url);
        // Pictures come in many sizes, and all fly in one that lets the city show through a large harvest.
        const float scale = size * 72 / std::max({icon.width(), icon.height(), 1.f});
        icon.setPosition(from);
        icon.setOpacity(0);
        icon.setScale(scale * 0.5f);
        // Copy 1 pops for 0.3 seconds and copy 4 for 0.6, so they land in that order. With 0.5 of
        // rest and 0.3 of flight that is after 1.1 and 1.4 seconds.
        const double popping = 0.2 + 0.1 * i;
        const Point rest = from + Point{between(-50, 50), between(-70, -60)};
        const Callback<> landed = i == 1        ? flight.first_callback
                                  : i == copies ? flight.last_callback
                                                : Callback<>();
        icon.run(sequence(
            together(fadeIn(popping), moveTo(popping, rest, ease::backOut), scaleTo(0.2, scale * 0.9f)),
            delay(0.5),
            together(moveOnCurve(seconds, from, bend, to),
                     sequence(delay(std::max(0.0, seconds - 0.1)),
                              together(fadeOut(0.1), scaleTo(0.1, scale * 0.5f)))),
            call([landed] { landed(); }), removeSelf()));
    }
}

} // namespace qv

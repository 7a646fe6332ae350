/*
 * Tells a tap from a hold with a timer on the node: a touch starts it, sliding off or lifting the
 * finger stops it, and the end counts as a tap only if the timer was still set and had not fired.
 * Sliding back does not start it again. One Hold is shared by the four listeners and carries this
 * state between them.
 */
#include "engine/input/hold.h"

#include "engine/scene/node.h"

namespace qv
{

namespace
{

struct Hold {
    Node& node;
    HoldListener calls;
    ActionId timer; // none once the finger slid off
    bool isHeld = false;

    bool reaches(const Touch& touch) const { return node.area().contains(node.toLocal(touch.at)); }
    void start()
    {
        isHeld = false;
        timer = node.after(calls.after, [this] {
            isHeld = true;
            // The repeating timer takes the place of the first in the same field, so stop() ends
            // it too.
            if (calls.every > 0)
                timer = node.every(calls.every, calls.held);
            else if (const auto held = calls.held)
                held();
        });
    }
    void stop()
    {
        node.stop(timer);
        timer = {};
    }
};

} // namespace

void listenForHold(Node& node, HoldListener listener)
{
    const auto hold = std::make_shared<Hold>(Hold{node, std::move(listener), {}});
    node.listen(TouchListener{
        .began =
            [hold](const Touch& touch) {
                if (!hold->reaches(touch))
                    return false;
                hold->start();
                return true;
            },
        .moved =
            [hold](const Touch& touch) {
                if (!hold->reaches(touch))
                    hold->stop();
            },
        .ended =
            [hold](const Touch&) {
                // Read before stop() clears it; afterwards each touch would look as if it had slid
                // off.
                const bool stayed = hold->timer.number != 0;
                hold->stop();
                if (const auto tapped = hold->calls.tapped; tapped && stayed && !hold->isHeld)
                    tapped();
            },
        .cancelled = [hold](const Touch&) { hold->stop(); },
    });
}

} // namespace qv

/*
 * Tells taps, holds and drags of one finger apart and passes them to the callbacks of
 * `MapGestures`. A press asks `grabs` and starts a timer; moving too far or lifting the finger
 * stops it, and if it runs out, `held` is asked. While the finger holds something, the map itself
 * takes no touches, so it does not scroll along.
 */
#include "client/city/map/map_gestures.h"

#include "engine/ui/zoom_view.h"

namespace qv
{

namespace
{

constexpr float trembling = 5; // so far a tap may move
constexpr double holdSeconds = 0.5;

/// Listens on the map's content, from which the map takes a touch when it scrolls or zooms by it.
class Finger
{
public:
    Finger(ZoomView& map, MapGestures gestures) : map_(map), gestures_(std::move(gestures)) {}

    bool began(Point at)
    {
        isTap_ = true;
        take(gestures_.grabs(at));
        hold_ = map_.content().after(holdSeconds, [this, at] {
            if (gestures_.held(at)) {
                isTap_ = false;
                take(true);
            }
        });
        return true;
    }

    void moved(const Touch& touch)
    {
        // This counts only until the finger has once gone farther than 5. After that, coming back
        // to within 5 of the start is still a drag and no longer a tap.
        if (isTap_ && touch.at.distance(touch.start) <= trembling)
            return;
        isTap_ = false;
        map_.content().stop(hold_);
        if (holds_)
            gestures_.dragged(touch.at);
    }

    void ended(Point at, bool isCancelled)
    {
        map_.content().stop(hold_);
        // Copied first, because `take(false)` clears it. The map has its touches back before a
        // callback runs.
        const bool held = holds_;
        take(false);
        if (isTap_ && !isCancelled)
            gestures_.tapped(at);
        else if (held && isCancelled && gestures_.lost)
            gestures_.lost();
        else if (held)
            gestures_.dropped(at);
    }

private:
    void take(bool holds)
    {
        if (std::exchange(holds_, holds) != holds)
            map_.setTouchable(!holds);
    }

    ZoomView& map_;
    MapGestures gestures_;
    ActionId hold_;
    bool isTap_ = false;
    bool holds_ = false;
};

} // namespace

void listenForGestures(ZoomView& map, MapGestures gestures)
{
    // The four callbacks share one finger and keep it alive as long as the listener has them.
    const auto finger = std::make_shared<Finger>(map, std::move(gestures));
    map.content().listen(
        TouchListener{.began = [finger](const Touch& touch) { return finger->began(touch.at); },
                      .moved = [finger](const Touch& touch) { finger->moved(touch); },
                      .ended = [finger](const Touch& touch) { finger->ended(touch.at, false); },
                      .cancelled = [finger](const Touch& touch) { finger->ended(touch.at, true); }});
}

} // namespace qv

/*
 * Builds the actions that run on a node. The gradual ones are small structs for timed(): begin()
 * notes where the node stands, and apply() sets the value for a share of the way, as shaped by the
 * easing. The others wrap a single deed in Instant, which uses up no time. Targets are fixed when
 * the action is made, but starting values are read from the node in begin(), so an action goes on
 * from whatever came before it.
 */
#include "engine/scene/action.h"

#include "engine/guard.h"
#include "engine/scene/node.h"
#include "engine/scene/timed_action.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

namespace qv::action
{

namespace
{

Point mix(Point from, Point to, float share)
{
    return {std::lerp(from.x, to.x, share), std::lerp(from.y, to.y, share)};
}

uint8_t mix(uint8_t from, uint8_t to, float share)
{
    const float mixed = std::lerp(static_cast<float>(from), static_cast<float>(to), share);
    // A share outside 0 to 1 can lead past the range of a byte, and converting such a float is
    // undefined, hence the clamp. Rounding makes 127.5 into 128, where a plain cast would cut it
    // to 127.
    return static_cast<uint8_t>(std::lround(std::clamp(mixed, 0.0f, 255.0f)));
}

struct Nothing {
    void begin(Node&) {}
    void apply(Node&, float) {}
};

struct Move {
    Point to;
    Point from{};
    void begin(Node& node) { from = node.position(); }
    // Sets the position outright, so what else moved the node since the last step is lost, unlike
    // in MoveAlong.
    void apply(Node& node, float share) { node.setPosition(mix(from, to, share)); }
};

/// Several at a time add up, and so does what else moves the node meanwhile.
struct MoveAlong {
    Point by;
    Point from{};
    Point last{};
    void begin(Node& node) { from = last = node.position(); }
    void apply(Node& node, float share)
    {
        // What others moved since the last step is added to the start. From x = 100 by 50, a share
        // of 0.2 gives 110; if something then moves the node to 117, the start becomes 107, and a
        // share of 0.4 gives 127. It ends at 157.
        from = from + (node.position() - last);
        last = from + by * share;
        node.setPosition(last);
    }
};

/// A cubic Bézier curve.
struct MoveOnCurve {
    Point control1, control2, to;
    Point from{};
    void begin(Node& node) { from = node.position(); }
    void apply(Node& node, float share)
    {
        // The four weights add up to 1 for every share; halfway they are 0.125, 0.375, 0.375 and
        // 0.125. The curve starts at from, ends at to, and is pulled towards the control points
        // without having to touch them.
        const float left = 1 - share;
        node.setPosition(from * (left * left * left) + control1 * (3 * left * left * share) +
                         control2 * (3 * left * share * share) + to * (share * share * share));
    }
};

struct Scale {
    Point to;
    Point from{};
    void begin(Node& node) { from = {node.scaleX(), node.scaleY()}; }
    void apply(Node& node, float share)
    {
        const Point now = mix(from, to, share);
        node.setScale(now.x, now.y);
    }
};

struct Rotate {
    float to;
    float from = 0;
    void begin(Node& node) { from = node.rotation(); }
    // Goes through the plain numbers, not the shorter way round: from 350 to 10 it turns back by
    // 340 degrees.
    void apply(Node& node, float share) { node.setRotation(std::lerp(from, to, share)); }
};

struct Turn {
    float by;
    float from = 0;
    /// What turns for hours would else lose its precision.
    void begin(Node& node) { from = std::fmod(node.rotation(), 360.0f); }
    // A node at 725 degrees starts from 5, which looks the same, and a turn by 90 ends at 95. Each
    // step counts from that start, so rounding errors do not pile up.
    void apply(Node& node, float share) { node.setRotation(from + by * share); }
};

struct Fade {
    float to;
    float from = 0;
    void begin(Node& node) { from = node.opacity(); }
    void apply(Node& node, float share) { node.setOpacity(std::lerp(from, to, share)); }
};

struct Tint {
    Color to;
    Color from{};
    void begin(Node& node) { from = node.color(); }
    void apply(Node& node, float share)
    {
        // Alpha changes along with the colours, while TintAlong keeps the alpha that it found in
        // begin().
        node.setColor({mix(from.r, to.r, share), mix(from.g, to.g, share), mix(from.b, to.b, share),
                       mix(from.a, to.a, share)});
    }
};

struct TintAlong {
    std::array<int, 3> by;
    Color from{};
    void begin(Node& node) { from = node.color(); }
    void apply(Node& node, float share)
    {
        const auto part = [&](uint8_t start, int change) {
            // The target is limited before mixing: 200 changed by 100 aims at 255, so half the way
            // gives 228, not 250. As the start stays fixed, two of these at the same time
            // overwrite each other instead of adding up.
            return mix(start, static_cast<uint8_t>(std::clamp(start + change, 0, 255)), share);
        };
        node.setColor({part(from.r, by[0]), part(from.g, by[1]), part(from.b, by[2]), from.a});
    }
};

struct Vary {
    float from, to;
    std::function<void(float)> show;
    void begin(Node&) {}
    void apply(Node&, float share)
    {
        // The node is left alone; the value goes to the callback, which runs inside guard() at
        // every step.
        guard("callback", [&] { show(std::lerp(from, to, share)); });
    }
};

/// Done at once.
template <class Deed>
class Instant final : public ActionStep
{
public:
    explicit Instant(Deed deed) : deed_(std::move(deed)) {}
    double step(Node& node, double seconds) override
    {
        // The deed may remove the node, so nothing after it touches the node or this object;
        // seconds is a parameter and outlives both. It is handed back whole, since no time was
        // used.
        deed_(node);
        return seconds;
    }

private:
    Deed deed_;
};

template <class Deed>
Action instant(Deed deed)
{
    return Action(std::make_unique<Instant<Deed>>(std::move(deed)));
}

} // namespace

// Changes nothing on the node and just lets the time pass.
Action delay(double seconds) { return timed(seconds, ease::linear, Nothing{}); }

Action call(std::function<void()> callback)
{
    return instant([callback = std::move(callback)](Node&) { guard("callback", callback); });
}

Action removeSelf()
{
    return instant([](Node& node) { node.remove(); });
}

Action show()
{
    return instant([](Node& node) { node.setVisible(true); });
}

Action hide()
{
    return instant([](Node& node) { node.setVisible(false); });
}

Action moveTo(double seconds, Point to, Easing easing) { return timed(seconds, easing, Move{to}); }

// May run beside other movements, as its steps add to theirs; moveTo() would override them.
Action moveBy(double seconds, Point by, Easing easing) { return timed(seconds, easing, MoveAlong{by}); }

Action moveOnCurve(double seconds, Point control1, Point control2, Point to, Easing easing)
{
    return timed(seconds, easing, MoveOnCurve{control1, control2, to});
}

Action place(Point at)
{
    return instant([at](Node& node) { node.setPosition(at); });
}

Action scaleTo(double seconds, float scale, Easing easing) { return scaleTo(seconds, scale, scale, easing); }

Action scaleTo(double seconds, float scaleX, float scaleY, Easing easing)
{
    return timed(seconds, easing, Scale{{scaleX, scaleY}});
}

Action rotateTo(double seconds, float degrees, Easing easing)
{
    return timed(seconds, easing, Rotate{degrees});
}

Action rotateBy(double seconds, float degrees, Easing easing)
{
    return timed(seconds, easing, Turn{degrees});
}

Action fadeTo(double seconds, float opacity, Easing easing) { return timed(seconds, easing, Fade{opacity}); }

// Starts from the opacity that the node has, not from 0: a node that is already at 255 shows no
// change.
Action fadeIn(double seconds) { return fadeTo(seconds, 255); }

Action fadeOut(double seconds) { return fadeTo(seconds, 0); }

Action tintTo(double seconds, Color color) { return timed(seconds, ease::linear, Tint{color}); }

Action tintBy(double seconds, int red, int green, int blue)
{
    return timed(seconds, ease::linear, TintAlong{{red, green, blue}});
}

Action tint(Color color)
{
    return instant([color](Node& node) { node.setColor(color); });
}

Action vary(double seconds, float from, float to, std::function<void(float)> show, Easing easing)
{
    // Without an easing that overshoots, show gets values between from and to; with one it can get
    // values beyond them.
    return timed(seconds, easing, Vary{from, to, std::move(show)});
}

} // namespace qv::action

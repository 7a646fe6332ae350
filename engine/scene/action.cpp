#include "engine/scene/action.h"

#include "engine/guard.h"
#include "engine/scene/action_runner.h"
#include "engine/scene/node.h"
#include "engine/scene/tolerance.h"

#include <algorithm>
#include <cmath>
#include <optional>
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
    return static_cast<uint8_t>(std::lround(std::clamp(mixed, 0.0f, 255.0f)));
}

/// Something that takes a while. A Change remembers in begin() where it starts, and apply() shows the given
/// share of the way.
template <class Change>
class Timed final : public ActionStep
{
public:
    Timed(double duration, Easing easing, Change change)
        : duration_(duration), easing_(easing), change_(std::move(change))
    {
    }

    void start(Node& node) override
    {
        elapsed_ = 0;
        change_.begin(node);
    }

    double step(Node& node, double seconds) override
    {
        elapsed_ += seconds;
        if (elapsed_ < duration_ - tolerance) {
            change_.apply(node, easing_(static_cast<float>(elapsed_ / duration_)));
            return -1;
        }
        change_.apply(node, 1);
        return std::max(elapsed_ - duration_, 0.0);
    }

private:
    double duration_;
    double elapsed_ = 0;
    Easing easing_;
    Change change_;
};

template <class Change>
Action timed(double seconds, Easing easing, Change change)
{
    return Action(std::make_unique<Timed<Change>>(seconds, easing, std::move(change)));
}

struct Nothing {
    void begin(Node&) {}
    void apply(Node&, float) {}
};

struct Move {
    Point to;
    Point from{};
    void begin(Node& node) { from = node.position(); }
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
        from = from + (node.position() - last);
        last = from + by * share;
        node.setPosition(last);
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
    void apply(Node& node, float share) { node.setRotation(std::lerp(from, to, share)); }
};

struct Turn {
    float by;
    float from = 0;
    /// What turns for hours would else lose its precision.
    void begin(Node& node) { from = std::fmod(node.rotation(), 360.0f); }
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
        node.setColor({mix(from.r, to.r, share), mix(from.g, to.g, share), mix(from.b, to.b, share),
                       mix(from.a, to.a, share)});
    }
};

struct Vary {
    float from, to;
    std::function<void(float)> show;
    void begin(Node&) {}
    void apply(Node&, float share)
    {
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

std::vector<std::unique_ptr<ActionStep>> release(std::vector<Action> actions)
{
    std::vector<std::unique_ptr<ActionStep>> steps;
    steps.reserve(actions.size());
    for (Action& action : actions)
        steps.push_back(std::move(action).release());
    return steps;
}

class Sequence final : public ActionStep
{
public:
    explicit Sequence(std::vector<Action> actions) : steps_(release(std::move(actions))) {}

    void start(Node&) override
    {
        next_ = 0;
        begun_ = false;
    }

    double step(Node& node, double seconds) override
    {
        while (next_ < steps_.size()) {
            if (!std::exchange(begun_, true))
                steps_[next_]->start(node);
            const double left = steps_[next_]->step(node, seconds);
            if (left < 0)
                return -1;
            seconds = left;
            ++next_;
            begun_ = false;
            if (!theActionRunner().goesOn())
                return -1;
        }
        return seconds;
    }

private:
    std::vector<std::unique_ptr<ActionStep>> steps_;
    size_t next_ = 0;
    bool begun_ = false; // the next one
};

class Together final : public ActionStep
{
public:
    explicit Together(std::vector<Action> actions) : steps_(release(std::move(actions))) {}

    void start(Node& node) override
    {
        ended_.assign(steps_.size(), false);
        for (const auto& step : steps_)
            step->start(node);
    }

    double step(Node& node, double seconds) override
    {
        double least = seconds; // the last one to end leaves the least time
        bool waits = false;
        for (size_t i = 0; i < steps_.size(); ++i) {
            if (ended_[i])
                continue;
            const double left = steps_[i]->step(node, seconds);
            if (left < 0) {
                waits = true;
            } else {
                ended_[i] = true;
                least = std::min(least, left);
            }
            if (!theActionRunner().goesOn())
                return -1;
        }
        return waits ? -1 : least;
    }

private:
    std::vector<std::unique_ptr<ActionStep>> steps_;
    std::vector<bool> ended_;
};

class Repeat final : public ActionStep
{
public:
    /// No number: for ever.
    Repeat(Action action, std::optional<int> times) : step_(std::move(action).release()), times_(times) {}

    void start(Node&) override
    {
        done_ = 0;
        begun_ = false;
    }

    double step(Node& node, double seconds) override
    {
        while (!times_ || done_ < *times_) {
            if (!std::exchange(begun_, true))
                step_->start(node);
            const double left = step_->step(node, seconds);
            if (left < 0)
                return -1;
            begun_ = false;
            if (times_)
                ++done_;
            else if (seconds - left < tolerance)
                return -1; // takes no time: once in each step
            seconds = left;
            if (!theActionRunner().goesOn())
                return -1;
        }
        return seconds;
    }

private:
    std::unique_ptr<ActionStep> step_;
    std::optional<int> times_;
    int done_ = 0;
    bool begun_ = false;
};

} // namespace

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

Action moveBy(double seconds, Point by, Easing easing) { return timed(seconds, easing, MoveAlong{by}); }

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

Action fadeIn(double seconds) { return fadeTo(seconds, 255); }

Action fadeOut(double seconds) { return fadeTo(seconds, 0); }

Action tintTo(double seconds, Color color) { return timed(seconds, ease::linear, Tint{color}); }

Action vary(double seconds, float from, float to, std::function<void(float)> show, Easing easing)
{
    return timed(seconds, easing, Vary{from, to, std::move(show)});
}

Action sequence(std::vector<Action> steps) { return Action(std::make_unique<Sequence>(std::move(steps))); }

Action together(std::vector<Action> steps) { return Action(std::make_unique<Together>(std::move(steps))); }

Action repeat(Action action, int times) { return Action(std::make_unique<Repeat>(std::move(action), times)); }

Action forever(Action action) { return Action(std::make_unique<Repeat>(std::move(action), std::nullopt)); }

} // namespace qv::action

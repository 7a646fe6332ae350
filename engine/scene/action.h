#pragma once

#include "base/geometry.h"

#include <functional>
#include <memory>
#include <vector>

namespace qv
{

class Node;

/// From share of time (0 to 1) to share of way.
class Easing
{
public:
    Easing(float (*curve)(float)) : curve_(curve) {}
    Easing(float (*curve)(float, float), float rate) : rated_(curve), rate_(rate) {}
    float operator()(float t) const { return curve_ ? curve_(t) : rated_(t, rate_); }

private:
    float (*curve_)(float) = nullptr;
    float (*rated_)(float, float) = nullptr;
    float rate_ = 0;
};

/// One running or waiting change of a node over time. Time that is left over when it ends
/// goes to what follows it, so that sequences do not drift.
class ActionStep
{
public:
    virtual ~ActionStep() = default;
    /// Called when its time begins, again for each repetition.
    virtual void start(Node&) {}
    /// Answers the seconds it did not need, or a negative number while it goes on.
    /// What it calls may stop it: it lives until the step ends, but its answer no longer counts.
    virtual double step(Node&, double seconds) = 0;
    /// For action::eased.
    virtual void ease(const Easing&) {}
};

/// Made by the functions in namespace `action`, run by Node::run.
class Action
{
public:
    explicit Action(std::unique_ptr<ActionStep> step) : step_(std::move(step)) {}
    std::unique_ptr<ActionStep> release() && { return std::move(step_); }

private:
    std::unique_ptr<ActionStep> step_;
};

namespace ease
{
float linear(float t);
float sineOut(float t);
float sineInOut(float t);
float backOut(float t);
float bounceIn(float t);
float bounceOut(float t);
float bounceInOut(float t);
float exponentialIn(float t);
float exponentialOut(float t);
/// t to the power of `rate`: starts slowly. out() is its mirror image: ends slowly.
Easing in(float rate);
Easing out(float rate);
} // namespace ease

/// `using namespace action;` in the source file, then
/// node.run(sequence(delay(1.7), fadeOut(0.7), removeSelf()));
namespace action
{
Action delay(double seconds);
Action call(std::function<void()> callback);
Action removeSelf();
Action show();
Action hide();

Action moveTo(double seconds, Point to, Easing = ease::linear);
Action moveBy(double seconds, Point by, Easing = ease::linear);
/// A cubic Bézier curve; all points in the parent's coordinates.
Action moveOnCurve(double seconds, Point control1, Point control2, Point to, Easing = ease::linear);
/// At once, as are the others without seconds.
Action place(Point at);
Action scaleTo(double seconds, float scale, Easing = ease::linear);
Action scaleTo(double seconds, float scaleX, float scaleY, Easing = ease::linear);
Action rotateTo(double seconds, float degrees, Easing = ease::linear);
Action rotateBy(double seconds, float degrees, Easing = ease::linear);
/// Opacities from 0 to 255.
Action fadeTo(double seconds, float opacity, Easing = ease::linear);
Action fadeIn(double seconds);
Action fadeOut(double seconds);
Action tintTo(double seconds, Color color);
/// Adds to each part of the colour; the same with opposite signs leads back.
Action tintBy(double seconds, int red, int green, int blue);
Action tint(Color color);
/// Lets a number run, such as the percentage of a bar:
/// bar.run(vary(0.5, bar.percent(), 80, [&bar](float percent) { bar.setPercent(percent); }));
Action vary(double seconds, float from, float to, std::function<void(float)> show, Easing = ease::linear);

Action sequence(std::vector<Action> steps);
Action together(std::vector<Action> steps);
Action repeat(Action action, int times);
Action forever(Action action);
/// The same change with another easing; of a group each change in it.
Action eased(Action action, Easing easing);

template <class... Steps>
std::vector<Action> steps(Steps&&... each)
{
    std::vector<Action> all;
    all.reserve(sizeof...(each));
    (all.push_back(std::move(each)), ...);
    return all;
}
template <class... Steps>
Action sequence(Action first, Steps... rest)
{
    return sequence(steps(std::move(first), std::move(rest)...));
}
template <class... Steps>
Action together(Action first, Steps... rest)
{
    return together(steps(std::move(first), std::move(rest)...));
}
} // namespace action

/// Names a running action of one node, for Node::stop. Harmless after its end.
struct ActionId {
    uint64_t number = 0;
    explicit operator bool() const { return number != 0; }
};

} // namespace qv

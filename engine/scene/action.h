#pragma once

#include "base/geometry.h"

#include <functional>
#include <memory>
#include <vector>

namespace qv
{

class Node;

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

/// From share of time (0 to 1) to share of way.
using Easing = float (*)(float);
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
/// t to the power of 9, and its mirror image.
float in9(float t);
float out9(float t);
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
/// With zero seconds at once, like place().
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
/// Lets a number run, such as the percentage of a bar:
/// bar.run(vary(0.5, bar.percent(), 80, [&bar](float percent) { bar.setPercent(percent); }));
Action vary(double seconds, float from, float to, std::function<void(float)> show, Easing = ease::linear);

Action sequence(std::vector<Action> steps);
Action together(std::vector<Action> steps);
Action repeat(Action action, int times);
Action forever(Action action);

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

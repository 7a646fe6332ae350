/*
 * Builds steps out of other steps: one after another, side by side, or repeated. Each passes its
 * seconds down and reads the answer: a negative number means the child goes on, anything else is
 * time left for what follows. Since a child may run a callback that stops the whole or takes the
 * node away, the groups ask theActionRunner().goesOn() before they touch the next child. That
 * question concerns the entry the runner is stepping, so step() belongs inside the runner's walk.
 */
#include "base/error.h"
#include "engine/scene/action.h"
#include "engine/scene/action_runner.h"
#include "engine/scene/tolerance.h"

#include <algorithm>
#include <optional>
#include <utility>

namespace qv::action
{

namespace
{

class Group : public ActionStep
{
public:
    explicit Group(std::vector<Action> actions)
    {
        steps_.reserve(actions.size());
        for (Action& action : actions)
            steps_.push_back(std::move(action).release());
    }

    void ease(const Easing& easing) override
    {
        for (const auto& step : steps_)
            step->ease(easing);
    }

protected:
    std::vector<std::unique_ptr<ActionStep>> steps_;
};

class Sequence final : public Group
{
public:
    using Group::Group;

    void start(Node&) override
    {
        // Begins again from the first child, which lets a Repeat run the same sequence many times.
        next_ = 0;
        begun_ = false;
    }

    double step(Node& node, double seconds) override
    {
        while (next_ < steps_.size()) {
            // A child starts only when its turn comes, so it finds the node as those before it
            // left it.
            if (!std::exchange(begun_, true))
                steps_[next_]->start(node);
            const double left = steps_[next_]->step(node, seconds);
            if (left < 0)
                return -1;
            // With a step of 0.1 s, a delay of 0.05 s leaves 0.05 s, which the next child uses in
            // this same step.
            seconds = left;
            ++next_;
            begun_ = false;
            // Asked after next_ has moved on: a node that is taken off and comes back goes on with
            // the next child and does not repeat this one.
            if (!theActionRunner().goesOn())
                return -1;
        }
        return seconds;
    }

private:
    size_t next_ = 0;
    bool begun_ = false; // the next one
};

class Together final : public Group
{
public:
    using Group::Group;

    void start(Node& node) override
    {
        ended_.assign(steps_.size(), false);
        for (const auto& step : steps_)
            step->start(node);
    }

    double step(Node& node, double seconds) override
    {
        // If two children end in one step with 0.25 s and 0.05 s left, the answer is 0.05. An
        // empty group hands back all its seconds.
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
        // With zero or fewer times the child never starts, and all the seconds are left over.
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

    void ease(const Easing& easing) override { step_->ease(easing); }

private:
    std::unique_ptr<ActionStep> step_;
    std::optional<int> times_;
    int done_ = 0;
    bool begun_ = false;
};

} // namespace

Action sequence(std::vector<Action> steps) { return Action(std::make_unique<Sequence>(std::move(steps))); }

Action together(std::vector<Action> steps) { return Action(std::make_unique<Together>(std::move(steps))); }

Action repeat(Action action, int times) { return Action(std::make_unique<Repeat>(std::move(action), times)); }

Action forever(Action action) { return Action(std::make_unique<Repeat>(std::move(action), std::nullopt)); }

Action eased(Action action, Easing easing)
{
    auto step = std::move(action).release();
    step->ease(easing);
    return Action(std::move(step));
}

} // namespace qv::action

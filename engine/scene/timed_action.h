#pragma once

#include "engine/scene/action.h"
#include "engine/scene/tolerance.h"

#include <algorithm>
#include <memory>
#include <utility>

namespace qv::action
{

/// Something that takes a while. A Change remembers in begin() where it starts, and apply() shows the given
/// share of the way.
template <class Change>
class Timed final : public ActionStep
{
public:
    Timed(double duration, Easing easing, Change change)
        : duration_(duration > 0 ? duration : 0), // screens compute it, such as from a date that is past
          easing_(easing),
          change_(std::move(change))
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

    void ease(const Easing& easing) override { easing_ = easing; }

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

} // namespace qv::action

/*
 * Lets the number in a label run to a new value in at most 30 steps. startCountAt() sets the start
 * without a run; numChangeEffect() stores the new goal at once and then queues a pause and a text
 * for each step. A count that replaces a running one therefore starts from the former goal, not
 * from the number on show.
 */
#include "client/runtime/effects/count.h"

#include "base/text.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

namespace qv
{

using namespace action;

namespace
{

constexpr int64_t mostSteps = 30;

struct CountFields {
    // Without startCountAt() a count to 5 begins at -1 and shows 0 first.
    int64_t numOld_ = -1;
};

/// What is shown after so many steps. Their length is rounded down, which on the way down would lead beyond
/// the goal, and a purse below 0.
int64_t runningValue(int64_t from, int64_t to, int64_t step, int64_t steps)
{
    if (step == steps)
        return to;
    const int64_t change = to - from;
    // From 100 to 0 in 30 steps, -3.33 becomes -4: step 26 would show -4 and is clamped to 0.
    // Upwards the stride is 3, and the last step jumps from 87 to 100.
    const int64_t stride = change / steps - (change % steps < 0 ? 1 : 0);
    return std::clamp(from + step * stride, std::min(from, to), std::max(from, to));
}

void showNumber(Label& label, int64_t number, const CountOptions& options)
{
    label.setText(options.prefix + (options.plain ? std::to_string(number) : withThousands(number)) +
                  options.suffix);
    // Has to follow setText(), as it uses the new width.
    if (Node* unit = options.reposition ? label.childByName("ttf") : nullptr)
        unit->setPosition(label.width() + 2, unit->position().y);
}

} // namespace

void startCountAt(Label& label, int64_t value, const CountOptions& options)
{
    label.data<CountFields>().numOld_ = value;
    showNumber(label, value, options);
}

bool numChangeEffect(Ref<Label> label, int64_t value, CountOptions options)
{
    if (!label)
        return false;
    const int64_t from = std::exchange(label->data<CountFields>().numOld_, value);
    const int64_t distance = std::abs(value - from);
    if (distance == 0)
        return false;

    const int64_t steps = std::min(mostSteps, distance);
    // The pauses add up: 10 steps take 0.55 s, 30 steps 0.465 s.
    const double pause = distance > 10 ? 0.001 : 0.01; // longer by as much with each step
    const auto shared = std::make_shared<const CountOptions>(std::move(options));
    std::vector<Action> count;
    for (int64_t step = 1; step <= steps; ++step) {
        const int64_t number = runningValue(from, value, step, steps);
        count.push_back(delay(static_cast<double>(step) * pause));
        count.push_back(call([label, number, shared] { showNumber(*label, number, *shared); }));
    }
    if (shared->onEnd)
        count.push_back(call(shared->onEnd));
    // Stops whatever else the label was running too; the `onEnd` of a count cut short does not
    // run.
    label->stopAllActions();
    label->run(sequence(std::move(count)));
    return true;
}

} // namespace qv

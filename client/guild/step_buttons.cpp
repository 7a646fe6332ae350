/*
 * Ties a less and a more button to a number that the caller owns, and keeps its label in step with
 * it.
 */
#include "client/guild/step_buttons.h"

#include "client/kit/press_and_hold.h"

#include <algorithm>

namespace qv
{

void setSteps(Ui& ui, const std::string& stepper, int64_t& number, Steps steps)
{
    constexpr double secondsBetweenSteps = 0.01;
    const std::string label = stepper + "/ttf_count";
    ui.setNumber(label, number);
    const auto change = [&ui, &number, label, steps](int64_t by) {
        // Stops at both ends: with size 5 and most 12, 10 goes to 12 and stays there.
        number = std::clamp<int64_t>(number + by, 0, steps.most);
        ui.setNumber(label, number);
        // Holding goes on even at an end, where further steps change nothing.
        return true;
    };
    for (const auto& [button, by] : {std::pair("/btn_less", -steps.size), {"/btn_more", steps.size}})
        onPressAndHold(ui.child(stepper + button),
                       {.period = secondsBetweenSteps, .step = std::bind_front(change, by)});
}

} // namespace qv

#pragma once

#include "client/guide/models/hole_step.h"

#include <algorithm>
#include <span>

namespace qv
{

/// A step of a short guide, as its table tells it. Texts go by their keys.
struct SideStep {
    enum class Tutor { left, right };

    int step = 0;
    HoleStep::Touch touch = HoleStep::Touch::throughHole;
    const char* speech = nullptr; // of the tutor, who stands at `tutor`
    Tutor tutor = Tutor::right;
    bool hasButton = false;     // in her bubble; it ends the step
    const char* note = nullptr; // in a frame beside the hole
    bool hasArrow = true;
    float slop = 0;
    float share = 1;
    float grow = 0;
    bool endsFromOutside = false;
    int menuCode = 0; // of the button that it points at in a building's menu
};

inline const SideStep* findStep(std::span<const SideStep> steps, int step)
{
    const auto found = std::ranges::find(steps, step, &SideStep::step);
    return found == steps.end() ? nullptr : &*found;
}

/// Without a target for what needs one, nothing.
std::unique_ptr<Node> sideMask(const SideStep& step, NodeRef target, Callback<> onTouched);
/// Its arrow and words, for a hole that is made otherwise.
void decorateSide(const SideStep& step, Node& signs, Rect hole);
/// On the main scene's list of windows, so that the city's notices wait. What is being placed in the city
/// stays in hand. It lies right above the window of `target`, if there is one, so that later questions cover
/// it; nothing shows while one already does. Answers whether anything shows.
bool showOverCity(std::unique_ptr<Node> view, const NodeRef& target = {});

} // namespace qv

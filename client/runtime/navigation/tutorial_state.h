#pragma once

#include "client/runtime/session/session.h"

#include <functional>
#include <string_view>

namespace qv
{

class Node;

/// What others ask of the tutorial. Its controller puts its own answers here when it is made.
struct TutorialState {
    std::function<bool()> isInGuide = [] { return false; };
    /// The step that the server has kept. With `check` one that was used before ends the tutorial.
    std::function<void(int64_t step, bool check)> setStep = [](int64_t, bool) {};
    /// Ends it, and tells the server.
    std::function<void()> setToMaxStep = [] {};
    /// Leads to the first chest that he opens with keys: 3 points at its card in the shop, 4 at the button
    /// that opens it. `chest`: "purpleBox" or "goldBox". Answers whether it does.
    std::function<bool(Node& target, int step, std::string_view chest)> pointAtChest =
        [](Node&, int, std::string_view) { return false; };
};

inline TutorialState& tutorial() { return session().get<TutorialState>(); }

} // namespace qv

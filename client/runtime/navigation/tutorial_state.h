#pragma once

#include "client/runtime/session/session.h"

#include <functional>

namespace qv
{

/// What others ask of the tutorial. Its controller puts its own answers here when it is made.
struct TutorialState {
    std::function<bool()> isInGuide = [] { return false; };
    /// The step that the server has kept. With `check` one that was used before ends the tutorial.
    std::function<void(int64_t step, bool check)> setStep = [](int64_t, bool) {};
    /// Ends it, and tells the server.
    std::function<void()> setToMaxStep = [] {};
};

inline TutorialState& tutorial() { return session().get<TutorialState>(); }

} // namespace qv

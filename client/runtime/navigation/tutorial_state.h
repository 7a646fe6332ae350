#pragma once

#include "client/runtime/session/session.h"

#include <functional>

namespace qv
{

/// What others ask of the tutorial. Its controller puts its own answer here when it is made.
struct TutorialState {
    std::function<bool()> isInGuide = [] { return false; };
};

inline TutorialState& tutorial() { return session().get<TutorialState>(); }

} // namespace qv

#pragma once

#include "client/runtime/navigation/not_open_yet.h"
#include "client/runtime/navigation/screens.h"

namespace qv
{

/// For a function of Screens whose window is not built yet.
inline constexpr auto notOpenView = [](const auto&...) {
    notOpenYet();
    return Screens::View();
};

} // namespace qv

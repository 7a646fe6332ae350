#pragma once

#include "client/kit/ui.h"

namespace qv
{

/// A number between two buttons, the piece "stepper". A tap is one step; a finger that stays makes many.
struct Steps {
    int64_t size = 1, most = 0; // from 0
};
/// `number` is changed, and must live as long as `ui`.
void setSteps(Ui& ui, const std::string& stepper, int64_t& number, Steps steps);

} // namespace qv

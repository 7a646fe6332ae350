#pragma once

#include <cstdint>
#include <optional>

namespace qv
{

/// What the tutorial has taught leaves traces in the player's record: buildings, trained soldiers, a name.
/// They hold whatever became of the reports and answers on the way, so they say where the tutorial goes on.
///
/// The last step, from this one on, whose action shows there. Nothing when he has yet to do what the next one
/// waits for. Never beyond a gift, which the server gives only at its own step.
std::optional<int64_t> lastStepDone(int64_t from);

/// The server gives something at this step.
bool bringsGift(int64_t step);

} // namespace qv

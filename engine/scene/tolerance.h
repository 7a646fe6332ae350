#pragma once

namespace qv
{

/// Seconds. What is due this soon is due now: thirty steps of 1/30 s do not add up to exactly one second.
constexpr double tolerance = 1e-6;

} // namespace qv

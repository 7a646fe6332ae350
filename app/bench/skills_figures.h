#pragma once

/// Whether playing well matters: the share of battles that the grown sample player of each nation wins
/// against his own army, whose heroes defend themselves.
namespace qv
{

double skillsNoneWinShare();
double skillsAutoWinShare();
double skillsAimedWinShare();

} // namespace qv

#pragma once

#include <cstdint>

namespace qv
{

/// By so many percent the cards in force raise the player's experience.
int64_t experienceBonus();
/// What he gets when the tables say `experience`.
int64_t withExperienceBonus(int64_t experience);

} // namespace qv

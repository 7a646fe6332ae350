/*
 * Sums the percentages of the experience cards and applies them once; fractions are cut off, so 15
 * at 10 percent gives 16.
 */
#include "client/player/experience.h"

#include "client/player/game_user.h"

namespace qv
{

int64_t experienceBonus()
{
    int64_t percent = 0;
    for (const BuffModel& card : ownPlayer().getExpBuffs())
        percent += card.getValue();
    return percent;
}

int64_t withExperienceBonus(int64_t experience) { return experience + experience * experienceBonus() / 100; }

} // namespace qv

/*
 * Finds the effect of a guild technology at a level counted from 1; an unknown id or an empty list
 * of effects gives 0, whatever the row's initial value.
 */
#include "client/rules/technology.h"

#include "client/tables/current.h"
#include "client/tables/rows/sociaty_technology_row.h"

namespace qv
{

double technologyEffectAt(std::string_view id, int64_t level)
{
    const SociatyTechnologyRow* row = tableOf<SociatyTechnologyRow>().find(id);
    if (!row || row->growth.effectValue.empty())
        return 0;
    const bool hasLevel = level >= 1 && level <= std::ssize(row->growth.effectValue);
    return hasLevel ? atLevel(row->growth.effectValue, level) : row->initial_value;
}

} // namespace qv

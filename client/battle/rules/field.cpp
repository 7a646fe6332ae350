/*
 * Numbers units in the order in which they join, and hands a step's gathered events to readers.
 */
#include "client/battle/rules/field.h"

namespace qv::battle
{

void Field::enlist(Unit& unit, const Unit* by)
{
    unit.serial = static_cast<int>(units_.size());
    units_.push_back(&unit);
    emit(Placed{&unit, by});
}

void Field::publishEvents()
{
    events_.swap(coming_);
    coming_.clear();
}

} // namespace qv::battle

/*
 * Keeps the boxes of a few slots and the one countdown they share. index names the slot that
 * counts, and endTime, assist_time and isHelp belong to that countdown, so they are reset together
 * when it ends. The constructor and data() translate between this form and a stored state per box,
 * while stateOf() derives the state to show from the flags and the clock.
 */
#include "client/rules/training_boxes.h"

#include <algorithm>

namespace qv
{

namespace
{

enum StoredState { locked = 0, counting = 1, open = 2 };

} // namespace

TrainingBoxes::TrainingBoxes(const Value& data)
    : endTime(data["endTime"].toInt()),
      assist_time(data["assist_time"].toInt()),
      isHelp(data["isHelp"].toInt() == 1)
{
    for (int slot = 0; slot < slotCount; ++slot) {
        const Value& box = data["boxes"][slot];
        slots[slot] = {box["boxId"].toInt(), box["state"].toInt() == open};
        // The stored index and the box's own state must agree, or index stays -1 and nothing
        // counts down.
        if (data["index"].toInt() == slot && box["state"].toInt() == counting)
            index = slot;
    }
}

Value TrainingBoxes::data() const
{
    Value boxes = Value::list();
    for (int slot = 0; slot < slotCount; ++slot) {
        const int state = slots[slot].isOpen ? open : slot == index ? counting : locked;
        boxes.push(slots[slot].boxId == 0 ? Value::map()
                                          : Value::map({{"boxId", slots[slot].boxId}, {"state", state}}));
    }
    return Value::map({{"index", index},
                       {"boxes", boxes},
                       {"endTime", endTime},
                       {"assist_time", assist_time},
                       {"isHelp", isHelp ? 1 : 0}});
}

int64_t TrainingBoxes::secondsLeft(int64_t now) const
{
    // With endTime 1000, assist_time 30 and now 900, 70 are left; from 970 on it is 0.
    return index < 0 ? 0 : std::max<int64_t>(endTime - now - assist_time, 0);
}

TrainingBoxes::State TrainingBoxes::stateOf(int slot, int64_t now) const
{
    if (slots[slot].boxId == 0)
        return State::empty;
    // The counting box turns ready by the clock alone, before finish() has set isOpen.
    if (slot == index)
        return secondsLeft(now) > 0 ? State::unlocking : State::ready;
    return slots[slot].isOpen ? State::ready : State::waiting;
}

bool TrainingBoxes::add(int64_t boxId)
{
    const auto empty = std::ranges::find(slots, 0, &Slot::boxId);
    if (empty != slots.end())
        *empty = {boxId};
    return empty != slots.end();
}

void TrainingBoxes::unlock(int slot, int64_t until)
{
    // Has to come before index changes: finish() also clears the old assist_time, which would
    // shorten the new countdown.
    if (index >= 0)
        finish(index);
    index = slot;
    endTime = until;
}

void TrainingBoxes::finish(int slot)
{
    slots[slot].isOpen = true;
    if (slot != index)
        return;
    index = -1;
    endTime = assist_time = 0;
    isHelp = false;
}

} // namespace qv

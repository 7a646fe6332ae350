#pragma once

#include "base/value.h"

#include <array>

namespace qv
{

/// The three chests of the training hall, of which one at a time counts down. Client and server judge by it.
struct TrainingBoxes {
    static constexpr int slotCount = 3;
    enum class State { empty, waiting, unlocking, ready };
    struct Slot {
        int64_t boxId = 0; // 0: empty
        bool isOpen = false;
    };

    /// From `box_data`, and back.
    explicit TrainingBoxes(const Value& data);
    Value data() const;

    /// Of the one that counts down, with the guild's help; 0 when none does.
    int64_t secondsLeft(int64_t now) const;
    /// `slot`: from 0.
    State stateOf(int slot, int64_t now) const;

    /// False when no slot is empty.
    bool add(int64_t boxId);
    void unlock(int slot, int64_t until);
    /// It is ready now; if it was counting down, the next one may.
    void finish(int slot);

    std::array<Slot, slotCount> slots;
    int index = -1; // of the one that counts down
    int64_t endTime = 0;
    int64_t assist_time = 0;
    bool isHelp = false;
};

} // namespace qv

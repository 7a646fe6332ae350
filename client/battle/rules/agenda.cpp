/*
 * Keeps delayed work in a heap with the earliest entry in front, and runs whatever is due as each
 * step is counted.
 */
#include "client/battle/rules/agenda.h"

#include "client/battle/rules/side.h"

#include <algorithm>

namespace qv::battle
{

void Agenda::after(double seconds, std::function<void()> work)
{
    // The floor of two hairs exceeds the one hair that `step` allows, so work added with delay 0
    // waits for the next step.
    heap_.push_back({now_ + std::max(seconds * stepsPerSecond, 2 * hair), entries_++, std::move(work)});
    std::ranges::push_heap(heap_, isLater);
}

void Agenda::step()
{
    ++now_;
    while (!heap_.empty() && heap_.front().due <= now_ + hair) {
        std::ranges::pop_heap(heap_, isLater);
        // Taken off the heap before it runs, because the work may call `after` and so change the
        // heap.
        const std::function<void()> work = std::move(heap_.back().work);
        heap_.pop_back();
        work();
    }
}

bool Agenda::isLater(const Entry& a, const Entry& b)
{
    return a.due != b.due ? a.due > b.due : a.number > b.number;
}

} // namespace qv::battle

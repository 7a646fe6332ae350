#pragma once

#include "client/kit/pop_up_base_mask.h"

namespace qv
{

/// Slides in from the right to tell that a task or an achievement is done.
class TaskCompleteView : public PopUpBaseMask
{
public:
    /// For the city's tick, when no battle or search is shown: shows the first of the record's queue unless
    /// a toast is there, and takes it off the queue 2 s later.
    static void showNext();

    struct Deed {
        std::string title;
        int phases = 0, stars = 0; // of an achievement
    };
    explicit TaskCompleteView(const Deed& deed);
    std::string_view className() const override { return "TaskCompleteView"; }
};

} // namespace qv

#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// What the end of a season has left of his trophies: first the old count, then the new one.
class TaskSeasonReset : public Dialog
{
public:
    /// `trophies`: [before, after].
    explicit TaskSeasonReset(const Value& trophies);

private:
    void changeOver();
};

} // namespace qv

#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// The page of one kind of soldier at one level.
class TrainingTroopsInfo : public Dialog
{
public:
    /// `level` 0: the player's own. With `closeAll` the close button calls that too, and another one leads
    /// back.
    explicit TrainingTroopsInfo(int64_t soldierId, int64_t level = 0, Callback<> closeAll = {});
};

} // namespace qv

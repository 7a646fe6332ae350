#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// The battles that the player may still fight in the hall today.
int64_t trainingAttemptsLeft();

/// One stage: what its stars ask for, what it can bring, and the way into its battle.
class TrainingHallInfoView : public Dialog
{
public:
    explicit TrainingHallInfoView(int64_t stage);

private:
    void showItem(const std::string& place, int64_t item);
    void go();

    int64_t stage_;
};

} // namespace qv

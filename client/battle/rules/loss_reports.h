#pragma once

#include "client/battle/rules/field.h"

namespace qv::battle
{

/// Tells from time to time whom the player has lost, so that closing the game saves nobody.
class LossReports
{
public:
    void step(Field& field);
    void onAnswer() { betweenNums_ = 0; }
    /// The server has been silent for too long.
    bool holdsBattle() const { return betweenNums_ == 3; }

private:
    int stepsLeft_ = 10 * stepsPerSecond;
    int betweenNums_ = 0;          // due, and not answered
    std::vector<bool> isReported_; // by serial
};

} // namespace qv::battle

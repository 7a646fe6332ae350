#pragma once

#include "base/value.h"

#include <vector>

namespace qv
{

/// Battles whose end the server has answered only after a restart. The record knows already what they
/// brought; he is shown it when the city is free.
class LateResults
{
public:
    /// `about`: {name: of the battle, isWin, isRevolt}. Nothing of a battle that was called off.
    void take(const Value& about, const Value& answer);
    /// One at a time.
    void showNext();

private:
    struct Result {
        Value about, answer;
    };
    std::vector<Result> unseen_;
};

} // namespace qv

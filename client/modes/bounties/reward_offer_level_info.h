#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// How far the next level of bounties is, and what it brings.
class RewardOffLevelInfo : public Dialog
{
public:
    RewardOffLevelInfo();

private:
    void showLevel();
    void showProgress(const std::string& line, int64_t done, int64_t needed, bool isHighest);
    void showQualities(std::string_view place, int64_t level);
};

} // namespace qv

#pragma once

#include "engine/store/asset_updater.h"

#include <optional>
#include <string_view>

namespace qv
{

/// What the update scene does about a notice of the updater.
struct UpdateStep {
    enum class Next { GoOn, StartAnew, AskForFiles, HandOver };

    std::string_view status;    // key of the status line
    std::optional<int> percent; // stays as it is without one
    Next next = Next::GoOn;
    double wait = 0;        // seconds before `next`
    bool askPlayer = false; // `next` only when the player says so
    bool isFull = false;    // the device, and he is told so
};

/// Tries again by itself: for the manifest until it is here, for missing files with growing pauses and, after
/// a few rounds in vain, only when the player says so.
class UpdateSteps
{
public:
    UpdateStep after(const UpdateNotice& notice);

private:
    UpdateStep filesFailed(bool isFull);

    int failures_ = 0; // since the player was asked
};

} // namespace qv

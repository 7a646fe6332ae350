#pragma once

#include "engine/text/label.h"

#include <cstdint>
#include <functional>
#include <string>

namespace qv
{

struct CountOptions {
    std::string prefix, suffix;
    bool plain = false;      // without separators of thousands
    bool reposition = false; // the label's child "ttf", such as a unit, follows the end of the number
    std::function<void()> onEnd;
};

/// Counts from the value that the label was last counted to, at first from -1, in less than 0.6 s. Ends all
/// other actions of the label. False, and nothing happens, when the value is the same.
bool numChangeEffect(Ref<Label> label, int64_t value, CountOptions options = {});

/// Shows a value at once; the next count begins there.
void startCountAt(Label& label, int64_t value, const CountOptions& options = {});

} // namespace qv

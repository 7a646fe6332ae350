#pragma once

#include "engine/scene/timer.h"

#include <cstdint>

namespace qv
{

/// The game server's clock, set by its answers and moved on by the device's clock in between. Raises
/// UPDATE_SERVERTIME every second: the heartbeat of all countdowns.
class ServerClock
{
public:
    ServerClock();

    int64_t now() const { return now_; }
    /// A negative time stands still.
    void set(int64_t seconds);

private:
    void tick();

    int64_t now_ = 0;
    double movedAt_; // device time
    Timer timer_;
};

} // namespace qv

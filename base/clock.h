#pragma once

#include <cstdint>

namespace qv
{

/// The one source of time. It moves only when the frame loop, the driver or a test moves it,
/// so nothing else may ask the system for the time, sleep, or count frames.
class Clock
{
public:
    /// `deviceTime`: Unix time in seconds at the start.
    explicit Clock(double deviceTime = 0) : device_(deviceTime) {}

    /// Seconds since the start; never goes back.
    double now() const { return now_; }
    /// The device's wall clock in whole seconds since 1970. A player may set it back.
    int64_t deviceTime() const { return static_cast<int64_t>(device_); }
    double deviceTimeExact() const { return device_; }

    void advance(double seconds)
    {
        now_ += seconds;
        device_ += seconds;
    }
    void setDeviceTime(double unixSeconds) { device_ = unixSeconds; }

private:
    double now_ = 0;
    double device_;
};

} // namespace qv

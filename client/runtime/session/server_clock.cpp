#include "client/runtime/session/server_clock.h"

#include "client/runtime/events/game_event.h"
#include "engine/engine.h"

#include <algorithm>
#include <cmath>

namespace qv
{

ServerClock::ServerClock() : movedAt_(theClock().deviceTimeExact()), timer_(every(1, [this] { tick(); })) {}

void ServerClock::set(int64_t seconds)
{
    constexpr int64_t endOfCalendar = 253402300799; // the year 9999
    now_ = std::clamp<int64_t>(seconds, -1, endOfCalendar);
    movedAt_ = theClock().deviceTimeExact();
}

void ServerClock::tick()
{
    // The distance on the device's clock, not 1: seconds in the background count too.
    if (now_ >= 0) {
        const double passed = std::round(theClock().deviceTimeExact() - movedAt_);
        now_ += static_cast<int64_t>(passed);
        movedAt_ += passed;
    }
    GameEvent::dispatchEvent(GameEvent::UPDATE_SERVERTIME);
}

} // namespace qv

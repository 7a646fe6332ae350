#include "client/runtime/server_clock.h"

#include "client/runtime/game_event.h"
#include "engine/engine.h"

namespace qv
{

ServerClock::ServerClock() : movedAt_(theClock().deviceTime()), timer_(every(1, [this] { tick(); })) {}

void ServerClock::set(int64_t seconds)
{
    now_ = seconds;
    movedAt_ = theClock().deviceTime();
}

void ServerClock::tick()
{
    // The distance on the device's clock, not 1: seconds in the background count too.
    if (now_ >= 0)
        set(now_ + theClock().deviceTime() - movedAt_);
    GameEvent::dispatchEvent(GameEvent::UPDATE_SERVERTIME);
}

} // namespace qv

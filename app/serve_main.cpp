// The stand-in game server on its own: ./serve [PORT [FILE]], where FILE keeps the players. Prints one line
// of JSON that tells a client where it is.

#include "base/places.h"
#include "base/value.h"
#include "server/stand_in.h"

#include <charconv>
#include <chrono>
#include <cstdio>
#include <cstring>
#include <thread>

int main(int count, char** arguments)
{
    using namespace qv;
    using SteadyClock = std::chrono::steady_clock;

    uint16_t port = 0;
    if (count > 1) {
        const char* end = arguments[1] + std::strlen(arguments[1]);
        // from_chars fails on 70000, which a uint16_t cannot hold, and `stopped` short of `end`
        // turns away "80x". Without arguments the port stays 0.
        const auto [stopped, error] = std::from_chars(arguments[1], end, port);
        if (count > 3 || error != std::errc() || stopped != end) {
            std::fprintf(stderr, "usage: %s [PORT [FILE]]\n", arguments[0]);
            return 2;
        }
    }
    const std::chrono::duration<double> today = std::chrono::system_clock::now().time_since_epoch();
    Clock clock(today.count());
    StandInServer server(clock, count > 2 ? arguments[2] : sourceFolder() + "/build/server/players.db");
    if (const Result<void> listens = server.listen(port); !listens) {
        std::fprintf(stderr, "%s\n", listens.error().c_str());
        return 1;
    }
    std::puts(writeJson(server.address()).c_str());
    // Output into a pipe is held back until its buffer fills, and the loop below never ends, so
    // without the flush a waiting client would not see the address.
    std::fflush(stdout);

    for (SteadyClock::time_point last = SteadyClock::now();;) {
        const SteadyClock::time_point now = SteadyClock::now();
        // Only the start comes from the wall clock; later steps are measured by the steady clock,
        // which does not jump when the machine's time is set.
        clock.advance(std::chrono::duration<double>(now - last).count());
        last = now;
        if (!server.poll())
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
}

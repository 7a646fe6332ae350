/*
 * Fills the start-up switches for one numbered set of servers, where each case gives three
 * addresses and then the switches. Later readers see the result through startUp().
 */
#include "client/runtime/start/start_up.h"

#include "base/text.h"

namespace qv
{

void chooseServer(int serverId, const std::string& address)
{
    StartUp& start = startUp();
    start.SERVER_ID = serverId;
    const auto endpoints = [&start](const std::string& game, const std::string& state,
                                    const std::string& log) {
        start.SERVER_URL = game + "/";
        start.SERVER_STATE_URL = state + "/";
        start.LOG_URL = log + "/HttpController/dotLog";
    };
    const auto switches = [&start](bool product, int logo, bool statistics) {
        start.PRODUCT_MODE = product;
        start.PLATFORM_LOGO = logo;
        start.frameStatistics = statistics;
    };
    switch (serverId) {
    case 1: // local development
        // Ports are appended here, so `address` must come without one.
        endpoints(address + ":8001", address + ":8002", address + ":8003");
        switches(false, 1, true);
        start.IS_SDK = false;
        break;
    case 2: // test
        endpoints("https://game.test.quorvale.example", "https://state.test.quorvale.example",
                  address + ":8003");
        switches(false, 1, false);
        start.IS_SDK = true;
        break;
    case 3: // live
        endpoints("https://game.quorvale.example", "https://state.quorvale.example",
                  "https://log.quorvale.example");
        switches(true, 1, false);
        start.IS_SDK = true;
        break;
    // This set and the next leave IS_SDK as it was.
    case 4: // live overseas
        endpoints("https://game.world.quorvale.example:8443", "https://state.world.quorvale.example:8443",
                  "https://log.world.quorvale.example:8443");
        switches(true, 2, false);
        break;
    case 5: // one address for everything, such as the stand-in server's
        endpoints(address, address, address);
        switches(true, 1, false);
        break;
    // An unknown number changes SERVER_ID alone; addresses and switches keep their former values.
    default:
        break;
    }
}

} // namespace qv

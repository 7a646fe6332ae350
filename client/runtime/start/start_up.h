#pragma once

#include "base/value.h"

#include <string>

namespace qv
{

/// The switches in which one build differs from another. They belong to the process: a restart keeps them.
/// Read them by their own names below; only the entry, the version check and the host bridge write here.
struct StartUp {
    std::string CHANNEL_ID; // store channel; empty: the maker's own login
    int SERVER_ID = 5;
    bool PRODUCT_MODE = true;
    std::string GAME_VERSION;
    int PAY_CHANNEL_ID = 2;
    bool IS_SDK = false;
    int PLATFORM_LOGO = 1;
    bool OPEN_USERPROTOCOL = true;
    bool IS_BELMORA = false;
    bool ISIPV6 = false;
    int DEBUG = 1;
    bool frameStatistics = false;
    bool SDK_INIT_SUCCESS = false;
    Value IOS_PRODUCT_INFO = Value::map(); // store product id to {price, symbol}
    bool IS_CHECK_PRODUCT_INFO_RETURN = false;
    bool IS_TABLET = false; // the taller design is in use

    std::string SERVER_URL;       // ends in "/"
    std::string SERVER_STATE_URL; // ends in "/"
    std::string LOG_URL;
    std::string channelKey; // of the command channel; never logged

    std::string storageNotice; // text key: what is wrong with saved files, told once by the login page

    std::string legalHost; // has the privacy pages; empty: the game shows a text of its own
    std::string serviceAccount = "quorvale-help"; // of the customer service
    std::string serviceMail = "help@quorvale.example";

    std::string IMEI;              // device id, filled at the version check or the first command
    std::string ERROR_REPORT_HEAD; // in front of every error report
};

StartUp& startUp();

/// Puts the addresses and switches of a server set in place. `address`, such as "http://127.0.0.1:8080", is
/// for the sets that need one.
void chooseServer(int serverId, const std::string& address);

inline const std::string& CHANNEL_ID() { return startUp().CHANNEL_ID; }
inline int SERVER_ID() { return startUp().SERVER_ID; }
inline bool PRODUCT_MODE() { return startUp().PRODUCT_MODE; }
inline const std::string& GAME_VERSION() { return startUp().GAME_VERSION; }
inline int PAY_CHANNEL_ID() { return startUp().PAY_CHANNEL_ID; }
inline bool IS_SDK() { return startUp().IS_SDK; }
inline int PLATFORM_LOGO() { return startUp().PLATFORM_LOGO; }
inline const std::string& SERVER_URL() { return startUp().SERVER_URL; }
inline const std::string& IMEI() { return startUp().IMEI; }
inline bool IS_TABLET() { return startUp().IS_TABLET; }

} // namespace qv

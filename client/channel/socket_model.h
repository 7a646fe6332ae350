#pragma once

#include "base/value.h"
#include "client/channel/codec/socket_ids.h"
#include "client/runtime/events/callback.h"

#include <map>
#include <string_view>

namespace qv
{

/// Opens the socket channel, authenticates, and leads each push to the handlers of its id.
class SocketModel : public Lifetime
{
public:
    using Handler = Callback<const Value& /*data*/>;

    /// The server has accepted the login; again after each reconnect.
    static constexpr std::string_view SOCKET_ID_1 = "SOCKET_ID_1";
    /// Pushes that are raised as they came, with {data}.
    static constexpr std::string_view SOCKET_ID_5 = "SOCKET_ID_5", SOCKET_ID_6 = "SOCKET_ID_6",
                                      SOCKET_ID_18 = "SOCKET_ID_18", SOCKET_ID_19 = "SOCKET_ID_19",
                                      SOCKET_ID_20 = "SOCKET_ID_20", SOCKET_ID_22 = "SOCKET_ID_22",
                                      SOCKET_ID_24 = "SOCKET_ID_24";
    /// A minor has played as long as he may.
    static constexpr std::string_view YOUNG_PEOPLE_TIME_OUT = "young_people_time_out";

    SocketModel();

    /// When the player's record is loaded. Without an endpoint the client runs on commands alone.
    void createSocket();

    /// An id has one handler of each kind; a new one replaces it. That for the data comes first and changes
    /// record and models: its events are held until it is over. That for the view tells the screens.
    void registerDataCallback(int id, Handler handler);
    void registerViewCallback(int id, Handler handler);

    /// {url, port}, from the answer to the login.
    Value gameServer;

private:
    void dataDispatch(int64_t id, const Value& data);
    void callHandlers(int64_t id, const Value& data);
    void authenticationAnswered(const Value& data);

    struct Handlers {
        Handler data, view;
    };
    std::map<int64_t, Handlers> handlers_;
    bool wasRefused_ = false; // at the latest connect
};

SocketModel& socketModel();

} // namespace qv

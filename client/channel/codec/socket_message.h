#pragma once

#include "base/value.h"

#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// What travels on the socket channel, either way. The ids stand in socket_ids.h.
struct SocketMessage {
    int id = 0;
    Value data;

    bool operator==(const SocketMessage&) const = default;
};

/// A message is its id in 4 bytes, the size of its payload in 2, and the payload. Each goes into a frame of
/// its own (engine/net/frames.h).
inline constexpr size_t socketHeaderSize = 6;

/// From the client: the payload is JSON. Encoding fails for more than 65,535 bytes of payload.
Result<std::string> encodeClientMessage(const SocketMessage& message);
Result<SocketMessage> decodeClientMessage(std::string_view bytes);

/// From the server: the payload is deflated JSON.
Result<std::string> encodePush(const SocketMessage& message);
Result<SocketMessage> decodePush(std::string_view bytes);

/// The data of a batch: pairs [id, data]. Pairs without an id are left out, and so are all behind the
/// thousandth.
Value packBatch(const std::vector<SocketMessage>& messages);
std::vector<SocketMessage> unpackBatch(const Value& data);

} // namespace qv

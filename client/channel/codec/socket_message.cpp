#include "client/channel/codec/socket_message.h"

#include "base/codec.h"
#include "base/text.h"
#include "client/channel/codec/byte_buffer.h"

#include <ranges>
#include <utility>

namespace qv
{

namespace
{

enum class Payload { Plain, Deflated };

/// A full payload could inflate to 64 MB. Real JSON shrinks by far less than this allows.
constexpr size_t largestJson = 2 * 1024 * 1024;
constexpr int largestBatch = 1000;

Result<std::string> encode(const SocketMessage& message, Payload form)
{
    const std::string json = writeJson(message.data.isNone() ? Value::map() : message.data);
    const std::string payload = form == Payload::Deflated ? zlibDeflate(json) : json;
    if (payload.size() > ByteBuffer::longestString)
        return fail(concat("message ", message.id, " has ", payload.size(), " bytes"));
    return ByteBuffer().writeInt(message.id).writeStringUShort(payload).getBytes();
}

Result<SocketMessage> decode(std::string_view bytes, Payload form)
{
    if (bytes.size() < socketHeaderSize)
        return fail("a message without a header");
    ByteBuffer buffer(bytes);
    const int id = buffer.readInt();
    const size_t size = buffer.readUShort();
    if (size > buffer.getAvailable())
        return fail(concat("message ", id, " is cut short"));

    const std::string_view payload = buffer.read(size); // what follows it is skipped
    const Result<std::string> json =
        form == Payload::Deflated ? zlibInflate(payload, largestJson) : std::string(payload);
    const Result<Value> data = json ? parseJson(*json) : json.failure();
    if (!data)
        return fail(concat("message ", id, ": ", data.error()));
    return SocketMessage{id, *data};
}

} // namespace

Result<std::string> encodeClientMessage(const SocketMessage& message)
{
    return encode(message, Payload::Plain);
}
Result<SocketMessage> decodeClientMessage(std::string_view bytes) { return decode(bytes, Payload::Plain); }
Result<std::string> encodePush(const SocketMessage& message) { return encode(message, Payload::Deflated); }
Result<SocketMessage> decodePush(std::string_view bytes) { return decode(bytes, Payload::Deflated); }

Value packBatch(const std::vector<SocketMessage>& messages)
{
    Value pairs = Value::list();
    for (const SocketMessage& message : messages)
        pairs.push(Value::list({message.id, message.data}));
    return pairs;
}

std::vector<SocketMessage> unpackBatch(const Value& data)
{
    std::vector<SocketMessage> messages;
    for (const Value& pair : data.items() | std::views::take(largestBatch))
        if (const int64_t id = checkint(pair[0]); !pair[0].isNone() && std::in_range<int>(id))
            messages.push_back({static_cast<int>(id), pair[1]});
    return messages;
}

} // namespace qv

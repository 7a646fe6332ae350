#include "client/channel/codec/socket_message.h"

#include "base/codec.h"
#include "client/channel/codec/byte_buffer.h"
#include "client/channel/codec/protocol.h"
#include "engine/net/frames.h"

#include <doctest/doctest.h>

using namespace qv;
using namespace std::string_literals;

TEST_CASE("a message has the bytes that the game server expects")
{
    CHECK(frame(*encodeClientMessage({100, {}})) == "\0\0\0\x08\0\0\0\x64\0\x02{}"s);
    const SocketMessage longest{-17, std::string(65533, 'x')}; // with its quotes
    CHECK(*decodeClientMessage(*encodeClientMessage(longest)) == longest);
    CHECK_FALSE(encodeClientMessage({17, std::string(65534, 'x')}).ok());

    // Deflated by other hands: [0]
    const std::string accepted = "\0\0\0\x01\0\x0b\x78\x9c\x8b\x36\x88\x05\x00\x01\xd1\x00\xe9"s;
    CHECK(*decodePush(accepted) == SocketMessage{1, Value::list({0})});
    CHECK(*decodePush(accepted + "padding") == *decodePush(accepted));
    CHECK(*decodePush(*encodePush(longest)) == longest);
}

TEST_CASE("a broken push is refused")
{
    const auto push = [](const std::string& payload) {
        return ByteBuffer().writeInt(28).writeStringUShort(payload).getBytes();
    };
    const std::string good = zlibDeflate(R"({"coin":5})");
    const std::pair<std::string, std::string> cases[] = {
        {"no header", "\0\0\0\x1c\0"s},
        {"less than its size says", push(good).substr(0, 12)},
        {"empty", push("")},
        {"not deflated", push(R"({"coin":5})")},
        {"a stream without its end", push(good.substr(0, good.size() - 1))},
        {"no JSON", push(zlibDeflate(R"({"coin":)"))},
        {"a bomb", push(zlibDeflate("0" + std::string(3'000'000, ' ')))},
    };
    REQUIRE(decodePush(push(good)).ok());
    for (const auto& each : cases) {
        CAPTURE(each.first);
        CHECK_FALSE(decodePush(each.second).ok());
    }
}

TEST_CASE("a batch gives its pairs that have an id")
{
    const std::vector<SocketMessage> both{{18, "a"}, {22, "c"}};
    CHECK(unpackBatch(*parseJson(R"([[18,"a"], [null,"b"], 7, [4294967300,"d"], ["22","c"]])")) == both);
    CHECK(unpackBatch(packBatch(both)) == both);
    CHECK(unpackBatch(packBatch({5000, both[0]})).size() == 1000);
    CHECK(unpackBatch(Value::map({{"18", "a"}})).empty());
}

TEST_CASE("fields by a schema come back as they were written, and not when they are cut short")
{
    const Value schema =
        *parseJson(R"(["Short", ["Byte", "String"], "Int", "Long", "Boolean", "Float", "Double", "Json"])");
    const Value values =
        *parseJson(R"([-2, [[1, "a"], [-128, ""]], -70000, 5000000000, true, 0.5, 0.1, {"a": 1}])");
    const std::string bytes = Protocol::synthesize(schema, values);
    CHECK(bytes.starts_with("\xff\xfe\0\x02\x01\0\x01"s + "a"));
    CHECK(*Protocol::analyze(schema, bytes) == values);
    for (size_t size = 0; size < bytes.size(); ++size)
        CHECK_FALSE(Protocol::analyze(schema, bytes.substr(0, size)).ok());
}

#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

namespace qv
{

/// Bytes as the socket channel writes and reads them: numbers with the highest byte first. Reading more than
/// getAvailable() is a broken promise.
class ByteBuffer
{
public:
    ByteBuffer() = default;
    explicit ByteBuffer(std::string_view bytes) : bytes_(bytes) {}

    const std::string& getBytes() const { return bytes_; }
    /// From the read position to the end.
    size_t getAvailable() const { return bytes_.size() - position_; }

    int32_t readInt() { return static_cast<int32_t>(readNumber(4)); }
    uint16_t readUShort() { return static_cast<uint16_t>(readNumber(2)); }
    /// Of `size` bytes, up to 8.
    uint64_t readNumber(size_t size);
    std::string_view read(size_t count);

    void writeNumber(uint64_t number, size_t size);
    ByteBuffer& writeInt(int32_t number);
    /// Behind its length in two bytes, so at most `longestString`.
    ByteBuffer& writeStringUShort(std::string_view text);
    static constexpr size_t longestString = 0xFFFF;

private:
    std::string bytes_;
    size_t position_ = 0;
};

} // namespace qv

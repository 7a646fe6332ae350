/*
 * Writes messages with their length in front and cuts them out of a byte stream again: add()
 * collects pieces, next() hands out one whole message a call.
 */
#include "engine/net/frames.h"

#include "base/text.h"

namespace qv
{

namespace
{
constexpr size_t lengthSize = 4;
constexpr size_t longestMessage = 1024 * 1024;
} // namespace

std::string frame(std::string_view message)
{
    std::string bytes;
    for (int shift = 24; shift >= 0; shift -= 8)
        bytes += static_cast<char>(message.size() >> shift & 0xFF);
    return bytes.append(message);
}

void FrameReader::add(std::string_view bytes)
{
    bytes_.erase(0, position_);
    position_ = 0;
    bytes_.append(bytes);
}

Result<std::optional<std::string>> FrameReader::next()
{
    const std::string_view left = std::string_view(bytes_).substr(position_);
    if (left.size() < lengthSize)
        return std::optional<std::string>();
    size_t length = 0;
    // The bytes 0, 0, 1, 2 give 258. Without the cast, a negative char would overwrite the higher
    // bits.
    for (const char byte : left.substr(0, lengthSize))
        length = length << 8 | static_cast<unsigned char>(byte);
    // Checked before waiting for the message, so a wrong length cannot make the buffer grow.
    if (length > longestMessage)
        return fail(concat("a message of ", length, " bytes"));
    if (left.size() < lengthSize + length)
        return std::optional<std::string>();
    position_ += lengthSize + length;
    return std::optional(std::string(left.substr(lengthSize, length)));
}

} // namespace qv

/*
 * Appends numbers and texts at the end of the bytes and reads them back from a position that only
 * moves forward.
 */
#include "client/channel/codec/byte_buffer.h"

#include "base/error.h"

namespace qv
{

std::string_view ByteBuffer::read(size_t count)
{
    ensure(count <= getAvailable(), "reading beyond the end of a buffer");
    position_ += count;
    // A view into bytes_, so it holds only until the next write.
    return std::string_view(bytes_).substr(position_ - count, count);
}

ByteBuffer& ByteBuffer::writeInt(int32_t number)
{
    writeNumber(static_cast<uint32_t>(number), 4);
    return *this;
}

ByteBuffer& ByteBuffer::writeStringUShort(std::string_view text)
{
    ensure(text.size() <= longestString, "a text is too long for its size field");
    writeNumber(text.size(), 2);
    bytes_ += text;
    return *this;
}

uint64_t ByteBuffer::readNumber(size_t size)
{
    uint64_t number = 0;
    // Through unsigned char, or a byte from 0x80 up would spread its sign over the number.
    for (const char byte : read(size))
        number = number << 8 | static_cast<unsigned char>(byte);
    return number;
}

void ByteBuffer::writeNumber(uint64_t number, size_t size)
{
    // In the body size is already one less: 0x0102 in 2 bytes is shifted by 8, then by 0, which
    // gives 01 02.
    while (size-- > 0)
        bytes_ += static_cast<char>(number >> 8 * size & 0xFF);
}

} // namespace qv

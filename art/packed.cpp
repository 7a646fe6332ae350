/*
 * Wraps zlib's one-call compression for strings; the packed form does not hold the original
 * length, so the caller has to keep it.
 */
#include "art/packed.h"

#include <zlib.h>

namespace qv
{

std::string packed(std::string_view bytes, int effort)
{
    // Room for the worst case; compress2 then sets `size` to the length really used.
    uLongf size = compressBound(bytes.size());
    std::string out(size, '\0');
    compress2(reinterpret_cast<Bytef*>(out.data()), &size, reinterpret_cast<const Bytef*>(bytes.data()),
              bytes.size(), effort);
    out.resize(size);
    return out;
}

std::string unpacked(std::string_view bytes, size_t size)
{
    std::string out(size, '\0');
    uLongf got = size;
    const int end = uncompress(reinterpret_cast<Bytef*>(out.data()), &got,
                               reinterpret_cast<const Bytef*>(bytes.data()), bytes.size());
    // Shorter data also ends with Z_OK, hence the second test.
    return end == Z_OK && got == size ? out : "";
}

} // namespace qv

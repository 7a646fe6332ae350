/*
 * Packs bytes into a zlib stream and unpacks one again, with a limit on the unpacked size.
 */
#include "base/calls.h"
#include "base/codec.h"
#include "base/error.h"

#define ZLIB_CONST
#include <array>
#include <memory>
#include <zlib.h>

namespace qv
{

std::string zlibDeflate(std::string_view bytes)
{
    // compress reads size as the room available and writes back the length used, so the buffer
    // starts at the worst case and is cut afterwards.
    uLongf size = compressBound(bytes.size());
    std::string stream(size, '\0');
    const int outcome = compress(reinterpret_cast<Bytef*>(stream.data()), &size,
                                 reinterpret_cast<const Bytef*>(bytes.data()), bytes.size());
    ensure(outcome == Z_OK, "zlib does not deflate");
    stream.resize(size);
    return stream;
}

Result<std::string> zlibInflate(std::string_view stream, size_t largest)
{
    z_stream state{};
    ensure(inflateInit(&state) == Z_OK, "zlib does not start");
    // Frees the zlib state on each way out, the early failures included.
    const std::unique_ptr<z_stream, Calls<inflateEnd>> ending(&state);
    state.next_in = reinterpret_cast<const Bytef*>(stream.data());
    state.avail_in = static_cast<uInt>(stream.size());

    std::string bytes;
    std::array<char, 16 * 1024> chunk;
    for (int outcome = Z_OK; outcome != Z_STREAM_END;) {
        state.next_out = reinterpret_cast<Bytef*>(chunk.data());
        state.avail_out = chunk.size();
        outcome = inflate(&state, Z_NO_FLUSH);
        // A cut-off stream ends here too: without further input inflate reports Z_BUF_ERROR.
        if (outcome != Z_OK && outcome != Z_STREAM_END)
            return fail("no whole zlib stream");
        bytes.append(chunk.data(), chunk.size() - state.avail_out);
        // Checked per chunk, so bytes exceeds the limit by at most 16 KiB.
        if (bytes.size() > largest)
            return fail("inflates to too much");
    }
    return bytes;
}

} // namespace qv

/*
 * Encodes interleaved stereo samples as an Ogg Vorbis file held in a string. The encoder cuts the
 * samples into blocks, blocks become packets, and the stream gathers packets into pages, which
 * `append` copies out. Headers come first, then sound, until a page marked as the last one has
 * been written.
 */
#include "art/sound/ogg.h"

#include "art/sound/take.h"
#include "base/error.h"

#include <algorithm>

#include <vorbis/vorbisenc.h>

namespace qv
{

namespace
{

void append(std::string& file, const ogg_page& page)
{
    file.append(reinterpret_cast<const char*>(page.header), static_cast<size_t>(page.header_len));
    file.append(reinterpret_cast<const char*>(page.body), static_cast<size_t>(page.body_len));
}

} // namespace

std::string oggOf(const std::vector<float>& samples)
{
    constexpr float quality = 0.2f; // some 12 kB a second at most
    vorbis_info info;
    vorbis_info_init(&info);
    ensure(vorbis_encode_init_vbr(&info, 2, static_cast<long>(soundRate), quality) == 0, "no encoder");
    vorbis_comment comment;
    vorbis_comment_init(&comment);
    vorbis_dsp_state state;
    vorbis_analysis_init(&state, &info);
    vorbis_block block;
    vorbis_block_init(&state, &block);
    ogg_stream_state stream;
    ogg_stream_init(&stream, 1); // its number is chance elsewhere

    std::string file;
    ogg_page page;
    ogg_packet heads[3];
    vorbis_analysis_headerout(&state, &comment, &heads[0], &heads[1], &heads[2]);
    for (ogg_packet& head : heads)
        ogg_stream_packetin(&stream, &head);
    while (ogg_stream_flush(&stream, &page)) // sound begins on a page of its own
        append(file, page);

    constexpr size_t most = 4096;
    const size_t count = samples.size() / 2;
    // Frames go in by parts until they run out: 5000 of them give 4096, then 904, then 0. The
    // empty part tells the encoder to finish, and the loop stops once the page that ends the
    // stream is out.
    for (size_t start = 0; !ogg_page_eos(&page); start += most) {
        // `start` may lie past the end, so it is capped before the unsigned subtraction, which
        // would otherwise wrap round.
        const size_t part = std::min(most, count - std::min(start, count));
        float** sides = vorbis_analysis_buffer(&state, static_cast<int>(part));
        for (size_t i = 0; i < part; ++i)
            for (size_t side = 0; side < 2; ++side)
                sides[side][i] = samples[2 * (start + i) + side];
        vorbis_analysis_wrote(&state, static_cast<int>(part)); // none: the end
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&state, &packet);) {
                ogg_stream_packetin(&stream, &packet);
                while (ogg_stream_pageout(&stream, &page))
                    append(file, page);
            }
        }
    }
    // Block and state still refer to `info`, so that one goes last.
    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
    return file;
}

} // namespace qv

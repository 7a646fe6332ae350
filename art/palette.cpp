#include "art/palette.h"

#include <algorithm>
#include <array>
#include <limits>

namespace qv
{

namespace
{

struct Tone {
    uint32_t color;
    uint64_t count;
    int channel(int i) const { return static_cast<int>(color >> (8 * i) & 0xFF); }
};

/// Tones that will become one.
struct Group {
    std::vector<Tone>::iterator first, last;
    int widest = 0;    // the channel in which they differ most
    int middle = 0;    // of that channel
    double spread = 0; // how much they do
    uint32_t mean = 0;

    Group(std::vector<Tone>::iterator from, std::vector<Tone>::iterator to) : first(from), last(to)
    {
        std::array<uint64_t, 4> sum{}, squares{};
        uint64_t count = 0;
        for (auto tone = first; tone != last; ++tone) {
            count += tone->count;
            for (int i = 0; i < 4; ++i) {
                const auto value = static_cast<uint64_t>(tone->channel(i));
                sum[static_cast<size_t>(i)] += value * tone->count;
                squares[static_cast<size_t>(i)] += value * value * tone->count;
            }
        }
        for (int i = 0; i < 4; ++i) {
            const uint64_t total = sum[static_cast<size_t>(i)];
            mean |= static_cast<uint32_t>((total + count / 2) / count) << (8 * i);
            const double variance =
                static_cast<double>(squares[static_cast<size_t>(i)]) -
                static_cast<double>(total) * static_cast<double>(total) / static_cast<double>(count);
            if (variance > spread) {
                spread = variance;
                widest = i;
                middle = static_cast<int>(total / count);
            }
        }
    }
};

std::vector<Tone> tonesOf(const Drawing& drawing)
{
    std::vector<uint32_t> all;
    for (int y = 0; y < drawing.pixelHeight(); ++y)
        std::copy_if(drawing.row(y), drawing.row(y) + drawing.pixelWidth(), std::back_inserter(all),
                     [](uint32_t color) { return color != 0; });
    std::sort(all.begin(), all.end());
    std::vector<Tone> tones;
    for (const uint32_t color : all)
        if (tones.empty() || tones.back().color != color)
            tones.push_back({color, 1});
        else
            ++tones.back().count;
    return tones;
}

/// Groups are cut straight, so the mean of a neighbour may be closer than the own one.
uint32_t nearest(const std::vector<uint32_t>& palette, uint32_t color)
{
    int least = std::numeric_limits<int>::max();
    uint32_t found = color;
    for (const uint32_t other : palette) {
        int distance = 0;
        for (int shift = 0; shift < 32; shift += 8) {
            const int way = static_cast<int>(color >> shift & 0xFF) - static_cast<int>(other >> shift & 0xFF);
            distance += way * way;
        }
        if (distance < least) {
            least = distance;
            found = other;
        }
    }
    return found;
}

} // namespace

void reduceColors(Drawing& drawing, size_t most)
{
    std::vector<Tone> tones = tonesOf(drawing);
    if (tones.size() <= most)
        return;
    // The group that differs most is cut at its mean, again and again.
    const auto less = [](const Group& a, const Group& b) { return a.spread < b.spread; };
    std::vector<Group> groups{{tones.begin(), tones.end()}};
    while (groups.size() < most && groups.front().spread > 0) {
        std::pop_heap(groups.begin(), groups.end(), less);
        const Group group = groups.back();
        groups.pop_back();
        const auto cut = std::partition(group.first, group.last, [&](const Tone& tone) {
            return tone.channel(group.widest) <= group.middle;
        });
        for (const Group& half : {Group(group.first, cut), Group(cut, group.last)}) {
            groups.push_back(half);
            std::push_heap(groups.begin(), groups.end(), less);
        }
    }
    std::vector<uint32_t> palette;
    for (const Group& group : groups)
        palette.push_back(group.mean);
    std::vector<std::pair<uint32_t, uint32_t>> means;
    for (const Tone& tone : tones)
        means.emplace_back(tone.color, nearest(palette, tone.color));
    std::sort(means.begin(), means.end());
    for (int y = 0; y < drawing.pixelHeight(); ++y)
        for (uint32_t* pixel = drawing.row(y); pixel != drawing.row(y) + drawing.pixelWidth(); ++pixel)
            if (*pixel != 0)
                *pixel = std::lower_bound(means.begin(), means.end(), std::pair(*pixel, 0u))->second;
}

std::optional<Indexed> indexed(const Drawing& drawing)
{
    Indexed picture;
    std::vector<uint32_t>& colors = picture.colors;
    for (int y = 0; y < drawing.pixelHeight(); ++y) {
        uint32_t last = ~drawing.row(y)[0];
        for (int x = 0; x < drawing.pixelWidth(); ++x) {
            const uint32_t color = drawing.row(y)[x];
            if (color == last)
                continue;
            last = color;
            const auto at = std::lower_bound(colors.begin(), colors.end(), color);
            if (at != colors.end() && *at == color)
                continue;
            if (colors.size() == 256)
                return {};
            colors.insert(at, color);
        }
    }
    picture.pixels.reserve(static_cast<size_t>(drawing.pixelWidth()) *
                           static_cast<size_t>(drawing.pixelHeight()));
    for (int y = 0; y < drawing.pixelHeight(); ++y)
        for (int x = 0; x < drawing.pixelWidth(); ++x)
            picture.pixels.push_back(static_cast<uint8_t>(
                std::lower_bound(colors.begin(), colors.end(), drawing.row(y)[x]) - colors.begin()));
    return picture;
}

} // namespace qv

/*
 * Arranges rectangles in one texture. Every width in steps of 64 is tried by placing the parcels,
 * tallest first, under a skyline of what is already taken. The smallest area that fits wins.
 */
#include "art/packing.h"

#include "base/error.h"

#include <algorithm>
#include <limits>
#include <map>
#include <optional>

namespace qv
{

namespace
{

/// Each parcel in turn goes as far up as those before it allow.
Parcel packInto(int width, const std::vector<Parcel*>& order, int gap)
{
    // Each entry holds up to the next key. Key 0 stays present, so a parcel no wider than `width`
    // finds a place.
    std::map<int, int> edge{{0, 0}}; // from each x on, how far down everything is taken
    Parcel whole;
    for (Parcel* parcel : order) {
        const int wide = parcel->width + gap;
        parcel->y = std::numeric_limits<int>::max();
        // The gap is left out of this test, so it may hang over the right edge.
        for (auto from = edge.begin(); from != edge.end() && from->first + parcel->width <= width; ++from) {
            int y = 0;
            for (auto step = from; step != edge.end() && step->first < from->first + wide; ++step)
                y = std::max(y, step->second);
            // Strictly less, so the leftmost of equally high places wins.
            if (y < parcel->y) {
                parcel->x = from->first;
                parcel->y = y;
            }
        }
        // Read before erasing, because the stretch that reaches past `end` may begin under the
        // parcel. Its depth has to go on from `end`.
        const int end = parcel->x + wide, behind = std::prev(edge.upper_bound(end))->second;
        edge.erase(edge.lower_bound(parcel->x), edge.lower_bound(end));
        edge[parcel->x] = parcel->y + parcel->height + gap;
        edge[end] = behind;
        whole.width = std::max(whole.width, parcel->x + parcel->width);
        whole.height = std::max(whole.height, parcel->y + parcel->height);
    }
    return whole;
}

} // namespace

Parcel pack(std::vector<Parcel>& parcels, int gap, int largest)
{
    std::vector<Parcel*> order;
    int widest = 0;
    for (Parcel& parcel : parcels) {
        order.push_back(&parcel);
        widest = std::max(widest, parcel.width);
    }
    // Stable, so parcels of equal height keep their order and the result is repeatable.
    std::stable_sort(order.begin(), order.end(),
                     [](const Parcel* a, const Parcel* b) { return a->height > b->height; });
    std::optional<Parcel> best;
    // Starts at the widest parcel, since nothing narrower could hold it.
    for (int width = widest; width <= largest; width += 64)
        if (const Parcel whole = packInto(width, order, gap);
            whole.height <= largest && (!best || whole.width * whole.height < best->width * best->height))
            best = whole;
    ensure(best.has_value(), "too many pictures for one texture");
    // The trials overwrite the positions and the last need not be the best, so the winner is laid
    // out again.
    return packInto(best->width, order, gap);
}

} // namespace qv

/*
 * Keeps two views of a city in step: the tiles tell what covers a spot, the footprints where a
 * building begins and how far it reaches. Buildings enter and leave through put and remove, which
 * change both views, and the searches for room all judge by checkBuildingArea. The rules for
 * buying land need no tiles: they read neighbours from a fixed table of plots.
 */
#include "client/rules/ground.h"

#include "base/text.h"
#include "client/tables/current.h"
#include "client/tables/rows/expand_land_row.h"

#include <algorithm>
#include <utility>

namespace qv
{

namespace
{
/// The innermost band first. Both arms of a band end in its corner plot, so that one stands twice.
constexpr int bands = 4, bandLength = 15;
// A 0 is a gap, not a plot. The gaps keep the columns aligned, so that a neighbour is one row or
// one column away.
constexpr int expandingHelp[bands][bandLength] = {
    {1, 2, 3, 4, 5, 0, 0, 0, 0, 0, 5, 6, 7, 8, 9},
    {10, 11, 12, 13, 14, 15, 0, 0, 0, 15, 16, 17, 18, 19, 20},
    {21, 22, 23, 24, 25, 26, 27, 0, 27, 28, 29, 30, 31, 32, 33},
    {34, 35, 36, 37, 38, 39, 40, 41, 42, 43, 44, 45, 46, 47, 48},
};

int plotAt(int band, int position)
{
    // Outside the table counts as a gap, so callers may step over its edges without a test.
    const bool isInside = band >= 0 && band < bands && position >= 0 && position < bandLength;
    return isInside ? expandingHelp[band][position] : 0;
}

template <class Item>
bool isAmong(const Item& item, std::span<const Item> items)
{
    return std::ranges::find(items, item) != items.end();
}

template <class Visit>
void eachTile(Footprint place, Visit visit)
{
    for (int x = place.x; x < place.x + place.width; ++x)
        for (int y = place.y; y < place.y + place.height; ++y)
            visit(x, y);
}

/// A square ring: its two columns, then what lies between them.
std::vector<std::pair<int, int>> getSurroundingTile(int x, int y, int radius)
{
    // The order decides which free place wins: around 10, 10 at radius 1 it begins with 9, 9. The
    // rows leave out their ends, which the columns already hold, so that ring has 8 tiles.
    std::vector<std::pair<int, int>> ring;
    for (const int column : {x - radius, x + radius})
        for (int i = -radius; i <= radius; ++i)
            ring.emplace_back(column, y + i);
    for (int i = 1 - radius; i < radius; ++i)
        for (const int row : {y - radius, y + radius})
            ring.emplace_back(x + i, row);
    return ring;
}
} // namespace

Ground::Ground(std::span<const int64_t> cleared) : tiles_(side * side)
{
    for (int64_t plot = 1; plot <= plotCount; ++plot)
        if (!isAmong(plot, cleared))
            eachTile(plotFootprint(plot), [this](int x, int y) {
                if (Tile* tile = tileAt(x, y))
                    tile->isLocked = true;
            });
}

const Ground::Tile* Ground::tileAt(int x, int y) const
{
    // Both axes need the test: 0, 48 would otherwise be index 48, which is the tile 1, 0.
    return x >= 0 && x < side && y >= 0 && y < side ? &tiles_[x * side + y] : nullptr;
}

Ground::Tile* Ground::tileAt(int x, int y) { return const_cast<Tile*>(std::as_const(*this).tileAt(x, y)); }

void Ground::put(const std::string& building, Footprint place)
{
    // The old place is given up before the new one is tested. A building put at y = -1 thus ends
    // with neither tiles nor a footprint.
    remove(building);
    if (!tileAt(place.x, place.y))
        return;
    eachTile(place, [&](int x, int y) {
        if (Tile* tile = tileAt(x, y))
            tile->building = building;
    });
    places_[building] = place;
}

void Ground::remove(const std::string& building)
{
    const auto entry = places_.extract(building);
    if (!entry)
        return;
    eachTile(entry.mapped(), [&](int x, int y) {
        // A later building may have been put over some of these tiles; they keep its name.
        if (Tile* tile = tileAt(x, y); tile && tile->building == building)
            tile->building.clear();
    });
}

bool Ground::checkBuildingArea(Footprint place, std::span<const std::string> lifted) const
{
    if (!tileAt(place.x, place.y))
        return false;
    for (int x = place.x; x < place.x + place.width; ++x)
        for (int y = place.y; y < place.y + place.height; ++y) {
            const Tile* tile = tileAt(x, y);
            // A tile beyond the edge fails like a locked one, so a place that begins on the map
            // cannot hang over it.
            if (!tile || tile->isLocked || !(tile->building.empty() || isAmong(tile->building, lifted)))
                return false;
        }
    return true;
}

std::optional<Footprint> Ground::getCanBuildingTile(Footprint wanted, int within) const
{
    // A wish at 60, 60 starts from 47, 47. With the default limit the radius goes up to 47, just
    // enough to reach 0, 0 from there.
    const int middleX = std::clamp(wanted.x, 0, side - 1), middleY = std::clamp(wanted.y, 0, side - 1);
    for (int radius = 1; radius < within; ++radius)
        for (const auto& [x, y] : getSurroundingTile(middleX, middleY, radius))
            if (const Footprint place{x, y, wanted.width, wanted.height}; checkBuildingArea(place))
                return place;
    // The only room that is left.
    const Footprint middle{middleX, middleY, wanted.width, wanted.height};
    return checkBuildingArea(middle) ? std::optional(middle) : std::nullopt;
}

std::optional<Footprint> Ground::placeAfter(Footprint last, Footprint before) const
{
    const int w = last.width, h = last.height;
    std::vector<std::pair<int, int>> steps{{w, 0}, {0, h}, {-w, 0}, {0, -h}};
    const std::pair way{last.x - before.x, last.y - before.y};
    // The step that repeats the last move goes first, and the others keep their order. From 4, 4
    // to 4, 6 with walls of 2 by 2 the way is 0, 2, so 4, 8 is tried first.
    std::ranges::stable_partition(steps, [way](const auto& step) { return step == way; });
    for (const auto& [x, y] : steps)
        if (const Footprint place{last.x + x, last.y + y, w, h}; checkBuildingArea(place))
            return place;
    return {};
}

const std::string* Ground::wallAt(int x, int y) const
{
    const Tile* tile = tileAt(x, y);
    // The underscore keeps out other ids that merely begin with the same digits.
    if (!tile || !tile->building.starts_with(concat(wallId, "_")))
        return nullptr;
    // The lookup cannot fail, since put and remove leave no name on a tile without its footprint.
    const Footprint& place = places_.at(tile->building);
    return place.x == x && place.y == y ? &tile->building : nullptr;
}

std::vector<std::string> Ground::wallRowThrough(Footprint wall) const
{
    if (!wallAt(wall.x, wall.y))
        return {};
    for (const auto& [stepX, stepY] : {std::pair{0, wall.height}, std::pair{wall.width, 0}}) {
        int x = wall.x, y = wall.y;
        // Goes back to the first piece, so that the row is the same whichever of its walls was
        // asked for. A step needs a topmost tile exactly one wall length away; a wall shifted
        // sideways by one tile ends the row.
        for (; wallAt(x - stepX, y - stepY); y -= stepY)
            x -= stepX;
        std::vector<std::string> row;
        for (; const std::string* piece = wallAt(x, y); x += stepX, y += stepY)
            row.push_back(*piece);
        if (row.size() > 1)
            return row;
    }
    return {};
}

Footprint plotFootprint(int64_t plot)
{
    const ExpandLandRow* row = tableOf<ExpandLandRow>().find(plot);
    return {row ? row->pos[0] : 0, row ? row->pos[1] : 0, plotSide, plotSide};
}

std::vector<int64_t> getNeighborLand(int64_t plot)
{
    constexpr std::pair<int, int> ways[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};
    std::vector<int64_t> neighbours;
    for (int band = 0; band < bands; ++band)
        for (int position = 0; position < bandLength; ++position) {
            // Plot 0 would match the gaps. After a match the search goes on, for a corner can
            // stand in two columns: 5 finds 4 and 14 from the first, then 6 and 16 from the
            // second.
            if (plot <= 0 || plotAt(band, position) != plot)
                continue;
            for (const auto& [outward, along] : ways)
                if (const int other = plotAt(band + outward, position + along); other > 0)
                    neighbours.push_back(other);
        }
    return neighbours;
}

bool checkLandCanExpand(int64_t plot, std::span<const int64_t> cleared)
{
    // Plot 5 is left out of the free choice and needs 4, 6, 14 or 16 cleared first.
    constexpr int firstBandEnd = 9, firstCorner = 5;
    if (plot >= 1 && plot <= firstBandEnd && plot != firstCorner)
        return true;
    return std::ranges::any_of(getNeighborLand(plot), [&](int64_t other) { return isAmong(other, cleared); });
}

} // namespace qv

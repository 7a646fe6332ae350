#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace qv
{

/// The tiles that something covers, from its topmost one. x grows to the lower right, y to the lower left.
struct Footprint {
    int x = 0, y = 0;
    int width = 1, height = 1;

    bool operator==(const Footprint&) const = default;
};

/// What stands on each tile of a city. The map, the layout editor and the stand-in server all judge by it.
/// Buildings go by their map ids. What lies beside the ground, such as cages and chests, takes no tile.
class Ground
{
public:
    static constexpr int side = 48;
    static constexpr int64_t wallId = 10013;

    /// All plots are locked but the `cleared` ones.
    explicit Ground(std::span<const int64_t> cleared);

    /// In place of where it stood before.
    void put(const std::string& building, Footprint place);
    void remove(const std::string& building);

    /// Whether it lies wholly on cleared tiles that are free, or that buildings among `lifted` are leaving.
    bool checkBuildingArea(Footprint place, std::span<const std::string> lifted = {}) const;
    /// The first free place on the rings around that of `wanted`, nearer than `within`; that place itself
    /// comes last.
    std::optional<Footprint> getCanBuildingTile(Footprint wanted, int within = side) const;
    /// Where the next piece goes on from `last`: in the line from the one before, else beside it.
    std::optional<Footprint> placeAfter(Footprint last, Footprint before) const;
    /// The straight line of walls that touch end to end and run through the wall there, along y rather than
    /// along x; from the top of the map down. Empty for a wall that stands alone.
    std::vector<std::string> wallRowThrough(Footprint wall) const;

private:
    struct Tile {
        std::string building;
        bool isLocked = false;
    };
    Tile* tileAt(int x, int y);
    const Tile* tileAt(int x, int y) const;
    /// The wall whose topmost tile is there, or nullptr.
    const std::string* wallAt(int x, int y) const;

    std::vector<Tile> tiles_;
    std::map<std::string, Footprint> places_;
};

/// The land that a city can grow by: plots 1 to 48, in four bands around the land that it begins with.
inline constexpr int plotCount = 48;
inline constexpr int plotSide = 6;

Footprint plotFootprint(int64_t plot);
std::vector<int64_t> getNeighborLand(int64_t plot);
/// Whether it lies beside the first land or beside a plot that has been cleared to the end.
bool checkLandCanExpand(int64_t plot, std::span<const int64_t> cleared);

} // namespace qv

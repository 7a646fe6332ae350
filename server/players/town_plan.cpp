#include "server/players/town_plan.h"

#include "server/players/tile_mask.h"

#include <algorithm>
#include <optional>

// The line x = y is the upright middle of the screen, so what is mirrored in it looks even.
namespace qv::server
{

namespace
{

constexpr int64_t wallId = 10013;
constexpr int wallSide = 2;
/// From one building of a quarter to the next: four tiles and a lane.
constexpr int lotPitch = 5;

/// In tiles from the middle of the city.
struct Spot {
    int x, y;
};

/// Where each trade gathers, how the walls go, and how far the main city lies behind the middle of the land.
struct Style {
    Spot coin, wood, heroes, army, crafts, houses;
    int reach; // of the ring of walls, on large land; 0: as wide as there are walls for
    int behind;
};

constexpr Style styles[] = {
    // low roofs in front
    {{13, -13}, {-13, 13}, {-13, -13}, {-13, 0}, {0, -13}, {13, 13}, 0, 0},
    // a farming town: houses around the castle, mines and mills before the gate
    {{6, 17}, {17, 6}, {-16, -16}, {-16, 6}, {6, -16}, {0, 0}, 15, 0},
    // a fortress at the back of its land, with the barracks and heroes before it
    {{20, -4}, {-4, 20}, {13, 13}, {6, 14}, {14, 6}, {22, 22}, 0, 6},
    // two towns, of work and of war, with the castle between them
    {{16, -8}, {8, -16}, {-16, 10}, {-10, 16}, {16, 8}, {-12, -12}, 7, 0}};

Spot quarterOf(const Style& style, const BuildRow& row)
{
    if (row.buildtype == "collect" || row.buildtype == "storage")
        return row.job == "coin" ? style.coin : style.wood;
    if (row.buildtype == "hero")
        return style.heroes;
    if (row.buildtype == "soldier" || row.buildtype == "lvUp")
        return style.army;
    if (row.buildtype == "make" || row.buildtype == "cure")
        return style.crafts;
    return row.buildtype == "build" ? style.houses : Spot{0, 0};
}

/// A bow behind the main city, which the first view shows whole.
Spot placeInVillage(const BuildRow& row)
{
    if (row.buildtype == "storage")
        return row.job == "coin" ? Spot{4, -8} : Spot{-8, 4};
    return row.buildtype == "soldier" ? Spot{-8, -3} : Spot{-3, -8};
}

class Planner
{
public:
    Planner(const std::vector<const BuildRow*>& wanted, const std::vector<int64_t>& plots, const Style& style)
        : style_(style),
          left_(wanted),
          ground_(plots),
          roomy_(plots),
          lanes_(plots),
          plots_(plots.size()),
          middle_(middleOf(plots.size()) - (plots.empty() ? 0 : style.behind))
    {
    }

    std::vector<PlannedBuilding> plan()
    {
        put(take("city"), middle_ - 3, middle_ - 3);
        const int reach = wallCourt();
        if (plots_ == plotCount)
            wallEdge();
        furnishCourt(reach);
        keepAvenuesFree();
        guardGates(reach);
        while (const BuildRow* house = takeIf([](const BuildRow& row) { return row.buildtype == "build"; }))
            settle(*house); // first, or they would only fill the gaps behind higher roofs
        for (const int side : {4, 3, 2})
            while (const BuildRow* row =
                       takeIf([&](auto& r) { return r.buildtype != "dec" && r.numTileX == side; }))
                settle(*row);
        lineAvenues(reach);
        plantGardens();
        return placed_;
    }

private:
    /// The land grows from the corner (0, 0), and the middle moves with it.
    static int middleOf(size_t plots)
    {
        return plots == 0 ? 17 : plots < 9 ? 16 : plots < 14 ? 17 : plots < 26 ? 18 : plots < 46 ? 21 : 24;
    }

    template <class Test>
    const BuildRow* takeIf(Test test)
    {
        const auto found = std::ranges::find_if(left_, [&](const BuildRow* row) { return test(*row); });
        if (found == left_.end())
            return nullptr;
        const BuildRow* row = *found;
        left_.erase(found);
        return row;
    }
    const BuildRow* take(std::string_view type, std::string_view job = {})
    {
        return takeIf([&](const BuildRow& row) { return row.buildtype == type && row.job == job; });
    }
    const BuildRow* takeWall()
    {
        return takeIf([](const BuildRow& row) { return row.number == wallId; });
    }
    const BuildRow* takeDecoration(int side)
    {
        return takeIf([&](const BuildRow& row) {
            return row.buildtype == "dec" && row.number != wallId && row.numTileX == side;
        });
    }

    /// What does not fit there waits for another place.
    bool put(const BuildRow* row, int x, int y)
    {
        if (!row)
            return false;
        const Footprint area{x, y, row->numTileX, row->numTileY};
        if (!ground_.isFree(area)) {
            left_.insert(left_.begin(), row);
            return false;
        }
        ground_.take(area);
        lanes_.take(area);
        roomy_.take({x - 1, y - 1, area.width + 2, area.height + 2});
        placed_.push_back({row, x, y});
        return true;
    }

    /// The first tile of something `side` wide that lies `distance` from a middle, on either hand.
    static int beside(int middle, int sign, int distance, int side)
    {
        return sign > 0 ? middle + distance : middle - distance - side;
    }
    int beside(int sign, int distance, int side) const { return beside(middle_, sign, distance, side); }

    /// As large a ring as there are walls for, with a gate in each side. Answers its distance from the
    /// middle.
    int wallCourt()
    {
        const auto walls = std::ranges::count(left_, wallId, &BuildRow::number);
        const int widest = walls >= 60 ? 11 : walls >= 28 ? 9 : 7;
        const int reach = plots_ >= 26 && style_.reach > 0 ? style_.reach : widest;
        for (const int sign : {-1, 1}) // too few walls shield the back
            for (const int hand : {sign, -sign})
                for (int along = reach - wallSide; along > 0; along -= wallSide) {
                    const int edge = beside(sign, reach - wallSide, wallSide);
                    put(takeWall(), edge, beside(hand, along, wallSide));
                    put(takeWall(), beside(hand, along, wallSide), edge);
                }
        return reach;
    }

    /// Around all the land, with towers at its corners and gates.
    void wallEdge()
    {
        constexpr int tower = 3, gate = 2, half = Ground::side / 2;
        const auto at = [](int sign, int distance, int side) { return beside(half, sign, distance, side); };
        for (const int sign : {-1, 1})
            for (const int hand : {-1, 1}) {
                const int edge = at(sign, half - tower, tower);
                put(take("troops"), edge, at(hand, half - tower, tower));
                put(take("troops"), edge, at(hand, gate, tower));
                put(take("troops"), at(hand, gate, tower), edge);
                for (int along = gate + tower; along < half - tower; along += wallSide) {
                    put(takeWall(), at(sign, half - wallSide, wallSide), at(hand, along, wallSide));
                    put(takeWall(), at(hand, along, wallSide), at(sign, half - wallSide, wallSide));
                }
            }
    }

    /// Stores stand in its corners, but for the front one: from there a roof would hide the main city.
    void furnishCourt(int reach)
    {
        if (reach >= 9) {
            const int near = beside(-1, reach - 7 + (reach == 9), 4),
                      far = beside(1, reach - 7 + (reach == 9), 4);
            put(take("storage", "coin"), far, near);
            put(take("storage", "wood"), near, far);
            put(takeDecoration(3), far, far);
            put(take("storage", "coin"), near, near);
        }
        if (reach == 11) // the shrines flank the back gates
            for (const int hand : {-1, 1}) {
                put(take("mt"), beside(-1, 6, 2), beside(hand, 1, 2));
                put(take("mt"), beside(hand, 1, 2), beside(-1, 6, 2));
            }
        const int free = reach > 11 ? 5 : reach; // the widest has streets inside
        const Footprint court{middle_ - free, middle_ - free, 2 * free, 2 * free};
        if (plots_ > 0)
            lanes_.take(court);
    }

    void keepAvenuesFree()
    {
        const int half = plots_ > 0 ? 2 : 1;
        lanes_.take({0, middle_ - half, Ground::side, 2 * half});
        lanes_.take({middle_ - half, 0, 2 * half, Ground::side});
    }

    void guardGates(int reach)
    {
        if (plots_ > 0 && reach < 11)
            for (const int hand : {-1, 1}) {
                put(take("troops"), beside(1, reach, 3), beside(hand, 2, 3));
                put(take("troops"), beside(hand, 2, 3), beside(1, reach, 3));
            }
    }

    bool isLot(int tile) const
    {
        return tile > middle_ ? (tile - middle_) % lotPitch == 2 : (middle_ - tile) % lotPitch == 1;
    }

    template <class Test>
    std::optional<Spot> nearest(const BuildRow& row, Spot aim, Test suits) const
    {
        std::optional<Spot> best;
        int least = 1 << 30;
        for (int x = 0; x < Ground::side; ++x)
            for (int y = 0; y < Ground::side; ++y) {
                const int dx = 2 * (x - middle_ - aim.x) + row.numTileX;
                const int dy = 2 * (y - middle_ - aim.y) + row.numTileY;
                if (dx * dx + dy * dy < least && suits(Footprint{x, y, row.numTileX, row.numTileY})) {
                    least = dx * dx + dy * dy;
                    best = Spot{x, y};
                }
            }
        return best;
    }

    /// In its quarter: on a lot, else with a lane around it, else wall to wall, else anywhere.
    void settle(const BuildRow& row)
    {
        const Spot aim = plots_ > 0 ? quarterOf(style_, row) : placeInVillage(row);
        const auto isAside = [&](const Footprint& area) { return lanes_.isFree(area); };
        const auto isRoomy = [&](const Footprint& area) { return isAside(area) && roomy_.isFree(area); };
        std::optional<Spot> spot;
        if (row.numTileX == 4 && plots_ > 0)
            spot = nearest(row, aim, [&](const Footprint& area) {
                return isLot(area.x) && isLot(area.y) && isAside(area);
            });
        if (!spot)
            spot = nearest(row, aim, isRoomy);
        if (!spot)
            spot = nearest(row, aim, isAside);
        if (!spot)
            spot = nearest(row, aim, [&](const Footprint& area) { return ground_.isFree(area); });
        ensure(spot.has_value(), concat("the land has no room for building ", row.number));
        put(&row, spot->x, spot->y);
    }

    /// Lanterns, flowers and benches in fours, from the main city outward.
    void lineAvenues(int reach)
    {
        for (int along = 4; along < Ground::side / 2; along += 2)
            for (const int sign : {1, -1})
                for (const int hand : {-1, 1})
                    if (along < reach - wallSide || along >= reach) {
                        put(takeDecoration(1), beside(sign, along, 1), beside(hand, 1, 1));
                        put(takeDecoration(1), beside(hand, 1, 1), beside(sign, along, 1));
                    }
    }

    /// Trees and ponds go round the quarters, so that they part the roofs everywhere.
    void plantGardens()
    {
        constexpr Spot gardens[] = {{13, 5},   {5, 13},   {13, -5},  {-5, 13},  {11, 11}, {-12, -12},
                                    {12, -12}, {-12, 12}, {-13, -5}, {-5, -13}, {17, 9},  {9, 17}};
        size_t turn = 0;
        for (const int side : {4, 3, 2})
            while (const BuildRow* row = takeDecoration(side)) {
                const Spot aim = gardens[turn++ % std::size(gardens)];
                if (const auto spot =
                        nearest(*row, aim, [&](const Footprint& area) { return lanes_.isFree(area); }))
                    put(row, spot->x, spot->y);
            }
    }

    const Style& style_;
    std::vector<const BuildRow*> left_;
    TileMask ground_;
    TileMask roomy_; // also takes a tile around each building
    TileMask lanes_; // also takes the court and the avenues
    size_t plots_;
    int middle_;
    std::vector<PlannedBuilding> placed_;
};

} // namespace

std::vector<PlannedBuilding> planTown(const std::vector<const BuildRow*>& wanted,
                                      const std::vector<int64_t>& plots, size_t style)
{
    return Planner(wanted, plots, styles[style % std::size(styles)]).plan();
}

} // namespace qv::server

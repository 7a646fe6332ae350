#pragma once

#include "client/player/build_item_model.h"
#include "client/rules/ground.h"

#include <map>
#include <vector>

namespace qv
{

class GameUser;

/// The topmost tile of each building.
using Places = std::map<MapId, TileXY>;

/// Guild hall, cages, the chests at the edge and plots stand where no layout decides.
bool takesPartInLayouts(const BuildItemModel& building);

/// The working copy of one of the player's three layouts. Each building either has a place in it or is
/// unplaced, and no call lets one lie on another or on locked land.
class LayoutDraft
{
public:
    /// Unplaced buildings of one kind and level; the last is used next.
    struct Group {
        int64_t bid = 0;
        int64_t level = 0;
        std::vector<MapId> builds;

        bool operator==(const Group&) const = default;
    };

    /// `owner` must outlive it. A building whose stored place is not free begins unplaced.
    LayoutDraft(const GameUser& owner, int index);
    /// The owner's land or buildings have changed. What he has gained takes its place in the city, if free.
    void follow();

    int index() const { return index_; }
    /// Whether it is a draft of the layout in force.
    bool isUseCity() const;
    bool isChanged() const;
    /// As it is sent: with the entries of buildings that the player no longer has.
    Value csysInfo() const;

    // --- what stands where ---------------------------------------------------------------------------------
    const Places& placed() const { return placed_; }
    bool has(const MapId& id) const { return pieces_.contains(id); }
    const std::shared_ptr<BuildItemModel>& modelOf(const MapId& id) const { return pieces_.at(id); }
    /// True when none is unplaced.
    bool isNotCreateBuild() const { return placed_.size() == pieces_.size(); }
    /// By the text of their building ids.
    std::vector<Group> groups() const;
    Footprint footprintOf(const MapId& id, TileXY tile) const;

    // --- changes -------------------------------------------------------------------------------------------
    /// Whether they could all stand there at once, having left their old places.
    bool isValid(const Places& wanted) const;
    /// Does nothing, and answers false, unless that is valid.
    bool onSaveMap(const Places& wanted);
    /// One that stands beside the ground stays.
    void removeBuild(const MapId& id);
    void removeAllBuilds();
    bool canMoveAll(TileXY step) const;
    bool moveAllBuilds(TileXY step);

    // --- rows and chains -----------------------------------------------------------------------------------
    /// Empty for anything but a wall that touches another.
    Places rowThrough(const MapId& wall) const;
    /// The unplaced ones that can continue a placed decoration, of its own level if there are such.
    std::vector<MapId> sparesFor(const MapId& anchor) const;
    /// The free places on its four sides, while there are spares.
    std::vector<TileXY> spotsAround(const MapId& anchor) const;
    /// The free places in a straight line from it that the finger has passed, as far as the spares last.
    std::vector<TileXY> spotsTowards(const MapId& anchor, TileXY finger) const;

private:
    void readOwner();
    void layOutGround();
    void put(const MapId& id, TileXY tile);

    const GameUser& owner_;
    int index_;
    std::map<MapId, std::shared_ptr<BuildItemModel>> pieces_; // all that take part
    Places placed_;
    Places strays_; // entries of the stored layout that belong to no piece
    Ground land_;   // without buildings
    Ground ground_;
};

} // namespace qv

/*
 * Keeps a layout that can be edited without touching the player's own data. `pieces_` and `land_`
 * are read from the owner, `placed_` holds the places chosen, and `ground_` is the land with those
 * places taken, so it must change whenever `placed_` does. Single changes go through `put` and
 * `removeBuild`; larger ones rebuild the ground with `layOutGround`. The rows, spares and spots at
 * the end only read this state, to propose places that `onSaveMap` checks again.
 */
#include "client/city/layouts/layout_draft.h"

#include "client/player/game_user.h"

#include <algorithm>

namespace qv
{

namespace
{

TileXY stepped(TileXY tile, TileXY step, int times = 1)
{
    return {tile.x + step.x * times, tile.y + step.y * times};
}

bool isBesideGround(TileXY tile) { return tile.x < 0 || tile.y < 0; }

/// The axis that runs through the quarter of the screen, around the anchor, in which the finger is.
TileXY wayFrom(Footprint anchor, TileXY finger)
{
    // Between their middles, in half tiles.
    const int x = 2 * (finger.x - anchor.x) + 1 - anchor.width;
    // Adding 1 and taking off the size measures from middle to middle without fractions. For a
    // piece of one tile at (5, 5) and a finger at (8, 6), x is 6 and y is 2, so `right` is 4 and
    // `down` is 8, and the way is {1, 0}.
    const int y = 2 * (finger.y - anchor.y) + 1 - anchor.height;
    const int right = x - y, down = x + y;
    if (right > 0 && down >= 0)
        return {1, 0};
    if (down > 0)
        return {0, 1};
    return right < 0 ? TileXY{-1, 0} : TileXY{0, -1};
}

/// How many copies of the anchor fit between it and the finger's tile.
int stepsPassed(Footprint anchor, TileXY finger, TileXY way)
{
    const bool isAlongX = way.x != 0;
    const int start = isAlongX ? anchor.x : anchor.y, length = isAlongX ? anchor.width : anchor.height;
    const int at = isAlongX ? finger.x : finger.y;
    // A copy counts once the finger is beyond its far edge. With x 5, length 2 and the finger at
    // 11, (11 - 7) / 2 gives 2, and at 10 it gives 1. A finger still on the anchor gives 0 or
    // less, so no spots follow.
    return (way.x + way.y > 0 ? at - (start + length) : start - 1 - at) / length;
}

} // namespace

bool takesPartInLayouts(const BuildItemModel& building)
{
    constexpr std::string_view withFixedPlace[] = {"sociaty", "occuWorld", "box", "land"};
    return std::ranges::count(withFixedPlace, building.getBuildType()) == 0;
}

LayoutDraft::LayoutDraft(const GameUser& owner, int index)
    : owner_(owner), index_(index), land_({}), ground_({})
{
    // The order matters: `has` and `footprintOf` below need `pieces_`, and `ground_` starts as a
    // copy of `land_`. Each accepted building takes its ground at once, so of two that overlap,
    // the one with the lower id is kept. Those beside the ground are accepted without that check.
    readOwner();
    layOutGround();
    // The entry of a sold building may have passed, with its id, to a new one for which there is no room.
    for (const auto& [id, tile] : owner.getBuildingsCsys(index))
        if (!has(id))
            strays_[id] = tile;
        else if (isBesideGround(tile) || ground_.checkBuildingArea(footprintOf(id, tile)))
            put(id, tile);
}

void LayoutDraft::readOwner()
{
    land_ = Ground(owner_.getLandList());
    pieces_.clear();
    for (const auto& [id, building] : owner_.buildings)
        if (takesPartInLayouts(*building))
            pieces_[id] = building;
}

void LayoutDraft::layOutGround()
{
    // Starts from bare land, so nothing is left over from earlier places. Every id in `placed_`
    // must be a piece by now, since `footprintOf` looks it up.
    ground_ = land_;
    for (const auto& [id, tile] : placed_)
        ground_.put(id.text(), footprintOf(id, tile));
}

void LayoutDraft::follow()
{
    // Kept so that the last loop can tell newly gained buildings from those that were already
    // unplaced, which stay so.
    const auto before = pieces_;
    readOwner();
    // Lost buildings must leave `placed_` before the ground is laid out, or the lookup of their
    // models would throw.
    std::erase_if(placed_, [this](const auto& entry) { return !has(entry.first); });
    std::erase_if(strays_, [this](const auto& entry) { return has(entry.first); });
    layOutGround();
    // `onSaveMap` refuses a place that is taken, and the new building then stays unplaced.
    for (const auto& [id, tile] : owner_.getBuildingsCsys())
        if (has(id) && !before.contains(id))
            onSaveMap({{id, tile}});
}

bool LayoutDraft::isUseCity() const { return index_ == owner_.cur_buildings_csys; }

bool LayoutDraft::isChanged() const
{
    // The draft is passed through `readLayout` so that both sides have the same form. As
    // `csysInfo` includes the strays, they do not count as a change by themselves.
    return GameUser::readLayout(csysInfo()) != owner_.getBuildingsCsys(index_);
}

Value LayoutDraft::csysInfo() const
{
    Value entries = Value::map();
    // An id is in one of the two maps, not in both, so no entry overwrites another. A tile (3, 4)
    // is written as the list [3, 4].
    for (const Places* places : {&placed_, &strays_})
        for (const auto& [id, tile] : *places)
            entries.set(id.text(), Value::list({tile.x, tile.y}));
    return entries;
}

std::vector<LayoutDraft::Group> LayoutDraft::groups() const
{
    std::map<std::pair<std::string, int64_t>, Group> sorted;
    for (const auto& [id, piece] : pieces_)
        if (!placed_.contains(id)) {
            // The kind is compared as text, so 1000 comes before 999, while levels within a kind
            // are ordered as numbers.
            const auto key = std::pair(concat(piece->getBid()), piece->getLevel());
            Group& group =
                sorted.try_emplace(key, Group{piece->getBid(), piece->getLevel(), {}}).first->second;
            group.builds.push_back(id);
        }
    std::vector<Group> groups;
    for (auto& [key, group] : sorted)
        groups.push_back(std::move(group));
    return groups;
}

// `id` must be one of the pieces, otherwise `modelOf` throws; ask `has` first.
Footprint LayoutDraft::footprintOf(const MapId& id, TileXY tile) const
{
    return {tile.x, tile.y, modelOf(id)->getNumTileX(), modelOf(id)->getNumTileY()};
}

// --- changes ----------------------------------------------------------------------------------------------

bool LayoutDraft::isValid(const Places& wanted) const
{
    std::vector<std::string> leaving;
    for (const auto& [id, tile] : wanted)
        leaving.push_back(id.text());
    // Two checks are needed. `ground_`, with the moving buildings disregarded, guards against
    // those that stay; `arriving` guards the moving ones against each other. Two buildings may
    // thus trade places, but not both go to the same tile.
    Ground arriving = land_;
    for (const auto& [id, tile] : wanted) {
        if (!has(id))
            return false;
        const Footprint place = footprintOf(id, tile);
        if (!ground_.checkBuildingArea(place, leaving) || !arriving.checkBuildingArea(place))
            return false;
        arriving.put(id.text(), place);
    }
    return true;
}

bool LayoutDraft::onSaveMap(const Places& wanted)
{
    if (!isValid(wanted))
        return false;
    // Reached only when the whole set fits, so a refused request leaves the draft as it was.
    for (const auto& [id, tile] : wanted)
        put(id, tile);
    return true;
}

// Checks nothing itself; the caller must know that the place is free.
void LayoutDraft::put(const MapId& id, TileXY tile)
{
    placed_[id] = tile;
    ground_.put(id.text(), footprintOf(id, tile));
}

void LayoutDraft::removeBuild(const MapId& id)
{
    const auto entry = placed_.find(id);
    // An id that has no place is ignored as well.
    if (entry == placed_.end() || isBesideGround(entry->second))
        return;
    ground_.remove(id.text());
    placed_.erase(entry);
}

void LayoutDraft::removeAllBuilds()
{
    placed_.clear();
    // With the strays gone too, `csysInfo` is empty afterwards.
    strays_.clear();
    layOutGround();
}

bool LayoutDraft::canMoveAll(TileXY step) const
{
    // Tested against the bare land: all move by the same step and keep their distances, so they
    // cannot run into each other. With nothing placed the answer is true.
    return std::ranges::all_of(placed_, [&](const auto& entry) {
        return land_.checkBuildingArea(footprintOf(entry.first, stepped(entry.second, step)));
    });
}

bool LayoutDraft::moveAllBuilds(TileXY step)
{
    if (!canMoveAll(step))
        return false;
    // Strays move along, so their entries keep their position relative to the rest.
    for (Places* places : {&placed_, &strays_})
        for (auto& [id, tile] : *places)
            tile = stepped(tile, step);
    // Rebuilt as a whole, because moving one at a time could set a piece on a neighbour that has
    // not moved yet.
    layOutGround();
    return true;
}

// --- rows and chains --------------------------------------------------------------------------------------

Places LayoutDraft::rowThrough(const MapId& wall) const
{
    Places row;
    // The ground knows buildings by the text of their ids, so each is turned back into a `MapId`.
    // It holds only what `placed_` holds, which is why `at` finds them.
    if (placed_.contains(wall))
        for (const std::string& id : ground_.wallRowThrough(footprintOf(wall, placed_.at(wall))))
            row[MapId(id)] = placed_.at(MapId(id));
    return row;
}

std::vector<MapId> LayoutDraft::sparesFor(const MapId& anchor) const
{
    if (!placed_.contains(anchor) || !modelOf(anchor)->isBuildType("dec"))
        return {};
    const BuildItemModel& piece = *modelOf(anchor);
    std::vector<MapId> spares;
    // Groups of a kind come in rising level, so the lowest is taken first and replaced only by the
    // anchor's own level. With spares of levels 1, 3 and 5, an anchor of level 3 gets those of
    // level 3, and one of level 4 those of level 1.
    for (Group& group : groups())
        if (group.bid == piece.getBid() && (spares.empty() || group.level == piece.getLevel()))
            spares = std::move(group.builds);
    return spares;
}

std::vector<TileXY> LayoutDraft::spotsAround(const MapId& anchor) const
{
    if (sparesFor(anchor).empty())
        return {};
    const Footprint piece = footprintOf(anchor, placed_.at(anchor));
    std::vector<TileXY> spots;
    // Steps by the anchor's whole size, so that a new piece touches it edge to edge.
    for (const TileXY step :
         {TileXY{0, -piece.height}, {0, piece.height}, {-piece.width, 0}, {piece.width, 0}})
        if (const TileXY spot = stepped(placed_.at(anchor), step);
            ground_.checkBuildingArea(footprintOf(anchor, spot)))
            spots.push_back(spot);
    return spots;
}

std::vector<TileXY> LayoutDraft::spotsTowards(const MapId& anchor, TileXY finger) const
{
    const size_t spares = sparesFor(anchor).size();
    if (spares == 0)
        return {};
    const Footprint place = footprintOf(anchor, placed_.at(anchor));
    const TileXY way = wayFrom(place, finger);
    const TileXY step{way.x * place.width, way.y * place.height};
    std::vector<TileXY> spots;
    // A taken spot is skipped; it neither ends the line nor uses up a spare. With 2 spares, 4
    // steps passed and the first spot taken, the second and third are returned.
    for (int i = 1; i <= stepsPassed(place, finger, way) && spots.size() < spares; ++i)
        if (const TileXY spot = stepped(placed_.at(anchor), step, i);
            ground_.checkBuildingArea(footprintOf(anchor, spot)))
            spots.push_back(spot);
    return spots;
}

} // namespace qv

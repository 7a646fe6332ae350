/*
 * Turns finger gestures and button presses into edits of a layout draft. A touch passes through
 * grabs() or held(), or a building comes in by addNewBuild(); this sets either touchedGhost_ or
 * grip_, and dragged(), dropped() and tapped() branch on which one is set. Hovering tiles live in
 * lifted_ alone while the draft keeps the old places, so cancelling is no more than forgetting.
 * putDown() offers all of lifted_ to the draft at once, and continueOn() lays spares one by one.
 */
#include "client/city/layouts/layout_hand.h"

#include "client/city/map/tile_moves.h"

#include <algorithm>
#include <utility>

namespace qv
{

namespace
{

bool covers(Footprint place, TileXY tile)
{
    return tile.x >= place.x && tile.x < place.x + place.width && tile.y >= place.y &&
           tile.y < place.y + place.height;
}

} // namespace

void LayoutHand::follow()
{
    draft_.follow();
    const auto isGone = [this](const MapId& id) { return id && !draft_.has(id); };
    if (isGone(selected_) || isGone(anchor_) ||
        std::ranges::any_of(lifted_, isGone, &Places::value_type::first))
        cancelBuildClick();
    // Emptied but not reset: while line_ holds a value, ghosts() shows that and not the spots
    // around the anchor, and a drop lays nothing.
    if (line_)
        line_->clear(); // until the finger moves again: there may be less room, or fewer spares
}

std::vector<LayoutDraft::Group> LayoutHand::groups() const
{
    std::vector<MapId> taken;
    if (line_) {
        taken = draft_.sparesFor(anchor_);
        // Keeps the last spares, as many as the line is long, because continueOn() takes them from
        // the back. With 5 spares and a line of 2, the first 3 stay listed. The line must not be
        // longer than the spares.
        taken.erase(taken.begin(), taken.end() - std::ssize(*line_));
    }
    std::vector<LayoutDraft::Group> groups = draft_.groups();
    for (LayoutDraft::Group& group : groups)
        std::erase_if(group.builds, [&](const MapId& id) {
            return lifted_.contains(id) || std::ranges::count(taken, id) > 0;
        });
    std::erase_if(groups, [](const LayoutDraft::Group& group) { return group.builds.empty(); });
    return groups;
}

bool LayoutHand::hasNewBuild() const
{
    // addNewBuild() lifts its building alone, so the first entry answers for all.
    return !lifted_.empty() && !draft_.placed().contains(lifted_.begin()->first);
}

bool LayoutHand::hasMoved() const
{
    return hasNewBuild() || std::ranges::any_of(lifted_, [this](const auto& entry) {
               return draft_.placed().at(entry.first) != entry.second;
           });
}

// --- a finger ---------------------------------------------------------------------------------------------

bool LayoutHand::grabs(const Pointed& at)
{
    grip_.reset();
    line_.reset();
    touchedGhost_.reset();
    for (const TileXY spot : draft_.spotsAround(anchor_))
        if (covers(draft_.footprintOf(anchor_, spot), at.tile))
            touchedGhost_ = spot;
    if (touchedGhost_)
        return true;

    anchor_ = {};
    // With an empty hand just the selected building can be grabbed, and only if it may move;
    // otherwise any member of what hovers will do.
    const bool isInHand = lifted_.empty() ? at.building && at.building == selected_ && at.canMove
                                          : lifted_.contains(at.building);
    if (isInHand)
        grip_ = at.tile;
    return isInHand;
}

// Also true for a building that may not move: the selection is dropped, but without a grip the
// drags that follow do nothing.
bool LayoutHand::held(const Pointed& at)
{
    if (touchedGhost_ || !lifted_.empty() || !draft_.placed().contains(at.building))
        return false;
    cancelBuildClick();
    if (at.canMove) {
        lifted_ = {{at.building, draft_.placed().at(at.building)}};
        grip_ = at.tile;
    }
    return true;
}

void LayoutHand::addNewBuild(const MapId& id, TileXY tile)
{
    settle();
    if (!draft_.has(id) || draft_.placed().contains(id))
        return;
    lifted_ = {{id, tile}};
    // With the grip on the target tile, the drag below moves the building only as far as
    // withinReach() corrects it.
    grip_ = tile;
    dragged(tile); // the finger may be far from the ground
}

bool LayoutHand::dragged(TileXY to)
{
    if (touchedGhost_) {
        selected_ = {};
        // Going from no line to an empty one counts as a change too, since the offered spots
        // disappear.
        const auto before = std::exchange(line_, draft_.spotsTowards(anchor_, to));
        return before != line_;
    }
    if (!grip_)
        return false;
    const bool isLiftedNow = lifted_.empty();
    if (isLiftedNow)
        lifted_ = {{selected_, draft_.placed().at(selected_)}};

    // In a row the selected wall leads: it alone is kept within reach, and the others make the
    // same step.
    const auto& [leader, from] = isRow() ? *lifted_.find(selected_) : *lifted_.begin();
    const Footprint place = draft_.footprintOf(leader, from);
    // With place.x 10, the grip at 11 and the finger at 14, the target is 13 and the step 3. If
    // withinReach() stops at 12, the step is 2 and the grip goes to 13, still on the same part of
    // the building.
    const TileXY by{withinReach(place.x + to.x - grip_->x, place.width) - place.x,
                    withinReach(place.y + to.y - grip_->y, place.height) - place.y};
    for (auto& [id, tile] : lifted_)
        tile = {tile.x + by.x, tile.y + by.y};
    grip_ = TileXY{grip_->x + by.x, grip_->y + by.y};
    return isLiftedNow || by != TileXY{};
}

bool LayoutHand::dropped()
{
    if (touchedGhost_) {
        continueOn(line_.value_or(std::vector<TileXY>{}));
        return true;
    }
    // The grip is let go first, whatever follows, so a building that finds no room hovers until it
    // is grabbed again.
    if (!std::exchange(grip_, std::nullopt) || lifted_.empty() || putDown())
        return true;
    if (hasNewBuild())
        cancelBuildClick();
    return false;
}

bool LayoutHand::putDown()
{
    // Read before the draft takes the building, after which it would no longer count as new.
    const MapId added = hasNewBuild() ? lifted_.begin()->first : MapId();
    if (!draft_.onSaveMap(lifted_))
        return false;
    cancelBuildClick();
    if (!draft_.sparesFor(added).empty())
        anchor_ = added;
    return true;
}

void LayoutHand::continueOn(const std::vector<TileXY>& spots)
{
    std::vector<MapId> spares = draft_.sparesFor(anchor_);
    MapId last = anchor_;
    // A spot that is refused uses up no spare; the same one is tried on the next spot.
    for (const TileXY spot : spots)
        if (!spares.empty() && draft_.onSaveMap({{spares.back(), spot}})) {
            last = spares.back();
            spares.pop_back();
        }
    cancelBuildClick();
    anchor_ = last;
}

void LayoutHand::tapped(const Pointed& at)
{
    if (touchedGhost_)
        return continueOn({*touchedGhost_});
    // A row that fits uses up the tap. One that does not goes back below, and the tap still acts
    // on what it hit.
    if (isRow() && hasMoved() && putDown())
        return;
    const bool sendsOneBack = lifted_.size() == 1;
    cancelBuildClick();
    if (sendsOneBack || !draft_.placed().contains(at.building))
        return;
    if (isDelete)
        return draft_.removeBuild(at.building);
    selected_ = at.building;
    if (!draft_.sparesFor(selected_).empty())
        anchor_ = selected_;
}

// --- buttons ----------------------------------------------------------------------------------------------

void LayoutHand::cancelBuildClick()
{
    selected_ = anchor_ = {};
    lifted_.clear();
    grip_ = touchedGhost_ = std::nullopt;
    line_.reset();
}

void LayoutHand::settle()
{
    // A row still held by a finger is not put down, just let go.
    if (isRow() && !grip_)
        putDown();
    cancelBuildClick();
}

void LayoutHand::selectRowBuild()
{
    const MapId wall = selected_;
    if (!isCanRow())
        return;
    cancelBuildClick();
    selected_ = wall;
    lifted_ = draft_.rowThrough(wall);
}

void LayoutHand::rowBuildRotate()
{
    if (!isRow())
        return;
    // A copy, because the loop turns this entry as well. Around (10, 10), a wall at (10, 14) goes
    // to (6, 10).
    const TileXY around = lifted_.at(selected_);
    for (auto& [id, tile] : lifted_)
        tile = turnedAround(around, tile);
}

void LayoutHand::removeBuildRowOrOne()
{
    if (isRow())
        return putAway();
    draft_.removeBuild(selected_);
    cancelBuildClick();
}

void LayoutHand::putAway()
{
    for (const auto& [id, tile] : lifted_)
        draft_.removeBuild(id);
    cancelBuildClick();
}

void LayoutHand::removeAllBuilds()
{
    cancelBuildClick();
    draft_.removeAllBuilds();
}

bool LayoutHand::moveAllBuilds(TileXY step)
{
    // Settled first, or hovering tiles would stay behind while the rest moves.
    settle();
    return draft_.moveAllBuilds(step);
}

} // namespace qv

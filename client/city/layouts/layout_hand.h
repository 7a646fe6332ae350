#pragma once

#include "client/city/layouts/layout_draft.h"

#include <optional>

namespace qv
{

/// What the player has in hand while he edits a layout, and what his gestures make of it. It thinks in tiles.
/// The draft changes only when something comes down, so it may be saved at any moment.
class LayoutHand
{
public:
    /// What lies under a finger.
    struct Pointed {
        TileXY tile;
        MapId building; // empty: none
        bool canMove = true;
    };

    LayoutHand(const GameUser& owner, int index) : draft_(owner, index) {}

    const LayoutDraft& draft() const { return draft_; }
    /// See LayoutDraft::follow().
    void follow();

    // --- what is to be seen --------------------------------------------------------------------------------
    const MapId& selected() const { return selected_; }
    /// Where they hover: one building, or a row of walls.
    const Places& lifted() const { return lifted_; }
    bool isRow() const { return lifted_.size() > 1; }
    bool isCanRow() const { return !draft_.rowThrough(selected_).empty(); }
    /// The decoration that is being continued; empty for none.
    const MapId& anchor() const { return anchor_; }
    /// The places that are offered around it, or the line that is being drawn from it.
    std::vector<TileXY> ghosts() const { return line_ ? *line_ : draft_.spotsAround(anchor_); }
    /// The draft's, less what hovers or is promised to the line.
    std::vector<LayoutDraft::Group> groups() const;

    // --- a finger; see MapGestures -------------------------------------------------------------------------
    bool grabs(const Pointed& at);
    bool held(const Pointed& at);
    /// It comes out of the list with an unplaced building, whose topmost tile is there.
    void addNewBuild(const MapId& id, TileXY tile);
    /// Whether anything has changed.
    bool dragged(TileXY to);
    /// False when it cannot stand there: a new building goes back into the list, others go on hovering.
    bool dropped();
    void tapped(const Pointed& at);

    // --- buttons -------------------------------------------------------------------------------------------
    /// Lets go of everything; what hovers goes back.
    void cancelBuildClick();
    /// The same, but a row that was turned and may stand so comes down.
    void settle();
    void selectRowBuild();
    /// A quarter turn around the selected wall.
    void rowBuildRotate();
    void removeBuildRowOrOne();
    /// What hovers goes back into the list.
    void putAway();
    void removeAllBuilds();
    bool moveAllBuilds(TileXY step);

    /// A tap takes a building off the map.
    bool isDelete = false;

private:
    bool hasNewBuild() const;
    bool hasMoved() const;
    /// Whether they could come down.
    bool putDown();
    void continueOn(const std::vector<TileXY>& spots);

    LayoutDraft draft_;
    MapId selected_;
    Places lifted_;
    std::optional<TileXY> grip_; // the finger's tile, while it holds a building
    MapId anchor_;
    std::optional<TileXY> touchedGhost_;
    std::optional<std::vector<TileXY>> line_;
};

} // namespace qv

#pragma once

#include "client/formation/models/formation_draft.h"

namespace qv::formation
{

/// Where the lower left corners of a side's grids lie, in the coordinates in which the finger is told.
struct BoardPlan {
    Point army;
    Point guild;
    Point buildings;

    Point origin(Grid grid) const
    {
        return grid == Grid::Army ? army : grid == Grid::Guild ? guild : buildings;
    }
    Rect box(const Piece& piece, Cell cell) const;
    /// nullptr for none.
    const PlacedUnit* unitAt(const FormationBoard& board, Point point) const;
};

/// What one finger does on the board. The draft changes only in commit(): up to then all is a preview, so a
/// save, a lost touch or a new stock may come at any moment.
class EditorGesture
{
public:
    static constexpr float tapReach = 5;       // a finger that goes further does not tap or hold
    static constexpr double holdSeconds = 0.2; // until a pressed unit is lifted

    enum class State {
        Idle,
        Pressing, // a unit, which hold() would lift
        Lifting,  // a unit of the board
        Carrying, // a piece from the list
        Filling,  // a line, from an arrow
    };

    EditorGesture(FormationDraft& draft, BoardPlan plan) : draft_(draft), plan_(plan) {}

    /// A soldier from the list fills his column, wherever in it he is dropped; else only from beyond its top.
    bool fillsColumns = false;
    /// A mouse lifts a unit by pulling at it; a finger has to rest on it first.
    bool liftsByPulling = false;

    State state() const { return state_; }
    /// The unit that was pressed last; nullptr for none.
    const PlacedUnit* selected() const { return draft_.board().find(selected_); }
    void unselect() { selected_ = 0; }

    struct Arrow {
        Direction direction;
        Rect box; // the free cells next to the soldier
    };
    /// Around the soldier who was handled last, while more of them are left.
    std::vector<Arrow> arrows() const;

    // --- a touch; one that begins during another is ignored ---------------------------------------------
    /// On an arrow, a unit or nothing. The selected unit is lifted at once, where lifting is allowed.
    void press(Point finger, bool mayLift = true);
    void hold();
    /// `grip`: the finger, seen from the piece's lower left corner.
    void carry(const Piece& piece, Point finger, Point grip);
    void moveTo(Point finger);

    /// What commit() would do now.
    struct Preview {
        Piece piece;
        std::optional<Point> inHand; // the piece's lower left corner, while it is lifted or carried
        UnitKey lifted = 0;
        std::vector<Cell> cells; // where it lands; none where it may not
        bool isLine = false;
        std::vector<UnitKey> displaced;
    };
    Preview preview() const;

    enum class Outcome {
        Nothing,
        Placed,
        Filled,
        Moved,
        Removed,  // a lifted unit was let go beside the board
        Returned, // likewise one from the list
    };
    Outcome commit();
    void abort() { state_ = State::Idle; }

private:
    bool isAlive() const;
    std::vector<Cell> landing() const;
    bool isHome(Cell cell) const;
    std::vector<Cell> lineFromEdge(Cell cell) const;
    std::vector<Cell> lineFromArrow() const;
    Cell cellInHand() const;
    void aimArrow();

    FormationDraft& draft_;
    BoardPlan plan_;
    State state_ = State::Idle;
    UnitKey selected_ = 0;
    UnitKey target_ = 0; // of the arrows; it is also the unit that is pressed or lifted
    Piece piece_;
    Point pressedAt_;
    Point finger_;
    Point grip_;
    Direction direction_ = Direction::Up;
};

} // namespace qv::formation

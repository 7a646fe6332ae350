#pragma once

#include "client/formation/models/piece.h"

#include <vector>

namespace qv::formation
{

enum class Direction { Up, Down, Left, Right };

/// Who stands where, for one side. No two units ever share a cell: what is put down sends away what stood
/// there. Whether the player has a unit is not asked here, see FormationDraft.
class FormationBoard
{
public:
    /// `guildColumns`: how many of them are open, next to the army; 0 where the guild does not help.
    explicit FormationBoard(Stance stance, int guildColumns = 0);

    Stance stance() const { return stance_; }
    struct Columns {
        int first = 0;
        int end = 0;

        int count() const { return end - first; }
    };
    /// Those that can be used; none of the buildings in an attack.
    Columns columns(Grid grid) const;
    bool fits(const Piece& piece, Cell cell) const;

    // --- who stands there; pointers hold until the next change ------------------------------------------
    /// In the order of their coming.
    const std::vector<PlacedUnit>& units() const { return units_; }
    const PlacedUnit* find(UnitKey key) const;
    const PlacedUnit* unitAt(Grid grid, Cell cell) const;
    /// Those whom that piece would send away there.
    std::vector<UnitKey> under(const Piece& piece, Cell cell) const;
    int count(const Piece& piece) const;
    int count(Piece::Kind kind) const;
    int cellsInUse(Grid grid) const;

    // --- changes; the cell must fit ---------------------------------------------------------------------
    UnitKey put(const Piece& piece, Cell cell);
    void move(UnitKey key, Cell cell);
    void remove(UnitKey key);
    void clear() { units_.clear(); }

    // --- lines, as far as the board goes and whoever stands there ---------------------------------------
    /// From the front to the rear.
    std::vector<Cell> rowFor(const Piece& piece, int row) const;
    /// From the top down.
    std::vector<Cell> columnFor(const Piece& piece, int column) const;
    /// Onward from a unit, without its own cell.
    std::vector<Cell> lineFrom(const PlacedUnit& unit, Direction direction) const;
    /// Whether such a line has a first step, and nobody stands right next to the unit on that side.
    bool isOpen(const PlacedUnit& unit, Direction direction) const;

private:
    std::vector<Cell> line(const Piece& piece, Cell first, Direction direction) const;

    Stance stance_;
    int guildColumns_;
    std::vector<PlacedUnit> units_;
    UnitKey lastKey_ = 0;
};

/// So many columns and rows further.
Cell step(Cell from, Direction direction, int columns = 1, int rows = 1);

} // namespace qv::formation

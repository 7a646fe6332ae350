/*
 * Keeps one side's units in a single vector, in order of placement, and answers questions about
 * cells by scanning it for overlapping rectangles, so there is no occupancy map to keep in step.
 * Bounds are decided in fits(), which takes the open columns from columns(); put() and move()
 * insist on it and then remove whoever under() reports, which is how cells stay unshared. The line
 * functions only pick a first cell and a direction, and line() walks on from there without
 * changing the board.
 */
#include "client/formation/models/formation_board.h"

#include "base/error.h"

#include <algorithm>

namespace qv::formation
{

namespace
{
constexpr int buildingColumns = 2;

// Rectangles are half open, so units that merely touch do not overlap: one two wide at column 3
// covers 3 and 4, and a piece at column 5 passes because 5 < 3 + 2 is false.
bool overlaps(const PlacedUnit& unit, Cell cell, int width, int height)
{
    return unit.cell.column < cell.column + width && cell.column < unit.cell.column + unit.piece.width &&
           unit.cell.row < cell.row + height && cell.row < unit.cell.row + unit.piece.height;
}
} // namespace

// Only the distance along the direction is used, so a caller can hand over a piece's width and
// height whichever way it goes: a 2 x 1 piece at 4,3 steps to 6,3 on the right and to 4,4 above.
Cell step(Cell from, Direction direction, int columns, int rows)
{
    switch (direction) {
    case Direction::Up:
        return {from.column, from.row + rows};
    case Direction::Down:
        return {from.column, from.row - rows};
    case Direction::Left:
        return {from.column - columns, from.row};
    case Direction::Right:
        break;
    }
    return {from.column + columns, from.row};
}

FormationBoard::FormationBoard(Stance stance, int guildColumns)
    : stance_(stance), guildColumns_(std::clamp(guildColumns, 0, guildGridColumns))
{
}

// The end is exclusive. An attack opens the guild columns from the right: three of four give 1 to
// 4, the same three in a defence give 0 to 3.
FormationBoard::Columns FormationBoard::columns(Grid grid) const
{
    const bool attacks = stance_ == Stance::Attack;
    if (grid == Grid::Army)
        return {0, gridNW};
    if (grid == Grid::Buildings)
        return {0, attacks ? 0 : buildingColumns};
    return attacks ? Columns{guildGridColumns - guildColumns_, guildGridColumns} : Columns{0, guildColumns_};
}

// Asks about bounds only, not about who stands there. Refusing pieces without a size also keeps
// line() finite, since a step of zero would never leave the board.
bool FormationBoard::fits(const Piece& piece, Cell cell) const
{
    const Columns open = columns(piece.grid());
    return piece.width > 0 && piece.height > 0 && cell.column >= open.first &&
           cell.column <= open.end - piece.width && cell.row >= 0 && cell.row <= gridNH - piece.height;
}

const PlacedUnit* FormationBoard::find(UnitKey key) const
{
    const auto found = std::ranges::find(units_, key, &PlacedUnit::key);
    return found == units_.end() ? nullptr : &*found;
}

// A large unit is found by any of its cells, not just by its lower left one.
const PlacedUnit* FormationBoard::unitAt(Grid grid, Cell cell) const
{
    for (const PlacedUnit& unit : units_)
        if (unit.piece.grid() == grid && overlaps(unit, cell, 1, 1))
            return &unit;
    return nullptr;
}

// Answers keys and not pointers, so that callers can remove units while they walk through the
// result. A unit of the board that is asked about at its own cell is among them.
std::vector<UnitKey> FormationBoard::under(const Piece& piece, Cell cell) const
{
    std::vector<UnitKey> keys;
    for (const PlacedUnit& unit : units_)
        if (unit.piece.grid() == piece.grid() && overlaps(unit, cell, piece.width, piece.height))
            keys.push_back(unit.key);
    return keys;
}

int FormationBoard::count(const Piece& piece) const
{
    const auto isSame = [&piece](const PlacedUnit& unit) { return unit.piece.isSame(piece); };
    return static_cast<int>(std::ranges::count_if(units_, isSame));
}

int FormationBoard::count(Piece::Kind kind) const
{
    const auto isOfKind = [kind](const PlacedUnit& unit) { return unit.piece.kind == kind; };
    return static_cast<int>(std::ranges::count_if(units_, isOfKind));
}

int FormationBoard::cellsInUse(Grid grid) const
{
    int cells = 0;
    for (const PlacedUnit& unit : units_)
        if (unit.piece.grid() == grid)
            cells += unit.piece.width * unit.piece.height;
    return cells;
}

UnitKey FormationBoard::put(const Piece& piece, Cell cell)
{
    ensure(fits(piece, cell), "a unit is put beside its grid");
    // The piece is copied before anything is removed, because the argument may refer to a unit in
    // units_ that the removals shift or erase. Keys start at 1 and clear() does not reset them, so
    // 0 can stand for none and an old key does not come to mean a new unit.
    const PlacedUnit coming{++lastKey_, piece, cell};
    for (const UnitKey key : under(coming.piece, cell))
        remove(key);
    units_.push_back(coming);
    return coming.key;
}

void FormationBoard::move(UnitKey key, Cell cell)
{
    const PlacedUnit* unit = find(key);
    ensure(unit && fits(unit->piece, cell), "a unit is moved beside its grid");
    for (const UnitKey other : under(unit->piece, cell))
        if (other != key)
            remove(other);
    // Looked up again, since the removals may have shifted the elements and left `unit` pointing
    // elsewhere. The unit keeps its place in the order of coming.
    std::ranges::find(units_, key, &PlacedUnit::key)->cell = cell;
}

void FormationBoard::remove(UnitKey key)
{
    std::erase_if(units_, [key](const PlacedUnit& unit) { return unit.key == key; });
}

std::vector<Cell> FormationBoard::rowFor(const Piece& piece, int row) const
{
    // The front is the highest column in an attack and the lowest in a defence. With ten columns a
    // piece two wide starts at 8 in an attack and at 0 in a defence.
    const Columns open = columns(piece.grid());
    if (stance_ == Stance::Attack)
        return line(piece, {open.end - piece.width, row}, Direction::Left);
    return line(piece, {open.first, row}, Direction::Right);
}

std::vector<Cell> FormationBoard::columnFor(const Piece& piece, int column) const
{
    // The first cell is the highest that fits: on eight rows a piece two high gets rows 6, 4, 2
    // and 0.
    return line(piece, {column, gridNH - piece.height}, Direction::Down);
}

std::vector<Cell> FormationBoard::lineFrom(const PlacedUnit& unit, Direction direction) const
{
    return line(unit.piece, step(unit.cell, direction, unit.piece.width, unit.piece.height), direction);
}

bool FormationBoard::isOpen(const PlacedUnit& unit, Direction direction) const
{
    // The neighbour test shifts the unit by one cell only, so it overlaps itself if it is large
    // and must be left out. For a 2 x 2 unit at 4,3 looking right, anyone in column 6 closes the
    // side, while one in column 7 does not, although the next unit would cover both.
    const auto isItself = [&unit](UnitKey key) { return key == unit.key; };
    return !lineFrom(unit, direction).empty() &&
           std::ranges::all_of(under(unit.piece, step(unit.cell, direction)), isItself);
}

std::vector<Cell> FormationBoard::line(const Piece& piece, Cell first, Direction direction) const
{
    std::vector<Cell> cells;
    for (Cell cell = first; fits(piece, cell); cell = step(cell, direction, piece.width, piece.height))
        cells.push_back(cell);
    return cells;
}

} // namespace qv::formation

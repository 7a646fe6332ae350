#include "client/formation/models/editor_gesture.h"

#include <algorithm>

namespace qv::formation
{

namespace
{
constexpr int fillBand = 3; // cells beyond the top and the front, in which a soldier fills a line

bool isAcross(Direction direction) { return direction == Direction::Left || direction == Direction::Right; }

/// The strip of one cell's depth along a side of a box.
Rect beside(const Rect& box, Direction direction)
{
    switch (direction) {
    case Direction::Up:
        return {box.x, box.top(), box.width, gridCH};
    case Direction::Down:
        return {box.x, box.y - gridCH, box.width, gridCH};
    case Direction::Left:
        return {box.x - gridCW, box.y, gridCW, box.height};
    case Direction::Right:
        break;
    }
    return {box.right(), box.y, gridCW, box.height};
}

std::vector<Cell> atMost(int64_t count, std::vector<Cell> cells)
{
    cells.resize(static_cast<size_t>(std::clamp<int64_t>(count, 0, std::ssize(cells))));
    return cells;
}
} // namespace

Rect BoardPlan::box(const Piece& piece, Cell cell) const
{
    const Point corner = origin(piece.grid()) + cell.corner();
    return {corner.x, corner.y, piece.size().width, piece.size().height};
}

const PlacedUnit* BoardPlan::unitAt(const FormationBoard& board, Point point) const
{
    for (const PlacedUnit& unit : board.units())
        if (box(unit.piece, unit.cell).contains(point))
            return &unit;
    return nullptr;
}

std::vector<EditorGesture::Arrow> EditorGesture::arrows() const
{
    std::vector<Arrow> open;
    const PlacedUnit* unit = draft_.board().find(target_);
    if (state_ != State::Idle || !unit || unit->piece.kind != Piece::Kind::Soldier ||
        !draft_.canPlace(unit->piece))
        return open;
    for (const Direction direction : {Direction::Up, Direction::Down, Direction::Left, Direction::Right})
        if (draft_.board().isOpen(*unit, direction))
            open.push_back({direction, beside(plan_.box(unit->piece, unit->cell), direction)});
    return open;
}

void EditorGesture::press(Point finger, bool mayLift)
{
    if (state_ != State::Idle)
        return;
    pressedAt_ = finger_ = finger;
    for (const Arrow& arrow : arrows())
        if (arrow.box.contains(finger)) {
            state_ = State::Filling;
            direction_ = arrow.direction;
            piece_ = draft_.board().find(target_)->piece;
            selected_ = 0;
            return;
        }

    const PlacedUnit* unit = plan_.unitAt(draft_.board(), finger);
    const bool wasSelected = unit && unit->key == selected_;
    target_ = selected_ = unit ? unit->key : 0;
    if (!unit || !mayLift)
        return;
    const Rect box = plan_.box(unit->piece, unit->cell);
    piece_ = unit->piece;
    grip_ = finger - Point{box.x, box.y};
    state_ = wasSelected ? State::Lifting : State::Pressing;
}

void EditorGesture::hold()
{
    if (state_ == State::Pressing)
        state_ = State::Lifting;
}

void EditorGesture::carry(const Piece& piece, Point finger, Point grip)
{
    if (state_ != State::Idle || !draft_.canPlace(piece))
        return;
    state_ = State::Carrying;
    target_ = selected_ = 0;
    piece_ = piece;
    finger_ = finger;
    grip_ = grip;
}

void EditorGesture::moveTo(Point finger)
{
    finger_ = finger;
    if (state_ == State::Pressing && finger.distance(pressedAt_) > tapReach)
        state_ = liftsByPulling ? State::Lifting : State::Idle;
    if (state_ == State::Filling && isAlive())
        aimArrow();
}

/// On a diagonal the direction stays.
void EditorGesture::aimArrow()
{
    const Point away = finger_ - plan_.box(piece_, draft_.board().find(target_)->cell).center();
    if (std::abs(away.x) > std::abs(away.y))
        direction_ = away.x > 0 ? Direction::Right : Direction::Left;
    else if (std::abs(away.y) > std::abs(away.x))
        direction_ = away.y > 0 ? Direction::Up : Direction::Down;
}

/// A new stock may have taken away what the finger holds.
bool EditorGesture::isAlive() const
{
    if (state_ == State::Carrying)
        return draft_.canPlace(piece_);
    return (state_ == State::Lifting || state_ == State::Filling) && draft_.board().find(target_);
}

Cell EditorGesture::cellInHand() const
{
    const Point corner = finger_ - grip_ - plan_.origin(piece_.grid());
    Cell cell{static_cast<int>(std::lround(corner.x / gridCW)),
              static_cast<int>(std::lround(corner.y / gridCH))};
    if (piece_.isBuilding() && std::abs(cell.column) <= 1)
        cell.column = 0;
    if (state_ == State::Lifting && cell.row == gridNH - piece_.height + 1)
        --cell.row;
    return cell;
}

std::vector<Cell> EditorGesture::landing() const
{
    if (state_ == State::Filling)
        return lineFromArrow();
    const Cell cell = cellInHand();
    const bool fits = draft_.board().fits(piece_, cell);
    std::vector<Cell> line;
    if (state_ == State::Carrying && piece_.isSoldier() && draft_.left(piece_) > 1) {
        if (!fits)
            line = lineFromEdge(cell);
        else if (fillsColumns)
            line = draft_.board().columnFor(piece_, cell.column);
        std::erase_if(line, [this](Cell each) { return isHome(each); });
    }
    return line.empty() && fits ? std::vector{cell} : atMost(draft_.left(piece_), line);
}

/// Whether one of his kind stands exactly there.
bool EditorGesture::isHome(Cell cell) const
{
    const PlacedUnit* unit = draft_.board().unitAt(piece_.grid(), cell);
    return unit && unit->cell == cell && unit->piece.isSame(piece_);
}

std::vector<Cell> EditorGesture::lineFromEdge(Cell cell) const
{
    const FormationBoard& board = draft_.board();
    const FormationBoard::Columns open = board.columns(piece_.grid());
    const int aboveTop = cell.row + piece_.height - gridNH;
    const int beforeFront =
        board.stance() == Stance::Attack ? cell.column + piece_.width - open.end : open.first - cell.column;
    if (aboveTop > 0 && aboveTop <= fillBand)
        return board.columnFor(piece_, cell.column);
    if (beforeFront > 0 && beforeFront <= fillBand)
        return board.rowFor(piece_, cell.row);
    return {};
}

std::vector<Cell> EditorGesture::lineFromArrow() const
{
    const PlacedUnit& unit = *draft_.board().find(target_);
    const Rect box = plan_.box(piece_, unit.cell);
    if (box.contains(finger_)) // he has thought better of it
        return {};
    const Point away = finger_ - box.center();
    const float steps = isAcross(direction_) ? std::abs(away.x) / box.width : std::abs(away.y) / box.height;
    return atMost(std::clamp<int64_t>(static_cast<int64_t>(steps), 1, draft_.left(piece_)),
                  draft_.board().lineFrom(unit, direction_));
}

EditorGesture::Preview EditorGesture::preview() const
{
    if (!isAlive())
        return {};
    Preview preview{.piece = piece_, .lifted = state_ == State::Lifting ? target_ : 0, .cells = landing()};
    if (state_ != State::Filling)
        preview.inHand = finger_ - grip_;
    preview.isLine =
        state_ == State::Filling || preview.cells.size() > 1 || !draft_.board().fits(piece_, cellInHand());
    for (const Cell cell : preview.cells)
        for (const UnitKey key : draft_.board().under(piece_, cell))
            if (key != preview.lifted && std::ranges::count(preview.displaced, key) == 0)
                preview.displaced.push_back(key);
    return preview;
}

EditorGesture::Outcome EditorGesture::commit()
{
    const bool wasAlive = isAlive();
    const Preview drop = preview();
    const State state = std::exchange(state_, State::Idle);
    if (!wasAlive)
        return Outcome::Nothing;

    selected_ = 0;
    if (state == State::Lifting) {
        if (drop.cells.empty()) {
            draft_.remove(target_);
            return Outcome::Removed;
        }
        draft_.move(target_, drop.cells.front());
        return Outcome::Moved;
    }
    target_ = 0;
    if (drop.cells.empty())
        return state == State::Carrying ? Outcome::Returned : Outcome::Nothing;
    for (const Cell cell : drop.cells)
        target_ = draft_.place(piece_, cell);
    if (state == State::Carrying && drop.isLine)
        target_ = 0;
    return drop.isLine ? Outcome::Filled : Outcome::Placed;
}

} // namespace qv::formation

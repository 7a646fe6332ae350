/*
 * Draws a formation with its grids, figures and hints, and keeps it in step with the board while
 * units are dragged. The constructor draws the open columns of each grid once; `show` then
 * compares the board with `units_` and touches the figures that are new, gone, moved or lifted.
 * During a drag `showPreview` changes how figures look and remembers the lifted one, which the
 * next `show` uses to bring it to its place or send it off. Hints such as bands, arrows, marks and
 * the flash lie on layers of their own and leave the figures' places alone.
 */
#include "client/formation/board_view.h"

#include "client/battle/view/fight_item_view.h"
#include "client/formation/fight_matrix.h"
#include "engine/draw/shapes.h"
#include "engine/draw/sketch.h"
#include "engine/draw/sprite.h"

#include <algorithm>

namespace qv::formation
{

using namespace action;

namespace
{

// The layers from bottom to top, passed as the order when a node is added.
enum { Cells, Marks, Figures, Arrows };

constexpr Color own{120, 200, 255}, hostile{255, 110, 90}, guild{255, 214, 90}, stone{235, 225, 205};
constexpr Color ready{214, 255, 150};
constexpr float shadowOpacity = 150, liftedOpacity = 70;
constexpr Point listOfUnits{50, 50}, listOfBuildings{330, 50}; // on the screen

Color withAlpha(Color color, uint8_t alpha) { return {color.r, color.g, color.b, alpha}; }

Rect grown(const Rect& box, float by)
{
    return {box.x - by, box.y - by, box.width + 2 * by, box.height + 2 * by};
}

Point wayOf(Direction direction)
{
    // A step from cell 0, 0 gives the direction as a vector of length 1, so the signs agree with
    // the grid's own steps.
    const Cell next = step({}, direction);
    return {static_cast<float>(next.column), static_cast<float>(next.row)};
}

/// A strip with `count` chevrons that point into the grid.
void drawBand(Sketch& sketch, const Rect& strip, Direction inward, int count)
{
    sketch.box(strip, 9, {28, 70, 12, 130}, 2, withAlpha(ready, 200));
    // `across` is the axis along the strip, without a sign; it picks the width for an upright
    // direction and the height for a sideways one.
    const Point way = wayOf(inward), across{std::abs(way.y), std::abs(way.x)};
    const float length = across.x * strip.width + across.y * strip.height;
    for (int i = 0; i < count; ++i) {
        // Spreads the chevrons evenly about the middle: four on a length of 400 lie at -150, -50,
        // 50 and 150.
        const Point at = strip.center() + across * (length * ((static_cast<float>(i) + 0.5f) / count - 0.5f));
        sketch.line({at - way * 4 - across * 9, at + way * 5, at - way * 4 + across * 9}, 4, ready);
    }
}

void land(FightItemView& view)
{
    Node& body = view.avatar();
    // The resting place is read from the body itself, so it must stand still when this is called.
    const Point feet = body.position();
    body.setPosition(feet + Point{0, 16});
    body.run(moveTo(0.25, feet, ease::bounceOut));
}

} // namespace

BoardView::BoardView(const FormationBoard& board, BoardPlan plan, bool isMine)
    : plan_(plan),
      stance_(board.stance()),
      isMine_(isMine),
      marks_(&add(create<Node>(), Marks)),
      figures_(&add(create<Node>(), Figures)),
      arrows_(&add(create<Node>(), Arrows))
{
    thePictures().hold(*this, "formation");
    for (const Grid grid : {Grid::Army, Grid::Guild, Grid::Buildings}) {
        const FormationBoard::Columns open = board.columns(grid);
        // Starts at the first open column, so closed columns at the side take no part in the box.
        // A grid without open columns gets an empty box and is not drawn.
        const Point corner = plan_.origin(grid) + Cell{open.first, 0}.corner();
        const Point extent = Cell{open.count(), gridNH}.corner();
        boxes_[grid] = open.count() > 0 ? Rect{corner.x, corner.y, extent.x, extent.y} : Rect{};
        if (open.count() > 0)
            drawGrid(grid);
    }
    // The view is not running yet, so the first units simply stand in place without the drop that
    // later ones get.
    show(board);
}

void BoardView::drawGrid(Grid grid)
{
    const Color color = grid == Grid::Guild       ? guild
                        : grid == Grid::Buildings ? stone
                        : isMine_                 ? own
                                                  : hostile;
    const Rect box = boxOf(grid);
    Sketch& sketch = add(create<Sketch>(), Cells);
    sketch.box(grown(box, 4), 9, {20, 34, 16, 46}, 2.5f, withAlpha(color, 220));
    // Buildings have one cell over the whole width, so the loop below makes a single column for
    // them.
    const float width = grid == Grid::Buildings ? box.width : gridCW;
    for (int row = 0; row < gridNH; ++row)
        for (int column = 0; column < box.width / width; ++column) {
            const Rect cell{box.x + column * width, box.y + row * gridCH, width, gridCH};
            // Two strengths of the same colour make a checkerboard; the negative growth leaves a
            // gap of 3 between cells.
            sketch.box(grown(cell, -1.5f), 0, withAlpha(color, (row + column) % 2 ? 44 : 72));
        }
}

FightItemView& BoardView::addUnit(const Piece& piece, Cell cell)
{
    FightItemView& view = figures_->add(viewOf(piece, stance_, isMine_));
    view.setPosition(plan_.origin(piece.grid()) + cell.corner());
    view.setFightItemPriority();
    return view;
}

void BoardView::landByKinds()
{
    constexpr double apart = 0.1;
    // The map sorts by id, so the kinds land in that order, the first after 0.1 seconds and each
    // next one 0.1 later.
    std::map<int64_t, std::vector<Ref<FightItemView>>> kinds;
    for (const auto& [key, shown] : units_) {
        shown.view->setVisible(false);
        kinds[shown.piece.id].push_back(shown.view);
    }
    double wait = 0;
    for (auto& [id, views] : kinds)
        after(wait += apart, [views = std::move(views)] {
            // A figure can be gone before its turn comes, hence the check of each reference.
            for (const Ref<FightItemView>& view : views)
                if (view) {
                    view->setVisible(true);
                    land(*view);
                }
        });
}

void BoardView::show(const FormationBoard& board, std::optional<Point> from)
{
    // Figures that the board no longer has fly off and leave `units_` at once; the node removes
    // itself when the flight ends.
    std::erase_if(units_, [&](auto& entry) {
        const auto& [key, shown] = entry;
        if (board.find(key))
            return false;
        // A lifted unit that was dropped off the board leaves from the point where it was let go.
        if (key == lifted_ && from)
            shown.view->setPosition(*from);
        sendAway(*shown.view, shown.piece);
        return true;
    });
    for (const auto& [key, piece, cell] : board.units()) {
        const Point place = plan_.origin(piece.grid()) + cell.corner();
        // Must be asked before `units_[key]`, which creates the entry.
        const bool isNew = !units_.contains(key);
        Shown& shown = units_[key];
        if (isNew)
            shown = {piece, place, addUnit(piece, cell)};
        else if (shown.place == place && key != lifted_)
            continue;

        FightItemView& view = *shown.view;
        shown.place = place;
        // Ends a move that is still running, which would otherwise pull the figure away from its
        // new place.
        view.stopAllActions();
        view.setFightPos(place);
        view.setFightItemPriority();
        // With `from`, every figure that gets here starts from that point, a new one included;
        // without it only new ones drop in.
        if (from) {
            view.setPosition(*from);
            view.run(moveTo(0.08, place, ease::sineOut));
        } else if (isNew && running()) {
            land(view);
        }
    }
}

void BoardView::sendAway(FightItemView& view, const Piece& piece)
{
    const double seconds = piece.isBuilding() ? 0.3 : 0.2;
    view.removeAreaSeat();
    view.setGridVisible(false);
    view.setOpacity(255);
    // Comes before the flight is started, as it would stop that too.
    view.stopAllActions();
    view.run(
        sequence(moveTo(seconds, toLocal(piece.isBuilding() ? listOfBuildings : listOfUnits)), removeSelf()));
}

void BoardView::showPreview(const EditorGesture::Preview& preview)
{
    // Kept for the next `show`, which treats this unit differently.
    lifted_ = preview.lifted;
    for (const auto& [key, shown] : units_) {
        const bool gives = std::ranges::count(preview.displaced, key) > 0;
        shown.view->setGridVisible(gives);
        // Being lifted counts before being displaced. Units that are neither go back to full
        // opacity, so an empty preview clears the earlier one.
        shown.view->setOpacity(key == lifted_ ? liftedOpacity : gives ? shadowOpacity : 255);
    }
    showLine(preview.piece, preview.isLine ? preview.cells : std::vector<Cell>());
}

/// Shadows that stay are kept, so that they do not begin their clip again with each move.
void BoardView::showLine(const Piece& piece, const std::vector<Cell>& cells)
{
    // When the line moves from cells A and B to B and C, A is removed here, B keeps its figure,
    // and the loop below adds C.
    std::erase_if(line_, [&cells](const Shadow& shadow) {
        const bool goes = std::ranges::count(cells, shadow.cell) == 0;
        if (goes)
            shadow.view->remove();
        return goes;
    });
    for (const Cell cell : cells)
        if (std::ranges::count(line_, cell, &Shadow::cell) == 0) {
            FightItemView& view = addUnit(piece, cell);
            view.setName("shadow");
            view.setLevelVisible(false);
            view.setGridVisible(true);
            view.avatar().setOpacity(shadowOpacity);
            line_.push_back({cell, view});
        }
}

void BoardView::showFillBands(std::optional<Grid> grid)
{
    if (bands_)
        bands_->remove();
    if (!grid)
        return;
    constexpr float gap = 8, depth = 32;
    const Rect box = boxOf(*grid);
    const bool attacks = stance_ == Stance::Attack;
    Sketch& sketch = add(create<Sketch>(), Arrows);
    drawBand(sketch, {box.x, box.top() + gap, box.width, depth}, Direction::Down,
             static_cast<int>(box.width) / gridCW);
    // The side band lies on the right for an attack and on the left for a defence, with its
    // chevrons pointing at the grid. On the left the depth is subtracted as well: 8 + 32 puts its
    // edge 40 before the box.
    drawBand(sketch, {attacks ? box.right() + gap : box.x - gap - depth, box.y, depth, box.height},
             attacks ? Direction::Left : Direction::Right, gridNH);
    sketch.setOpacity(0);
    sketch.run(fadeIn(0.2));
    bands_ = sketch;
}

void BoardView::showArrows(const std::vector<EditorGesture::Arrow>& arrows)
{
    // Both arrays are indexed by the value of `Direction`, so their order must follow that enum. A
    // turn of 0 belongs to the right, the way the picture points.
    constexpr const char* names[] = {"arrawUp", "arrawDown", "arrawLeft", "arrawRight"};
    constexpr float turns[] = {-90, 90, 180, 0};
    arrows_->removeChildren();
    for (const auto& [direction, box] : arrows) {
        Sprite& arrow = arrows_->add(create<Sprite>("formation_arrow.png"));
        arrow.setName(names[static_cast<size_t>(direction)]);
        arrow.setRotation(turns[static_cast<size_t>(direction)]);
        arrow.setPosition(box.center());
        const Point sway = wayOf(direction) * 5;
        arrow.run(
            forever(sequence(moveBy(0.45, sway, ease::sineInOut), moveBy(0.45, sway * -1, ease::sineInOut))));
    }
}

void BoardView::select(UnitKey key)
{
    const UnitKey before = std::exchange(selected_, key);
    if (before == key)
        return;
    // The earlier unit may have left the board. Without these tests `units_[]` would create an
    // entry without a figure.
    if (units_.contains(before))
        units_[before].view->removeAreaSeat();
    if (units_.contains(key))
        units_[key].view->addArea(*marks_);
}

void BoardView::markCounters(int64_t unitId)
{
    for (const auto& [key, shown] : units_)
        shown.view->onAtypeBuffVisible(static_cast<int>(unitId));
}

void BoardView::flash(Grid grid)
{
    // Found by its name, an earlier light is taken away first, so that repeated flashes do not add
    // up.
    if (Node* earlier = childByName("mask"))
        earlier->remove();
    const Rect box = grown(boxOf(grid), 4);
    ColorBox& light = add(create<ColorBox>(Color{255, 255, 220, 110}, Size{box.width, box.height}), Cells);
    light.setName("mask");
    light.setRadius(9);
    light.setPosition(box.center());
    light.setOpacity(0);
    light.run(sequence(fadeIn(0.6), fadeOut(0.6), removeSelf()));
}

} // namespace qv::formation

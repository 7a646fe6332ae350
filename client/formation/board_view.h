#pragma once

#include "client/formation/models/editor_gesture.h"
#include "engine/scene/node.h"

#include <map>

namespace qv
{
class FightItemView;
}

namespace qv::formation
{

/// One side's grids with all that stands on them, in the coordinates of its plan. It decides nothing.
class BoardView : public Node
{
public:
    BoardView(const FormationBoard& board, BoardPlan plan, bool isMine);

    /// All land anew, one kind after the other: together their sheets would take too long to read.
    void landByKinds();
    /// Follows the board: who is new lands, who has gone flies to the list. `from`: where the piece in the
    /// player's hand was let go.
    void show(const FormationBoard& board, std::optional<Point> from = {});
    /// Shadows where a line would come, and a shade on all who would have to go.
    void showPreview(const EditorGesture::Preview& preview);
    /// The strips above and before a grid, in which a soldier fills a line; nothing hides them.
    void showFillBands(std::optional<Grid> grid);
    void showArrows(const std::vector<EditorGesture::Arrow>& arrows);
    /// Marks its seat and its reach; 0 for nobody.
    void select(UnitKey key);
    /// Marks those against whom that unit is strong or weak; 0 takes the marks away.
    void markCounters(int64_t unitId);
    /// Lights a grid up once.
    void flash(Grid grid);

    /// Empty for a grid that this side lacks.
    Rect boxOf(Grid grid) const { return boxes_.at(grid); }
    /// Behind the units, for what only stands in for one.
    Node& shadows() { return *marks_; }

    std::string_view className() const override { return "BoardView"; }

private:
    void drawGrid(Grid grid);
    FightItemView& addUnit(const Piece& piece, Cell cell);
    void sendAway(FightItemView& view, const Piece& piece);
    void showLine(const Piece& piece, const std::vector<Cell>& cells);

    struct Shown {
        Piece piece;
        Point place;
        Ref<FightItemView> view;
    };
    struct Shadow {
        Cell cell;
        NodeRef view;
    };

    BoardPlan plan_;
    Stance stance_;
    bool isMine_;
    std::map<Grid, Rect> boxes_;
    Node* marks_;
    Node* figures_;
    Node* arrows_;
    NodeRef bands_;
    std::map<UnitKey, Shown> units_;
    std::vector<Shadow> line_;
    UnitKey selected_ = 0;
    UnitKey lifted_ = 0;
};

} // namespace qv::formation

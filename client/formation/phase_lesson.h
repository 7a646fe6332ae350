#pragma once

#include "client/formation/formation_editor.h"

namespace qv::formation
{

/// The tutorial's step in the phase before its first battle: shadows mark the four front columns, and a hand
/// shows how to drag soldiers onto them until none is left to cover.
class PhaseLesson : public Node
{
public:
    static bool isDue();
    /// `plan`: the editor's.
    PhaseLesson(FormationEditor& editor, BoardPlan plan, Node& startButton);
    void init() override;

private:
    void notice(FormationEditor::Notice notice);
    void addArrow();
    void showDrag(const Piece& soldier, const std::vector<Cell>& uncovered);
    /// Where a soldier is to be dropped for a whole column.
    void markGoal(Point place);
    /// Of the pair of columns that a soldier is to fill: the outer one first, each from below.
    std::vector<Cell> uncoveredCells(size_t rank) const;

    FormationEditor& editor_;
    BoardPlan plan_;
    Node& startButton_;
    std::array<Piece, 2> guideSoldiers_; // front, rear
    std::vector<std::pair<Cell, NodeRef>> shadows_;
    NodeRef goal_;
};

} // namespace qv::formation

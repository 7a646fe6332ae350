/*
 * Leads the player through covering four columns of the army grid with two kinds of soldiers. init
 * empties the board, narrows the list to soldiers and lays faint shadows on the cells to fill.
 * From then on each change of the plan runs addArrow, which hides the covered shadows and shows
 * the next drag, or points at the start button when there is nothing left to drag. The arrow goes
 * away while he drags and comes back when the touch is over.
 */
#include "client/formation/phase_lesson.h"

#include "client/battle/view/fight_item_view.h"
#include "client/formation/board_view.h"
#include "client/formation/fight_matrix.h"
#include "client/guide/models/guide_controller.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/player/game_user.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/tables/config_help.h"
#include "engine/draw/sprite.h"

namespace qv::formation
{

using namespace action;

namespace
{
// One row for each nation id from 0 to 2, the front soldier first and the rear one second.
constexpr int64_t soldiersByNation[][2] = {{20001, 20005}, {20101, 20103}, {20201, 20203}};

// Each rank owns two columns, this one and the one before it. Rank 0 gets gridNW - 1 and gridNW -
// 2, rank 1 gets gridNW - 3 and gridNW - 4, so the pairs never overlap.
int outerColumnOf(size_t rank) { return gridNW - 1 - 2 * static_cast<int>(rank); }
} // namespace

bool PhaseLesson::isDue() { return guideController().isInStep(GuideType::firstTrainingStage); }

PhaseLesson::PhaseLesson(FormationEditor& editor, BoardPlan plan, Node& startButton)
    : editor_(editor), plan_(plan), startButton_(startButton)
{
    // The clamp keeps the index inside the table: a nation id of 7 would use the last row, a
    // negative one the first.
    const auto [front, rear] = soldiersByNation[std::clamp<int64_t>(ownPlayer().getNationId(), 0, 2)];
    guideSoldiers_ = {Piece::unit(front), Piece::unit(rear)};
}

void PhaseLesson::init()
{
    editor_.load({}); // he is to place them himself, also when he had a plan before
    editor_.list().showTab(Tab::Soldiers);
    editor_.list().lockTabs({Tab::Heroes, Tab::Items, Tab::Guild});
    for (size_t rank = 0; rank < guideSoldiers_.size(); ++rank)
        for (const int column : {outerColumnOf(rank), outerColumnOf(rank) - 1})
            for (int row = gridNH - 1; row >= 0; --row) {
                FightItemView& shadow =
                    editor_.boardView().shadows().add(viewOf(guideSoldiers_[rank], Stance::Attack));
                shadow.setPosition(plan_.army + Cell{column, row}.corner());
                shadow.setLevelVisible(false);
                shadow.setOpacity(80);
                shadows_.emplace_back(Cell{column, row}, shadow);
            }
    editor_.onNotice = {this, &PhaseLesson::notice};
    editor_.onChanged = {this, &PhaseLesson::addArrow};
    after(1.3, [this] { addArrow(); }); // when the list has come to rest
}

void PhaseLesson::notice(FormationEditor::Notice notice)
{
    if (notice == FormationEditor::Notice::DragStarted)
        guideController().removeGuideArrow();
    else if (notice == FormationEditor::Notice::TouchOver)
        addArrow();
}

std::vector<Cell> PhaseLesson::uncoveredCells(size_t rank) const
{
    // Any unit on a cell counts as covering it, not just the soldier meant for this rank. The
    // order matters, because showDrag takes the first cell as its goal.
    std::vector<Cell> cells;
    for (const int column : {outerColumnOf(rank), outerColumnOf(rank) - 1})
        for (int row = 0; row < gridNH; ++row)
            if (!editor_.draft().board().unitAt(Grid::Army, {column, row}))
                cells.push_back({column, row});
    return cells;
}

void PhaseLesson::addArrow()
{
    // showDrag makes a new ring for each whole-column goal, so the old one has to go first or
    // rings would pile up. It also must not stay behind when the next hint is a single cell or the
    // start button.
    if (goal_)
        goal_->remove();
    for (const auto& [cell, shadow] : shadows_)
        shadow->setVisible(!editor_.draft().board().unitAt(Grid::Army, cell));

    for (size_t rank = 0; rank < guideSoldiers_.size(); ++rank) {
        const std::vector<Cell> uncovered = uncoveredCells(rank);
        // The rank's own soldier is tried first, then the other kind, so that the lesson goes on
        // when one kind has run out. `1 - rank` works only while there are exactly two kinds.
        for (const Piece& soldier : {guideSoldiers_[rank], guideSoldiers_[1 - rank]})
            if (!uncovered.empty() && editor_.list().cardOf(soldier))
                return showDrag(soldier, uncovered);
    }
    guideController().addArrow({.node = startButton_.parent(),
                                .pos = startButton_.position() + Point{8, 0.2f * startButton_.height()},
                                .step = {GuideType::firstTrainingStage}});
}

void PhaseLesson::showDrag(const Piece& soldier, const std::vector<Cell>& uncovered)
{
    // A whole column is offered only if enough soldiers are left to fill one. The open cells are
    // counted over both columns of the rank.
    const bool isLine = editor_.draft().left(soldier) >= gridNH && std::ssize(uncovered) >= gridNH;
    // Rows run from 0 to gridNH - 1, so row gridNH lies just past the column and stands for the
    // column as a whole.
    const Cell goal{uncovered.front().column, isLine ? gridNH : uncovered.front().row};

    auto carried = create<Node>();
    FightMatrix& figure = carried->add(create<FightMatrix>(soldier, Stance::Attack));
    figure.setPosition(figure.area().center() * -1);
    Node& effect = figure.add(create<Node>());
    const std::string words =
        isLine ? ConfigHelp::getTipStr("guide_drag_line") : ConfigHelp::getTipStr("guide_drag_single");
    Node& label = effect.add(addGuideKuang(words));
    label.setAnchor(1, 0.5f);
    label.setPosition(-gridCW, gridCH / 2.0f);
    // Places are relative to the goal row gridNH: a soldier for row 0 sits gridNH cells from the
    // carried figure, one for row gridNH - 1 a single cell. Cells that are already covered get no
    // figure.
    for (const Cell& cell : uncovered)
        if (isLine && cell.column == goal.column)
            effect.add(viewOf(soldier, Stance::Attack)).setPosition(Cell{0, cell.row - gridNH}.corner());
    const auto showArrival = [&figure, &effect](int hasFaded) {
        effect.setVisible(!hasFaded);
        figure.setCanUseHandle(hasFaded);
    };
    // Starts with the words and the extra soldiers hidden; the callback shows them when it passes
    // 0.
    showArrival(1);

    // The hand hides the place, and is gone as soon as he drags; many let go below it.
    editor_.letFillColumns(isLine);
    if (isLine)
        markGoal(plan_.box(soldier, goal).center());

    Node& tools = editor_.ui().child("tools");
    // The card is dereferenced unchecked: addArrow calls here only after cardOf has found one.
    // `carried` is handed over last, since its children are still being set up above.
    guideController().addArrow(
        {.node = tools,
         .pos = tools.toLocal(editor_.list().cardOf(soldier)->worldBox().center()) + Point{0, 20},
         .step = {GuideType::firstTrainingStage},
         .finger = GuideFinger{.start_pos = {0, -20},
                               .end_pos = editor_.boardView().toWorld(plan_.box(soldier, goal).center()),
                               .end_callback = {figure, showArrival},
                               .followNode = std::move(carried)}});
}

void PhaseLesson::markGoal(Point place)
{
    // The ring shares the layer of the shadows but is not listed in `shadows_`, so addArrow's loop
    // does not touch it and only `goal_` leads back to it.
    Sprite& ring = editor_.boardView().shadows().add(create<Sprite>("guide_ring.png"));
    ring.setPosition(place);
    ring.run(forever(sequence(scaleTo(0.5, 0.6f), scaleTo(0.5, 0.75f))));
    goal_ = ring;
}

} // namespace qv::formation

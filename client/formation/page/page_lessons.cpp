/*
 * Two lessons that lead a player through the page of the defence. DefenceLesson follows the
 * tutorial's steps in the guide controller and moves on when the editor notices a drag, a placed
 * unit or a returned one. KeyLesson keeps its step in the player's record, so it can start in the
 * overview, go on in the page and end after a save. Both work by checking the current step first,
 * so calls that come at another step change nothing.
 */
#include "client/formation/page/page_lessons.h"

#include "client/battle/view/fight_item_view.h"
#include "client/formation/board_view.h"
#include "client/formation/fight_matrix.h"
#include "client/guide/models/guide_controller.h"
#include "client/guide/models/hole_signs.h"
#include "client/guide/models/hole_step.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_help.h"

namespace qv::formation
{

using namespace action;
using ConfigHelp::getTipStr;

// --- DefenceLesson ----------------------------------------------------------------------------------------

namespace
{
// The finger's path ends at y = (4 + 1) * gridCH on the board, halfway across the column of
// buildings.
constexpr int goalRow = 4;
} // namespace

bool DefenceLesson::isDue()
{
    return std::ranges::any_of(
        std::array{GuideType::dragTower, GuideType::dropTower, GuideType::confirmDefence, GuideType::toArms},
        [](int64_t step) { return guideController().isInStep(step); });
}

void DefenceLesson::confirmed()
{
    // Saves outside this step pass through here too and must not move the guide.
    if (!guideController().isInStep(GuideType::confirmDefence))
        return;
    // Moves on twice: past the confirmation and past the step after it, for which the player does
    // nothing here.
    guideController().doGuideHandle();
    guideController().doGuideHandle();
    guideController().removeGuideArrow();
}

void DefenceLesson::init()
{
    editor_.isGuided = true;
    editor_.onNotice = {this, &DefenceLesson::notice};
    page_.setVisible("btn_leave", false);
    // The other steps of isDue still get a guided editor without a way to leave, but not the drag
    // lesson.
    if (guideController().isInStep(GuideType::dragTower))
        begin();
}

void DefenceLesson::begin()
{
    editor_.list().showTab(Tab::Items);
    editor_.list().lockTabs({Tab::Heroes, Tab::Soldiers, Tab::Items});
    editor_.ui().setVisible("right_tool", false);
    page_.setVisible("btn_save", false);
    page_.setVisible("def_save_cont", false);

    const std::vector<StockEntry> buildings = editor_.draft().offer(Piece::Kind::Building);
    // With no building in stock there is nothing to drag, so both steps are passed at once.
    // dragStarted has to go first, because buildingPlaced does nothing outside dropTower.
    if (buildings.empty()) {
        dragStarted();
        return buildingPlaced();
    }
    addSilhouettes(buildings.front().piece);
    page_.setText("ttf_desc", getTipStr("guide_1033"));
    after(1.3, [this] { guideArrow(); }); // when the list has come to rest
}

void DefenceLesson::addSilhouettes(const Piece& building)
{
    const Rect column = editor_.boardView().boxOf(Grid::Buildings);
    silhouettes_ = editor_.boardView().shadows().add(create<Node>());
    silhouettes_->setName("mask_build");
    // Stacks copies from the top down as long as a whole one fits. If gridNH were 10 and the
    // building 3 high, they would stand at rows 7, 4 and 1, and row 0 would stay bare.
    for (int row = gridNH - building.height; row >= 0; row -= building.height) {
        FightItemView& silhouette = silhouettes_->add(viewOf(building, Stance::Defence));
        silhouette.setLevelVisible(false);
        silhouette.setPosition(Point{column.x, column.y} + Cell{0, row}.corner());
    }
    silhouettes_->setOpacity(128);
    silhouettes_->run(forever(sequence(fadeTo(2, 30), fadeTo(2, 128))));
}

// A building that goes back to the list brings the arrow again, since dragStarted took it away.
void DefenceLesson::notice(FormationEditor::Notice notice)
{
    if (notice == FormationEditor::Notice::DragStarted)
        dragStarted();
    else if (notice == FormationEditor::Notice::Placed)
        buildingPlaced();
    else if (notice == FormationEditor::Notice::Returned)
        guideArrow();
}

void DefenceLesson::guideArrow()
{
    const std::vector<StockEntry> buildings = editor_.draft().offer(Piece::Kind::Building);
    const NodeIconView* card = buildings.empty() ? nullptr : editor_.list().cardOf(buildings.front().piece);
    // Without a card there is no place to start from, and without silhouettes the lesson has not
    // begun or its building already stands.
    if (!card || !silhouettes_)
        return;
    // Moved into the arrow below. The reference `block` stays good, as the move hands over the
    // pointer and not the node.
    auto carried = create<Node>();
    FightMatrix& block = carried->add(create<FightMatrix>(buildings.front().piece, Stance::Defence));
    // Puts the middle of the block at the origin of `carried`, so that the finger holds it by its
    // centre.
    block.setPosition(block.area().center() * -1);
    block.setCanUseHandle(true);
    BoardView& board = editor_.boardView();
    // The number serves as a flag: 0 makes the block unusable and flashes the column, another
    // value makes it usable again.
    const auto showArrival = [&block, &board](int hasFaded) {
        block.setCanUseHandle(hasFaded);
        if (!hasFaded)
            board.flash(Grid::Buildings);
    };

    const Rect column = board.boxOf(Grid::Buildings);
    Node& tools = editor_.ui().child("tools");
    guideController().addArrow(
        {.node = tools,
         .pos = tools.toLocal(card->worldBox().center()) + Point{0, 20},
         .step = {GuideType::dragTower, GuideType::dropTower},
         .finger = GuideFinger{.start_pos = {0, -20},
                               .end_pos = board.toWorld({column.center().x, (goalRow + 1.0f) * gridCH}),
                               .end_callback = {block, showArrival},
                               .followNode = std::move(carried)}});
}

void DefenceLesson::dragStarted()
{
    guideController().stepManage(GuideType::dragTower);
    // stepManage decides whether the guide moves on. Arrow and column change when dropTower has
    // been reached, so a drag at a later step has no effect.
    if (!guideController().isInStep(GuideType::dropTower))
        return;
    guideController().removeGuideArrow();
    editor_.boardView().flash(Grid::Buildings);
}

void DefenceLesson::buildingPlaced()
{
    if (!guideController().isInStep(GuideType::dropTower))
        return;
    // There are none when the stock was empty from the start.
    if (silhouettes_)
        silhouettes_->remove();
    page_.setText("ttf_desc", "");
    // Hidden since begin(), so the defence could not be saved before a building stood.
    Node& confirm = page_.child("btn_save");
    confirm.setVisible(true);
    guideController().doGuideHandle();
    guideController().addArrow({.node = confirm,
                                .pos = {confirm.width() / 2, 0.7f * confirm.height()},
                                .step = {GuideType::confirmDefence}});
}

// --- KeyLesson --------------------------------------------------------------------------------------------

namespace
{

// A reference into the player's record: assigning to the result is what moves the guide on.
int& keyStep() { return ownPlayer().arrayNotProductGuideStep; }

/// Only that button can be touched, above all windows. Its own has yet to open.
void leadTo(Node& button, const std::string& words = {})
{
    const auto decorate = [words](Node& signs, Rect hole) {
        pointAtHole(signs, hole);
        if (!words.empty())
            noteBeside(signs, hole, words);
    };
    // Looks again every 0.2 seconds while something lies over the button, and cuts the hole once
    // it is free.
    button.after(0.2, [&button, decorate, words] {
        if (isCovered(button)) // by a question
            return leadTo(button, words);
        showHole({.target = button, .endsFromOutside = true, .decorate = decorate}, getRunningScene());
    });
}

} // namespace

void KeyLesson::checkArrayNotProductGuide(Node& editButton)
{
    if (keyStep() == KeyGuide::atOverview)
        leadTo(editButton);
}

void KeyLesson::followedToPage()
{
    // Steps forward from the overview alone, so opening the page at another time neither starts
    // the guide nor sets it back.
    if (keyStep() == KeyGuide::atOverview)
        keyStep() = KeyGuide::atPage;
}

bool KeyLesson::isDue() { return keyStep() == KeyGuide::atPage || keyStep() == KeyGuide::filling; }

bool KeyLesson::endsInCity()
{
    // Has an effect besides its answer: the first call after the guide has finished resets the
    // step to 0, and a second call gives false.
    if (keyStep() != KeyGuide::finished)
        return false;
    keyStep() = 0; // later saves lead back to the overview again
    return true;
}

void KeyLesson::init()
{
    // A page opened again while the step is `filling` skips the explanation of the count.
    if (keyStep() == KeyGuide::atPage)
        explainCount();
    else
        awaitFullDefence();
}

void KeyLesson::explainCount()
{
    constexpr double entrance = 1.1, patience = 4;
    const auto explain = [](Node& signs, Rect hole) {
        signs.add(addGuideAperture(0.5f)).setPosition(hole.center());
        noteBeside(signs, hole, getTipStr("yindao_1018"));
    };
    // The step is checked again, as it may have changed while the explanation stood.
    const auto goOn = [this] {
        if (keyStep() == KeyGuide::atPage)
            awaitFullDefence();
    };
    after(entrance, [this, explain, goOn] {
        showHole({.target = page_.child("def_save_cont"),
                  .veil = HoleStep::Veil::none,
                  .touch = HoleStep::Touch::explains,
                  .endsAfter = patience,
                  .decorate = explain,
                  .onTouched = {this, goOn}},
                 getRunningScene());
    });
}

void KeyLesson::awaitFullDefence()
{
    // Has to be set before the check below, which returns at once in another step.
    keyStep() = KeyGuide::filling;
    page_.setText("ttf_desc", getTipStr("yindao_1017"));
    checkArrayCanProductGuide(isFull_); // he may have filled it while the count was explained
}

void KeyLesson::checkArrayCanProductGuide(bool isFull)
{
    // Kept before the guard, because counts also arrive while the explanation is showing, and
    // awaitFullDefence needs the latest one.
    isFull_ = isFull;
    if (!isFull || keyStep() != KeyGuide::filling)
        return;
    // Set before leading to the button, so that further counts do not open a second hole. A
    // defence that is thinned out afterwards does not turn the guide back.
    keyStep() = KeyGuide::finished;
    page_.setText("ttf_desc", "");
    leadTo(page_.child("btn_save"), getTipStr("yindao_1019"));
}

} // namespace qv::formation

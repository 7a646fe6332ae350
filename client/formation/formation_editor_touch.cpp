#include "client/formation/board_view.h"
#include "client/formation/fight_matrix.h"
#include "client/formation/formation_editor.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/kit/tutor.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_help.h"
#include "engine/host/host.h"
#include "engine/store/key_value_store.h"
#include "engine/ui/zoom_view.h"

// Fingers on the board: they are handed to the gesture, and what it foresees is shown.
namespace qv::formation
{

using SoundTypeQV::QUORVALE_EFFECT;
using State = EditorGesture::State;
using Outcome = EditorGesture::Outcome;

namespace
{

constexpr int holdTimer = 1;
constexpr int handDepth = 10;

/// A mouse holds a piece by its middle. A finger would hide it there, so it holds it from below.
Point gripOn(const Piece& piece)
{
    if (theHost().isDesktop())
        return {piece.size().width / 2, piece.size().height / 2};
    return {gridCW, piece.height > 1 ? 0.0f : -gridCH};
}

Tab tabOf(const Piece& piece)
{
    if (piece.grid() == Grid::Army)
        return piece.isHero() ? Tab::Heroes : Tab::Soldiers;
    return piece.isBuilding() ? Tab::Items : Tab::Guild;
}

} // namespace

Point FormationEditor::onField(Point finger) const { return field_->toLocal(finger); }

bool FormationEditor::boardPressed(const Touch& touch)
{
    if (hand_ || gesture_.state() == State::Filling)
        return false;
    if (finger_) { // a second one: they pinch, and the first has meant nobody
        gesture_.unselect();
        endInspection();
        abortGesture();
        return false;
    }
    finger_ = touch.finger;
    const Point at = onField(touch.at);
    gesture_.press(at, !isGuided);

    const auto isOn = [&](Grid grid) { return own_->boxOf(grid).contains(at); };
    const bool edits = isOn(Grid::Army) || isOn(Grid::Guild) || isOn(Grid::Buildings);
    baseScroll_->setTouchable(!edits && !tutorial().isInGuide());

    if (std::exchange(isCardChosen_, false) && edits && !gesture_.selected())
        TipLayer::playTipCode(list_.tab() == Tab::Heroes  ? "fight_embattle_hero"
                              : list_.tab() == Tab::Items ? "fight_embattle_building"
                                                          : "fight_embattle_soldiers");
    inspectAt(at);
    if (gesture_.state() == State::Pressing)
        after(
            EditorGesture::holdSeconds, [this] { lift(); }, holdTimer);
    else if (gesture_.state() == State::Lifting)
        lift();
    showGesture();
    return true;
}

void FormationEditor::inspectAt(Point at)
{
    endInspection();
    if (const PlacedUnit* own = gesture_.selected()) {
        if (!isGuided && list_.tab() != tabOf(own->piece))
            list_.showTab(tabOf(own->piece));
        inspect({own->piece});
    } else if (const PlacedUnit* enemy = opponent_ ? opponent_->plan.unitAt(opponent_->board, at) : nullptr) {
        opponent_->view->select(enemy->key);
        inspect({enemy->piece, true});
    }
}

void FormationEditor::lift()
{
    gesture_.hold();
    if (gesture_.state() != State::Lifting)
        return;
    QUORVALE_EFFECT(SoundTypeQV::sec3);
    showGesture();
}

bool FormationEditor::pull(const Piece& piece, Point finger)
{
    isCardChosen_ = false;
    if (piece.isHero() && draft_.isHeroFull())
        TipLayer::playTipCode("few_tip_1001");
    if (finger_)
        return false;
    gesture_.carry(piece, onField(finger), gripOn(piece));
    if (gesture_.state() != State::Carrying)
        return false;
    QUORVALE_EFFECT(SoundTypeQV::sec3);
    if (piece.isSoldier() && draft_.left(piece) > 1)
        own_->showFillBands(piece.grid());
    showGesture();
    onNotice(Notice::DragStarted);
    return true;
}

void FormationEditor::follow(Point finger)
{
    const bool isPressing = gesture_.state() == State::Pressing;
    gesture_.moveTo(onField(finger));
    if (isPressing && gesture_.state() == State::Lifting) {
        stopActionsByTag(holdTimer);
        lift();
    }
    if (gesture_.state() != State::Idle)
        showGesture();
}

void FormationEditor::letGo()
{
    const EditorGesture::Preview drop = gesture_.preview();
    const Outcome outcome = gesture_.commit();
    if (outcome == Outcome::Returned) {
        using namespace action;
        const NodeIconView* card = list_.cardOf(drop.piece);
        const Point home = card ? toLocal(card->worldBox().center()) : hand_->position();
        std::exchange(hand_, {})->run(sequence(moveTo(0.1, home), removeSelf()));
    } else if (outcome != Outcome::Nothing) {
        changed(drop.isLine ? std::nullopt : drop.inHand);
    }
    if (outcome != Outcome::Nothing) {
        QUORVALE_EFFECT(SoundTypeQV::sec4);
        endInspection();
    }
    if ((outcome == Outcome::Placed || outcome == Outcome::Filled) && drop.piece.isSoldier() &&
        !tutorial().isInGuide())
        teachColumns(drop);
    abortGesture();

    if (outcome == Outcome::Returned)
        onNotice(Notice::Returned);
    else if (outcome == Outcome::Placed || outcome == Outcome::Filled)
        onNotice(outcome == Outcome::Placed ? Notice::Placed : Notice::Filled);
    onNotice(Notice::TouchOver);
}

/// Who adds a single soldier is told how to place many, until he has done so once.
void FormationEditor::teachColumns(const EditorGesture::Preview& drop)
{
    constexpr const char* known = "fillsColumns";
    constexpr float tutorScale = 0.22f, bubbleScale = 0.75f, bubbleEdge = 66, bubbleMiddle = 44;
    const bool isFromList = drop.inHand.has_value(); // else from an arrow
    if (drop.isLine && isFromList) {
        theStore().setFlag(known, true);
        NodeTool::remove(columnLesson_);
    } else if (drop.cells.size() == 1 && draft_.left(drop.piece) > 1 && !columnLesson_ &&
               !theStore().flag(known)) {
        const Rect lastTab = ui_.child("btn_4").worldBox();
        Node& lesson = add(create<Node>(), handDepth - 1);
        lesson.setPosition(toLocal({lastTab.right(), lastTab.y}));
        lesson.add(addOtherGuider()).setScale(tutorScale);
        LoadedLayout bubble =
            addOtherGuideDialog({.text = ConfigHelp::getTipStr("fight_fill_column"), .playIntro = true});
        Node& words = bubble.addTo(lesson);
        words.setPosition(bubbleEdge, bubbleMiddle);
        words.setScale(bubbleScale);
        columnLesson_ = lesson;
    }
}

void FormationEditor::touchLost()
{
    const bool wasCarrying = gesture_.state() == State::Carrying;
    abortGesture();
    if (!running()) // it has left the screen under the finger
        return;
    if (wasCarrying)
        onNotice(Notice::Returned);
    onNotice(Notice::TouchOver);
}

bool FormationEditor::takeBack()
{
    const bool isHolding = gesture_.state() != State::Idle;
    if (isHolding) {
        touchLost();
        endInspection();
    }
    return list_.closeFilter() || isHolding;
}

/// Also tidies up after a gesture that has come to its end.
void FormationEditor::abortGesture()
{
    gesture_.abort();
    finger_.reset();
    stopActionsByTag(holdTimer);
    baseScroll_->setTouchable(!tutorial().isInGuide());
    own_->showFillBands({});
    showGesture();
}

void FormationEditor::showGesture()
{
    const EditorGesture::Preview preview = gesture_.preview();
    const PlacedUnit* selected = gesture_.selected();
    own_->showPreview(preview);
    own_->select(selected && !preview.lifted ? selected->key : 0);
    own_->showArrows(finger_ ? std::vector<EditorGesture::Arrow>() : gesture_.arrows());
    const bool hasBin = selected && !finger_ && !isGuided;
    deleteButton_.setShown(hasBin);
    if (columnLesson_)
        columnLesson_->setVisible(!hasBin); // it stands at the same place
    showHand(preview);

    const size_t reserved = gesture_.state() == State::Filling ? preview.cells.size() : 0;
    if (std::exchange(reserved_, reserved) != reserved)
        list_.refresh(preview.piece, static_cast<int64_t>(reserved));
}

void FormationEditor::showHand(const EditorGesture::Preview& preview)
{
    if (!preview.inHand) {
        if (hand_)
            hand_->remove();
        return;
    }
    if (!hand_) {
        hand_ = add(create<FightMatrix>(preview.piece, draft_.board().stance()), handDepth);
        if (preview.lifted)
            hand_->showReach();
        onInspect(std::nullopt); // the card would hide the field; the marks of counters stay
    }
    hand_->setScale(baseScroll_->zoom());
    hand_->setPosition(toLocal(field_->toWorld(*preview.inHand)));
    hand_->setCanUseHandle(preview.cells.empty());
    if (preview.cells.empty() || preview.isLine)
        hand_->setSeat({});
    else
        hand_->setSeat(plan_.origin(preview.piece.grid()) + preview.cells.front().corner() - *preview.inHand);
}

} // namespace qv::formation

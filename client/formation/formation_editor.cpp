#include "client/formation/formation_editor.h"

#include "client/army/army.h"
#include "client/battle/models/battle_model.h"
#include "client/formation/board_view.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/player/game_user.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_help.h"
#include "engine/host/host.h"
#include "engine/scene/stage.h"
#include "engine/ui/zoom_view.h"

// The screen and its controls. What a finger does on the board stands in formation_editor_touch.cpp.
namespace qv::formation
{

using ConfigHelp::getTipStr;
using SoundTypeQV::QUORVALE_EFFECT;

namespace
{

enum { Field, Fingers, Controls };

constexpr Size fieldSize{1280, gridNH* gridCH};
constexpr float aboveControls = 180, belowMiddle = 225; // the field's lower edge
constexpr int64_t spriteSoldier = 20111;                // fights nobody

void sayTwinIsInUse(int kindKey)
{
    TipLayer::play(formatText(getTipStr("trial_same_hero"), getTipStr(kindKey)));
}

} // namespace

Ui loadWithinCutouts(std::string_view layout)
{
    const Size screen = theStage().size();
    const float cutout = GlobalLiuHaiW();
    Ui ui = Layout::loadLayer(layout, {screen.width - 2 * cutout, screen.height});
    ui.root().setPosition(ui.root().position() + Point{cutout, 0});
    return ui;
}

FormationEditor::FormationEditor(Options options)
    : draft_(options.stance, options.guildColumns, std::move(options.stock)),
      plan_(options.plan),
      ui_(loadWithinCutouts("fight_world/embattle/Layer_Editor")),
      list_(ui_, draft_, options.list, listListener()),
      slots_(ui_, options.list.countsItems,
             {[this](size_t slot) { slotPressed(slot); }, [this](size_t slot) { slotTapped(slot); }}),
      sideBar_(ui_,
               {{this, &FormationEditor::clean}, options.save, options.read, options.reset, options.cancel}),
      deleteButton_(ui_, [this] { removeSelected(); }),
      place_(options.place)
{
}

void FormationEditor::init()
{
    setSize(theStage().size());
    baseScroll_ = &add(create<ZoomView>(size()), Field);
    baseScroll_->setPosition(area().center());
    baseScroll_->setContentSize(size());
    baseScroll_->setZoomLimits(1, 1.5f);
    baseScroll_->setBounces(false);
    baseScroll_->setTouchable(!tutorial().isInGuide());
    gesture_.liftsByPulling = theHost().isDesktop();
    field_ = &baseScroll_->content().add(create<Node>());
    field_->setPosition((width() - fieldSize.width) / 2, std::max(aboveControls, height() / 2 - belowMiddle));
    setPlace(place_);
    own_ = &field_->add(create<BoardView>(draft_.board(), plan_, true), 2);
    own_->setName("own");

    const auto ofGesture = [this](auto handle) {
        return [this, handle](const Touch& touch) {
            if (touch.finger == finger_)
                handle(touch);
        };
    };
    add(create<Node>(), Fingers)
        .listen(TouchListener{.began = [this](const Touch& touch) { return boardPressed(touch); },
                              .moved = ofGesture([this](const Touch& touch) { follow(touch.at); }),
                              .ended = ofGesture([this](const Touch&) { letGo(); }),
                              .cancelled = ofGesture([this](const Touch&) { touchLost(); }),
                              .swallow = false,
                              .allFingers = true});

    ui_.addTo(*this, Controls);
    Node& bar = ui_.child("tools_bg");
    bar.listen(
        TouchListener{.began = [&bar](const Touch& touch) { return bar.worldBox().contains(touch.at); }});
    ui_.setVisible("buff", draft_.board().stance() == Stance::Attack && BattleModel::isBuffVisible());
    slots_.show(draft_.items());
}

// Toasts stand above the field meanwhile, which he looks at.
void FormationEditor::onEnter() { TipLayer::keepAt(getRunningScene(), 0.86f); }

void FormationEditor::onExit() { TipLayer::keepAt(getRunningScene(), 0.5f); }

void FormationEditor::joinEntrance(SlideIn& entrance)
{
    entrance.add(ui_.child("tools"), {0, -height() / 2});
    entrance.add(ui_.child("right_tool"), {width() / 2, 0});
    own_->landByKinds();
    if (opponent_)
        opponent_->view->landByKinds();
}

// --- the formation ----------------------------------------------------------------------------------------

void FormationEditor::load(const StoredFormation& stored)
{
    abortGesture();
    endInspection();
    FormationCodec::load(draft_, stored);
    changed();
}

StoredFormation FormationEditor::store()
{
    abortGesture();
    return FormationCodec::store(draft_);
}

void FormationEditor::restock(FormationStock stock)
{
    draft_.restock(std::move(stock));
    changed();
}

void FormationEditor::clean()
{
    QUORVALE_EFFECT(SoundTypeQV::sec4);
    load({});
}

void FormationEditor::removeSelected()
{
    if (const PlacedUnit* unit = gesture_.selected()) {
        QUORVALE_EFFECT(SoundTypeQV::sec24);
        draft_.remove(unit->key);
    }
    endInspection();
    changed();
}

void FormationEditor::changed(std::optional<Point> letGoAt)
{
    own_->show(draft_.board(), letGoAt);
    slots_.show(draft_.items());
    reserved_ = 0;
    list_.refresh();
    showGesture();
    onChanged();
}

// --- the other side ---------------------------------------------------------------------------------------

void FormationEditor::showOpponent(FormationBoard board, BoardPlan plan)
{
    endInspection();
    if (opponent_)
        opponent_->view->remove();
    BoardView& view = field_->add(create<BoardView>(board, plan, false), 1);
    view.setName("opponent");
    opponent_ = {std::move(board), plan, &view};
}

void FormationEditor::setPlace(FieldPlace place)
{
    if (scenery_)
        scenery_->remove();
    place_ = place;
    scenery_ = field_->add(create<FieldScenery>(place));
}

// --- looking at things ------------------------------------------------------------------------------------

void FormationEditor::inspect(Subject subject)
{
    QUORVALE_EFFECT(SoundTypeQV::sec6);
    if (opponent_) {
        const Piece* piece = std::get_if<Piece>(&subject.what);
        const bool isFighter = piece && piece->grid() == Grid::Army && piece->id != spriteSoldier;
        const int64_t id = isFighter ? piece->id : 0;
        own_->markCounters(subject.isEnemy ? id : 0);
        opponent_->view->markCounters(subject.isEnemy ? 0 : id);
    }
    onInspect(std::move(subject));
}

void FormationEditor::endInspection()
{
    list_.unlight();
    if (opponent_) {
        own_->markCounters(0);
        opponent_->view->markCounters(0);
        opponent_->view->select(0);
    }
    onInspect(std::nullopt);
}

void FormationEditor::unselect()
{
    gesture_.unselect();
    if (opponent_)
        opponent_->view->select(0);
    showGesture();
}

// --- the list and the slots -------------------------------------------------------------------------------

ToolsList::Listener FormationEditor::listListener()
{
    return {.tabChosen = [this] { tabChosen(); },
            .pressed = [this](const ToolsList::Tool& tool) { return toolPressed(tool); },
            .tapped =
                [this](const ToolsList::Tool& tool) {
                    if (const auto* item = std::get_if<BattleItem>(&tool))
                        itemTapped(*item);
                    else
                        isCardChosen_ = true;
                },
            .pulled = [this](const Piece& piece, Point finger) { return pull(piece, finger); },
            .carried = [this](Point finger) { follow(finger); },
            .dropped = [this](bool isCancelled) { isCancelled ? touchLost() : letGo(); }};
}

/// A beginner is shown where the things of a tab belong.
void FormationEditor::tabChosen()
{
    if (!BattleModel::getIsLightDraw())
        return;
    if (list_.tab() != Tab::Items) {
        own_->flash(list_.tab() == Tab::Guild ? Grid::Guild : Grid::Army);
    } else if (draft_.board().stance() == Stance::Defence) {
        own_->flash(Grid::Buildings);
    } else {
        Node& light = ui_.child("mask_buff_light");
        light.stopAllActions();
        light.setOpacity(0);
        light.run(action::sequence(action::show(), action::fadeIn(0.6), action::fadeOut(0.6)));
    }
}

bool FormationEditor::toolPressed(const ToolsList::Tool& tool)
{
    if (finger_)
        return false;
    unselect();
    if (const auto* item = std::get_if<BattleItem>(&tool)) {
        if (draft_.items().isLocked(*item))
            sayTwinIsInUse(1504);
        inspect({*item});
        return true;
    }
    const StockEntry& entry = std::get<StockEntry>(tool);
    if (refuses(entry))
        return false;
    inspect({entry.piece});
    return true;
}

/// Tells why a hero cannot come, or offers what would bring him.
bool FormationEditor::refuses(const StockEntry& entry)
{
    if (entry.absence == Absence::Dead && onRevive)
        onRevive(entry.piece);
    else if (entry.absence == Absence::Dead)
        offerRevival(ownPlayer().getHeroInfo(entry.piece.id)->getBid());
    else if (entry.absence == Absence::DeadForGood)
        TipLayer::playTipCode("trial_cannot_reborn");
    else if (draft_.isLocked(entry.piece))
        sayTwinIsInUse(1310);
    else if (entry.absence == Absence::AtHome)
        TipLayer::playTipCode("xs_1017");
    else if (entry.absence == Absence::OnBounty)
        TipLayer::playTipCode("xs_1016");
    else
        return false;
    return true;
}

void FormationEditor::itemTapped(const BattleItem& item)
{
    if (const std::optional<size_t> slot = draft_.items().slotOf(item.id))
        return slotTapped(*slot);
    QUORVALE_EFFECT(SoundTypeQV::sec4);
    draft_.items().put(item);
    draft_.items().restock(draft_.stock().items); // the stock may have changed under the finger
    changed();
}

void FormationEditor::slotPressed(size_t slot)
{
    unselect();
    if (const std::optional<BattleItem> item = draft_.items()[slot]) {
        list_.showTab(Tab::Items);
        inspect({*item});
    }
}

void FormationEditor::slotTapped(size_t slot)
{
    if (tutorial().isInGuide()) // his soldiers win alone
        return;
    QUORVALE_EFFECT(draft_.items()[slot] ? SoundTypeQV::sec4 : SoundTypeQV::sec6);
    endInspection();
    draft_.items().empty(slot);
    if (list_.tab() != Tab::Items)
        list_.showTab(Tab::Items);
    changed();
}

} // namespace qv::formation

/*
 * Draws the controls of the layout editor and turns presses into changes of the LayoutHand that
 * the map owns. Button presses go through onPress(), which runs the change and then has the map
 * show itself, so that map and controls follow the hand together. mode_ decides which panels are
 * seen; it starts as Loading, in which nothing can be drawn out of the list. Dragging a building
 * out of the list takes its own path, from listenToList() to the map's addNewBuild(), dragged()
 * and dropped(). Saving and leaving settle the hand first and judge the draft after that.
 */
#include "client/city/layouts/single_city_ui_view.h"

#include "client/channel/rpc_city.h"
#include "client/city/building/build_card.h"
#include "client/city/layouts/single_city_thumbnail_view.h"
#include "client/city/menu/menu_button.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_help.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"

#include <algorithm>

namespace qv
{

using namespace action;
using ConfigHelp::getTipStr;

namespace
{

constexpr float itemPitch = 120, listMargin = 10;
// Empty slots are laid up to this number, however few buildings are left to place.
constexpr size_t leastSlots = 13;
constexpr float buttonsUp = 206, buttonsDown = -150, besideRowButton = 66;
constexpr double buttonsSlide = 0.15, panelSlide = 0.2;

// `picture` is the number in the arrow's file name and `step` counts tiles: btn_right moves by {1,
// 0} and shows edit_city_btn_move_2.png, or edit_city_btn_move_unable_2.png while that step is not
// possible.
constexpr struct {
    std::string_view button;
    int picture;
    TileXY step;
} arrows[] = {
    {"btn_up", 1, {0, -1}}, {"btn_right", 2, {1, 0}}, {"btn_left", 3, {-1, 0}}, {"btn_down", 4, {0, 1}}};

// Only the look depends on this; the handlers of btn_1 and btn_save test the draft again before
// they act.
Button::Look lookOf(bool isAble) { return isAble ? Button::Look::Normal : Button::Look::Disabled; }

} // namespace

SingleCityUIView::SingleCityUIView(SingleCityThumbnailView& map)
    : map_(map), ui(Layout::loadLayer("edit_city/Layer_City_Home_View"))
{
    setSize(theStage().size());
    ui.addTo(*this);
    GlobalLiuHaiMove(ui.child("left_edge"));
    for (const char* atRight : {"btn_save", "not_saved"})
        GlobalLiuHaiMove(ui.child(atRight), true);
    ui.setText("Text_1", concat(getTipStr(3475), " ", hand().draft().index()));
    ui.setText("btn_save", getTipStr(hand().draft().isUseCity() ? 3470 : 1497));
    onPress("btn_save", [this] { save(); });
    initSetBtn();
    initMoveBtn();
    initFloatingButtons();
    listenToList();
    for (const char* panel : {"bg", "bg_move"}) // the map lies behind them
        ui.child(panel).listen(TouchListener{.began = [node = &ui.child(panel)](const Touch& touch) {
            return node->worldBox().contains(touch.at);
        }});
    // Back first ends MovingAll or CleanView, and closes the editor only from the other modes. In
    // CleanView the whole layer is hidden, so no button is there to end it.
    listen(KeyListener{.released = [this](Key key) {
        if (key != Key::Back)
            return false;
        if (mode_ == Mode::MovingAll || mode_ == Mode::CleanView)
            enter(Mode::Editing);
        else
            leave();
        return true;
    }});
    show();
}

LayoutHand& SingleCityUIView::hand() const { return map_.hand(); }

// The map is held by a Ref and tested after change(), because a press may close the editor: btn_5
// leads through leave() to close(), and then there is nothing left to show. For the same reason
// nothing after change() may use `this`.
void SingleCityUIView::onPress(std::string_view button, std::function<void()> change)
{
    ui.onTap(button, [map = Ref(&map_), change = std::move(change)] {
        change();
        if (map)
            map->show();
    });
}

void SingleCityUIView::initSetBtn()
{
    onPress("btn_set", [this] { slideSidePanel(true); });
    onPress("btn_side", [this] { slideSidePanel(false); });
    onPress("btn_5", [this] { leave(); });
    onPress("btn_2", [this] { enter(Mode::MovingAll); });
    onPress("btn_4", [this] { enter(Mode::CleanView); });
    onPress("btn_1", [this] {
        if (!hand().draft().placed().empty())
            hand().removeAllBuilds();
    });
    // Settling comes first, so that delete mode does not begin with a building still lifted. The
    // mode stays on until the button is pressed again or a finger comes down on the list.
    onPress("btn_3", [this] {
        hand().settle();
        hand().isDelete = !hand().isDelete;
    });
}

void SingleCityUIView::initMoveBtn()
{
    for (const auto& arrow : arrows) {
        ui.child(arrow.button).setRotation(45); // the ground's axes run aslant
        onPress(arrow.button, [this, step = arrow.step] { hand().moveAllBuilds(step); });
    }
    onPress("btn_sure", [this] { enter(Mode::Editing); });
}

void SingleCityUIView::initFloatingButtons()
{
    onPress("btn_delete_item", [this] { hand().removeBuildRowOrOne(); });
    // One button with two uses: the first press selects the row, and further presses rotate it
    // while isRow() holds.
    onPress("btn_row_item", [this] {
        if (hand().isRow())
            hand().rowBuildRotate();
        else
            hand().selectRowBuild();
    });
}

/// The strip overhears its list, so a building can be drawn out of it even after it has begun to scroll.
void SingleCityUIView::listenToList()
{
    Node& strip = ui.child("inner_bottom_bg");
    ScrollView& list = ui.child<ScrollView>("scroll");
    const auto began = [this, &strip](const Touch& touch) {
        if (!strip.worldBox().contains(touch.at))
            return false;
        // pressed_ is cleared on each new touch, so a finger that comes down between items, or
        // while the mode is Loading, cannot carry the building of an earlier touch.
        pressed_ = {};
        for (const Item& item : items_)
            if (mode_ != Mode::Loading && item.ui.root().worldBox().contains(touch.at))
                pressed_ = item.group.builds.back();
        hand().isDelete = false;
        map_.show();
        return true;
    };
    const auto moved = [this, &strip, &list](const Touch& touch) {
        // A touch begins as a possible scroll. It becomes a carry when it rises above the strip's
        // top edge with a building pressed; from then on each move goes to the map, and the list
        // is made untouchable so that it does not scroll along.
        if (isCarrying_) {
            map_.dragged(touch.at);
        } else if (pressed_ && touch.at.y > strip.worldBox().top()) {
            isCarrying_ = true;
            list.setTouchable(false);
            map_.addNewBuild(pressed_, touch.at);
        }
    };
    const auto letGo = [this, &list](bool isOverMap) {
        // This comes before the early return, so the list can be touched again however the gesture
        // ended.
        list.setTouchable(true);
        if (!std::exchange(isCarrying_, false))
            return;
        // Let go over the strip, or cancelled by the system, the building is given up before the
        // map hears of the drop.
        if (!isOverMap)
            hand().cancelBuildClick();
        map_.dropped();
    };
    strip.listen(TouchListener{
        .began = began,
        .moved = moved,
        .ended = [letGo, &strip](const Touch& touch) { letGo(touch.at.y > strip.worldBox().top()); },
        .cancelled = [letGo](const Touch&) { letGo(false); },
        .overhears = true});
}

bool SingleCityUIView::isListAt(Point screen)
{
    // A hidden strip takes nothing back, so in such a mode its area counts as map.
    const Node& strip = ui.child("inner_bottom_bg");
    return strip.shown() && strip.worldBox().contains(screen);
}

void SingleCityUIView::upDateSetBtn()
{
    ui.setVisible("btn_set", true);
    enter(Mode::Editing);
}

void SingleCityUIView::printScreenEnd()
{
    // Without this test the end of a screenshot would also throw the player out of MovingAll, or
    // end Loading too early.
    if (mode_ == Mode::CleanView)
        enter(Mode::Editing);
}

void SingleCityUIView::enter(Mode mode)
{
    // The mode must be set before the map is shown, since show() reads it. The map is shown here
    // although onPress() does it too, because the Back key, upDateSetBtn() and printScreenEnd()
    // come without a button press.
    mode_ = mode;
    hand().settle();
    map_.show();
}

void SingleCityUIView::slideSidePanel(bool open)
{
    Node& panel = ui.child("bg");
    ui.setVisible("btn_set", !open);
    // A quick second press must stop the first slide, or its closing hide() could still strike the
    // panel that has just been opened.
    panel.stopAllActions();
    panel.setVisible(true);
    // Closed, the panel goes past the left edge by the margin and the notch: with a notch of 40
    // its x is -50. Open, a panel 300 wide stands at 310.
    const Point to{open ? panel.width() + listMargin : -listMargin - GlobalLiuHaiW(), panel.position().y};
    panel.run(sequence(moveTo(panelSlide, to, ease::sineOut), open ? action::show() : action::hide()));
}

// --- what is seen -----------------------------------------------------------------------------------------

void SingleCityUIView::show()
{
    const LayoutDraft& draft = hand().draft();
    ui.root().setVisible(mode_ != Mode::CleanView);
    ui.setVisible("tools", mode_ != Mode::MovingAll);
    ui.setVisible("btn_save", mode_ != Mode::MovingAll);
    ui.setVisible("bg_move", mode_ == Mode::MovingAll);
    // A draft with isUseCity() can be saved only once isNotCreateBuild() holds; other drafts can
    // be saved at any time. save() applies the same rule.
    ui.child<Button>("btn_save").setLook(lookOf(!draft.isUseCity() || draft.isNotCreateBuild()));
    ui.child<Button>("btn_1").setLook(lookOf(!draft.placed().empty()));
    ui.child<Button>("btn_3").setLook(hand().isDelete ? Button::Look::Chosen : Button::Look::Normal);
    showHint();
    initBottomView();
    showFloatingButtons();
    if (mode_ == Mode::MovingAll)
        upDateMoveBtn();
}

std::string SingleCityUIView::hint() const
{
    // The first match wins: delete mode outranks MovingAll, and that outranks the ghosts.
    if (hand().isDelete)
        return "layout_hint_delete";
    if (mode_ == Mode::MovingAll)
        return "layout_hint_move_all";
    if (!hand().ghosts().empty())
        return "layout_hint_chain";
    return hand().draft().isNotCreateBuild() ? "layout_hint_move" : "layout_hint_place";
}

void SingleCityUIView::showHint()
{
    ui.setText("ttf_hint", getTipStr(hint()));
    Node& plate = ui.child("hint");
    // The text is set before its box is measured. The plate's height serves as padding: a text 200
    // wide on a plate 40 high makes it 240 wide.
    ui.resize(plate, {ui.child("ttf_hint").box().width + plate.height(), plate.height()});
}

void SingleCityUIView::upDateMoveBtn()
{
    for (const auto& [button, picture, step] : arrows)
        ui.setPicture(button, concat("edit_city_btn_move_", hand().draft().canMoveAll(step) ? "" : "unable_",
                                     picture, ".png"));
}

void SingleCityUIView::initBottomView()
{
    ScrollView& list = ui.child<ScrollView>("scroll");
    const std::vector<LayoutDraft::Group> groups = hand().groups();
    Node& slots = ui.child("slots");
    // show() runs after every press, so an unchanged list is left alone. The slots are tested too,
    // because on the first call with no groups both lists are empty and equal, and the slots would
    // never be laid.
    if (!slots.children().empty() && std::ranges::equal(groups, items_, {}, {}, &Item::group))
        return;

    const float start = GlobalLiuHaiW() + listMargin;
    // Without a notch start is 10, so the middle of place 0 is at 70 and that of place 2 at 310.
    const auto middleOf = [&list, start](size_t place) {
        return Point{start + itemPitch * (static_cast<float>(place) + 0.5f), list.height() / 2};
    };
    std::vector<Item> before = std::exchange(items_, {});
    for (const LayoutDraft::Group& group : groups) {
        // An item is reused when building type and level match, even if the count differs: going
        // from x3 to x2 only changes its text and perhaps its place.
        const auto kept = std::ranges::find_if(before, [&](const Item& item) {
            return item.group.bid == group.bid && item.group.level == group.level;
        });
        Ui item = kept == before.end() ? createBuildItem(group) : std::move(kept->ui);
        // Reused items leave `before`, so what remains there after the loop has no group any more
        // and its nodes are removed.
        if (kept != before.end())
            before.erase(kept);
        item.root().setPosition(middleOf(items_.size()));
        item.setText("ttf_num", concat("x", group.builds.size()));
        items_.push_back({group, std::move(item)});
    }
    for (const Item& item : before)
        item.ui.root().remove();

    // Counting starts from the slots already there, so later calls add none.
    for (size_t place = slots.children().size(); place < leastSlots; ++place)
        Layout::loadNode("edit_city/Node_City_Bottom_Slot").addTo(slots).setPosition(middleOf(place));
    // The width follows the groups and not the slots: three groups without a notch give 10 + 360 +
    // 10 = 380.
    list.setContentSize({start + itemPitch * static_cast<float>(groups.size()) + listMargin, list.height()});
}

Ui SingleCityUIView::createBuildItem(const LayoutDraft::Group& group)
{
    // The group must not be empty, since its last building supplies the model.
    const auto& building = hand().draft().modelOf(group.builds.back());
    Ui item = Layout::loadNode("edit_city/Node_City_Bottom_Build_Item");
    item.addTo(ui.child<ScrollView>("scroll").content()).setName(concat("unplaced_", group.bid));
    item.put("build_icon", create<BuildItemComView>(building, UID()));
    if (building->isBuildCanUp())
        item.setText("ttf_lv", formatText(getTipStr(3119), std::max<int64_t>(group.level, 1)));
    return item;
}

void SingleCityUIView::showFloatingButtons()
{
    const MapId& selected = hand().selected();
    // The buttons go down while a single building is lifted, but stay for a row, which can still
    // be rotated or removed.
    const bool areWanted = selected && (hand().lifted().empty() || hand().isRow());
    // Texts and pictures are left as they are when the buttons go, so they do not change during
    // the slide.
    if (areWanted) {
        const bool isRow = hand().isRow(), hasRowButton = isRow || hand().isCanRow();
        ui.setText("ttf_name", menuTitleOf(*hand().draft().modelOf(selected)));
        ui.child("btn_delete_item").setPosition(hasRowButton ? besideRowButton : 0, 0);
        ui.setVisible("btn_row_item", hasRowButton);
        ui.setPicture("btn_row_item/icon", isRow ? "btn_row_rotate.png" : "btn_row.png");
        ui.setText("btn_row_item/ttf", getTipStr(isRow ? 3469 : 3468));
    }
    // Only a change starts a slide; otherwise each show() would begin it anew.
    if (std::exchange(areButtonsUp_, areWanted) == areWanted)
        return;
    Node& buttons = ui.child("floating");
    buttons.stopAllActions();
    buttons.setVisible(true);
    const Point to{buttons.position().x, areWanted ? buttonsUp : buttonsDown};
    buttons.run(
        sequence(moveTo(buttonsSlide, to, ease::sineOut), areWanted ? action::show() : action::hide()));
}

// --- saving and leaving -----------------------------------------------------------------------------------

void SingleCityUIView::save()
{
    hand().settle();
    const LayoutDraft& draft = hand().draft();
    if (draft.isUseCity() && !draft.isNotCreateBuild())
        return TipLayer::code(3478);
    // The flag is set after the test above, so a refused save does not block the next one. A
    // second press while the request is under way does nothing.
    if (std::exchange(isSaving_, true))
        return;
    ui.setVisible("not_saved", false);
    const auto ended = [this](Http::End) { // a good end has closed the editor before
        isSaving_ = false;
        ui.setVisible("not_saved", true);
    };
    RpcCode::onSaveCustomCityCode(draft.index(), draft.csysInfo(), {this, &SingleCityUIView::close},
                                  {this, ended});
}

void SingleCityUIView::leave()
{
    hand().settle();
    // The Back key calls leave() directly, so the settled hand has to be shown here.
    map_.show();
    if (hand().draft().isChanged())
        AlertYesNo::confirm({.msg = getTipStr(3477), .ttf_title = getTipStr(3476)},
                            {this, &SingleCityUIView::close});
    else
        close();
}

void SingleCityUIView::close()
{
    // The map is normally closed through the scene's stack; if there is no scene, or the map is
    // not on its list, it is removed directly.
    if (SceneBase* scene = runningView(); !scene || !scene->removePopList(&map_))
        map_.remove();
}

} // namespace qv

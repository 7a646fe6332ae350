/*
 * Shows the buttons of one building and keeps them up to date. onEnter() builds the strip and one
 * button per code, then subscribes to the clock, the currencies and the country's state. From then
 * on refresh() asks menuButtonOf() how each button stands and show() draws it. press() asks the
 * same function again, so that it acts on the present state and not on the drawn one. The set of
 * codes is fixed for the life of a bar: when it no longer fits, the bar is closed and a new one
 * opened.
 */
#include "client/city/menu/action_bar.h"

#include "client/city/menu/menu_actions.h"
#include "client/city/menu/menu_button.h"
#include "client/kit/price_label.h"
#include "client/kit/ways/locks.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/text/reading_side.h"
#include "client/runtime/values/constants.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "engine/text/label.h"

namespace qv
{

using namespace action;

namespace
{

// From the middle of one button to the next, before onEnter() scales the row.
constexpr float pitch = 128;
/// The corners of the screen belong to the HUD.
constexpr float widest = 640;
constexpr float slide = 155, rise = 75; // of the strip, and of its buttons beyond that

// "coin" gives coin_small.png and "credits" gives gold_small.png; a name not listed here gives its
// own name plus .png.
std::string smallPictureOf(const std::string& thing)
{
    if (thing == "coin" || thing == "wood")
        return thing + "_small.png";
    return thing == "credits" ? "gold_small.png" : thing + ".png";
}

void show(Ui& ui, const MenuButton& button)
{
    ui.setVisible("icon", !button.picture.empty());
    if (!button.picture.empty())
        ui.setPicture("icon", button.picture);
    ui.setText("ttf", ConfigHelp::getTipStr(button.label));
    ui.child("frame").setColor(button.isGrey ? Color{175, 175, 175} : COLOR_WHITE);
    // While time is left the icon keeps its colours, though the frame is already grey.
    ui.child("icon").setGrey(button.isGrey && button.secondsLeft <= 0 ? Grey::Alone : Grey::None);

    const bool hasPrice = !button.price.thing.empty();
    // A price of 0 is still a price and reads as free; only an empty `thing` means that there is
    // none.
    const bool isFree = hasPrice && button.price.amount == 0;
    ui.setVisible("badge", hasPrice || button.secondsLeft > 0);
    ui.setVisible("currency", hasPrice && !isFree);
    Label& number = ui.child<Label>("num");
    if (isFree) {
        ui.setText("num", ConfigHelp::getTipStr("shop_1005"));
    } else if (hasPrice) {
        ui.setPicture("currency", smallPictureOf(button.price.thing));
        ui.setNumber("num", button.price.amount);
        // Holds only for what the player owns now, which is why onEnter() listens to changes of
        // coins, wood and credits.
        showAffordable(number, ownPlayer().getItemNum(button.price.thing) >= button.price.amount);
    } else if (button.secondsLeft > 0) {
        ui.setText("num", GlobalTimeMinSec(button.secondsLeft));
    }
    // Comes last, when the number has its final text and so its final width.
    lineUp({number, ui.child("currency")}, ui.child("badge").area().center(), 2);
}

} // namespace

HomeBottomEjectBtnView::HomeBottomEjectBtnView(MapId building, MenuCodes codes)
    : bid_(std::move(building)), menuList_(std::move(codes))
{
}

void HomeBottomEjectBtnView::onEnter()
{
    // Entering the scene a second time must not add a second row of buttons and listeners.
    if (menuList_.empty() || !buttons_.empty() || !ownPlayer().getBuildByBid(bid_))
        return;
    // Must be known before the first refresh(), which compares with it and would otherwise take a
    // busy building for a changed one.
    wasBusy_ = ownPlayer().getBuildByBid(bid_)->isBusy();
    strip_ = Layout::loadNode("city/Node_Action_Bar");
    strip_.addTo(*this).setPosition(0, -slide);
    strip_.root().run(moveBy(0.1, {0, slide}));
    // Five buttons take 5 * 128 = 640 and keep their size; eight would take 1024 and shrink to
    // 0.625.
    strip_.child("buttons").setScale(std::min(1.0f, widest / (pitch * static_cast<float>(menuList_.size()))));
    strip_.child("ttf_name").setOpacity(0);
    strip_.child("ttf_name").run(fadeIn(0.2));
    // Added ahead of the buttons, so that it does not come to lie over them.
    holdGaps();
    for (size_t place = 0; place < menuList_.size(); ++place)
        addButton(place);
    refresh();

    for (const std::string_view change :
         {GameEvent::UPDATE_SERVERTIME, GameEvent::EVENT_QV_COIN_CHANGE, GameEvent::EVENT_QV_WOOD_CHANGE,
          GameEvent::EVENT_QV_CREDITS_CHANGE})
        GameEvent::addEventListener(change, {this, &HomeBottomEjectBtnView::refresh});
    GameEvent::addEventListener(GameEvent::EVENT_COUNTRY_STATE_CHANGE,
                                {this, &HomeBottomEjectBtnView::reopen});
}

/// A tap between two buttons was meant for one of them: the map, which would close the bar, shall not hear
/// it.
void HomeBottomEjectBtnView::holdGaps()
{
    // It spans the whole row inside the scaled node, and so shrinks along with the buttons.
    Node& gaps = strip_.child("buttons").add(create<Node>());
    gaps.setSize(pitch * static_cast<float>(menuList_.size()), pitch);
    gaps.setAnchor(0.5f, 0.5f);
    gaps.listen(TouchListener{
        .began = [&gaps](const Touch& touch) { return gaps.area().contains(gaps.toLocal(touch.at)); }});
}

void HomeBottomEjectBtnView::addButton(size_t place)
{
    const int code = menuList_[place];
    // The reference holds only until the next button is added, as the vector may move its
    // elements. The tap therefore captures the code and not `ui`.
    Ui& ui = buttons_.emplace_back(Layout::loadNode("city/Node_Action_Button"));
    ui.addTo(strip_.child("buttons"));
    ui.onTap("button", [this, code] { press(code); });
    ui.child("button").setTag(firstButtonTag + code);

    // They rise one after the other.
    Node& slot = ui.root();
    // Codes outside the table leave the slot without a name; the tag above is set for them too.
    if (code > 0 && code < std::ssize(MENU_LIST))
        slot.setName(std::string(MENU_LIST[static_cast<size_t>(code)]));
    // Centred on the strip: three buttons stand at -128, 0 and 128, four at -192, -64, 64 and 192.
    // They start 75 too low, and the move below makes up for it.
    slot.setPosition(pitch * (static_cast<float>(place) - static_cast<float>(menuList_.size() - 1) / 2),
                     -rise);
    slot.setOpacity(0);
    // The first takes 0.15 s and each further one 0.05 s more, so the fifth takes 0.35 s.
    const double seconds = 0.15 + 0.05 * static_cast<double>(place);
    slot.run(together(moveBy(seconds, {0, rise}, ease::backOut), fadeIn(seconds)));
}

void HomeBottomEjectBtnView::refresh()
{
    const auto building = ownPlayer().getBuildByBid(bid_);
    if (!building)
        return;
    strip_.setText("ttf_name", menuTitleOf(*building));
    // The codes were chosen for the former state, so the buttons are not drawn again but the whole
    // bar is replaced.
    const bool isStale = building->isBusy() != wasBusy_; // work began or ended behind this bar
    bool isOver = isStale;
    for (size_t place = 0; place < buttons_.size() && !isStale; ++place) {
        const MenuButton button = menuButtonOf(menuList_[place], *building);
        show(buttons_[place], button);
        isOver |= button.isOver;
    }
    if (isOver) // not from within the event, whose other listeners may still use this bar
        after(0, [this] { reopen(); });
}

void HomeBottomEjectBtnView::press(int code)
{
    const auto building = ownPlayer().getBuildByBid(bid_);
    if (!building)
        return;
    // The order of the checks matters: a refusal is told before a missing level, and both before a
    // button that is over, which does nothing.
    const MenuButton button = menuButtonOf(code, *building);
    if (!button.refusal.empty())
        return TipLayer::code(button.refusal);
    if (button.neededLevel > 0)
        return showBuildingLock(bid_, button.neededLevel);
    if (button.isOver)
        return;
    const MapId id = bid_; // copies: the action may close this bar
    if (const auto tell = onPress)
        tell(code, id);
    else
        menuClick(code, id);
}

void HomeBottomEjectBtnView::reopen()
{
    // A copy, since closing the menu may destroy this bar. After that no member may be used.
    const MapId building = bid_;
    dispatchFEA(CityCommand::CloseMenu);
    dispatchFEA(CityCommand::OpenMenuNoHarvest, building);
}

} // namespace qv

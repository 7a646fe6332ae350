/*
 * Turns the server's record of offers into a row of sections with a tab for each, and keeps the
 * two in agreement. A record comes in through fetched(), or through renew() after a purchase, and
 * becomes data_, from which show() lays out the row. Tabs move the row through onGotoPage() and
 * the row moves the tabs through followScrolling(), while isTurning_ keeps the second from
 * answering the first. The marks on the tabs are held by the player's record, not by the view, so
 * they outlast it.
 */
#include "client/shop/shop_view.h"

#include "client/player/game_user.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/start/start_up.h"
#include "client/shop/rpc_shop.h"
#include "client/shop/vip_cards_dialog.h"
#include "client/tables/config_help.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"

#include <algorithm>

namespace qv
{

using namespace GameEvent;
using ConfigHelp::getTipStr;

namespace
{

// Title is a text key. Tabs are found here by section name, not by place, so each section that
// ShopData lists needs an entry; showTabs() uses the result of its search unchecked.
struct Tab {
    std::string_view section;
    const char *title, *picture;
};
constexpr Tab tabs[] = {{"gift", "1509", "hud_icon_gift_bag.png"},
                        {"dailyGift", "shop_1003", "icon_time.png"},
                        {"boxes", "shop_1002", "59952.png"},
                        {"recharge", "1748", "shop_gold_3.png"},
                        {"resource", "2899", "shop_resource_3.png"}};

// In seconds. It is both the length of a turn to a section and the wait before the tutorial points
// at a chest.
constexpr double turnTime = 0.2;

// Places count from 0 and the buttons of the layout from 1, so place 0 is "btn_1".
std::string buttonOf(size_t place) { return concat("btn_", place + 1); }

bool isChestHint(std::string_view hint) { return hint == "purpleBox" || hint == "goldBox"; }

} // namespace

// "vip" is no section: it opens the gifts, and wantsVip_ then puts the dialog of the cards on top.
// With a chest hint the row is locked from the start, so that he cannot scroll the chest away
// before pointAtChest() has decided.
ShopView::ShopView(std::string_view page, std::string_view hint)
    : CommonBgView({.layout = "shop/Layer_Shop", .title = getTipStr(2320)}),
      wanted_(page == "vip" ? "gift" : page),
      hint_(hint),
      wantsVip_(page == "vip")
{
    hideBtnRecharge();
    ownPlayer().setShopSignApply({});
    auto& row = ui.child<ScrollView>("listView");
    row.onScroll([this](ScrollNotice) { followScrolling(); });
    row.setTouchable(!isChestHint(hint_));
    ui.onTap("btn_retry", [this] { refreshView(); });
    showTabs();
}

void ShopView::onEnter()
{
    CommonBgView::onEnter();
    const auto on = [this](std::string_view event, auto handler) {
        addEventListener(event, {this, handler});
    };
    on(UPDATE_SERVERTIME, [this] { tick(); });
    on(EVENT_TO_REFRESH_TIME, [this] { refreshView(); });
    on(EVENT_CLEAN_ONE_WORK_LINE, [this](const Event& event) {
        if (event["isCity"].toBool())
            refreshView();
    });
    on(EVENT_SHOP_BUY_SUCCESS, [this] { purchased(); });
    on(Event_QV_CHECK_PRODUCT_INFO_RETURN, [this] { renew(); });
    // These change what he owns, not what is on offer, so the cells are refilled without asking
    // the server.
    for (const std::string_view change :
         {EVENT_QV_CREDITS_CHANGE, EVENT_QV_COIN_CHANGE, EVENT_QV_WOOD_CHANGE, EVENT_ADD_KEY,
          EVENT_BUILD_BUILD_OR_UP_COMPLETE, EVENT_QV_RESOURCE_BUNDLE_BUY})
        on(change, [this] { refillCells(); });

    // A record that the player already has is shown at once, without a request.
    if (const Value& known = ownPlayer().getShopData(); !known.empty())
        fetched(known);
    else
        refreshView();
}

// --- what the server offers -----------------------------------------------------------------------------

void ShopView::refreshView()
{
    // Sets the flag and asks for its old value in one step, so that several events at once lead to
    // a single request. The end callback clears it, whether the request succeeded or not.
    if (std::exchange(isRequest_, true))
        return;
    ui.setVisible("retry", false);
    RpcCode::getShopData({this, &ShopView::fetched}, {this, [this](Http::End end) {
                                                          isRequest_ = false;
                                                          ui.setVisible("retry",
                                                                        end != Http::End::Result && !data_);
                                                      }});
}

void ShopView::fetched(const Value& record)
{
    // Has to be read before data_ is filled, as wanted_ counts for the first record alone.
    const bool isFirst = !data_;
    data_.emplace(record, ownPlayer().getMainCityBuildLevel());
    // A record without sections is treated as none. As data_ is empty again, the next record is
    // still the first and the wanted page is not lost.
    if (data_->sections().empty()) {
        data_.reset();
        return ui.setVisible("retry", true);
    }
    // Marks that are there already survive a refresh, so a tab he has looked at does not get its
    // mark back.
    if (ownPlayer().getShopSign().isNone())
        ownPlayer().setShopSign(data_->signs());
    NodeTool::remove(alert_);
    show();
    // Gives a valid choice first. If the wanted page then turns out to be missing, as with "gems",
    // the first section stays chosen.
    onGotoPage(data_->sections().front());
    if (isFirst)
        onGotoPage(std::exchange(wanted_, {}));
    // Cleared as it is read, so that a later refresh does not open the cards again.
    if (std::exchange(wantsVip_, false))
        openVip();
    if (isChestHint(hint_))
        pointAtChest();
}

/// Once for each offer that ends, whatever the server still sends of it.
void ShopView::tick()
{
    if (nextChange_ == 0 || SERVERTIME() < nextChange_)
        return;
    // Zero means that no change is awaited. It is cleared before the request, or each further tick
    // would ask again until the answer came.
    nextChange_ = 0;
    refreshView();
}

/// Also when the answer was lost: then its dialog is still open, and would sell once more.
void ShopView::purchased()
{
    NodeTool::remove(alert_);
    renew();
}

/// The record holds the new offers by now; the player stays where he is.
void ShopView::renew()
{
    if (!data_ || ownPlayer().getShopData().empty())
        return;
    data_.emplace(ownPlayer().getShopData(), ownPlayer().getMainCityBuildLevel());
    if (!data_->hasFreeGift())
        setSign("dailyGift", false);
    // Only a count that still stands is brought up to date. A mark that he has put out is false by
    // now and must not return.
    if (ownPlayer().getShopSign()["boxes"].isNumber())
        setSign("boxes", data_->signs()["boxes"]);
    // Read before show() lays the row out anew, and put back after it.
    const Point place = ui.child<ScrollView>("listView").scrolled();
    show();
    ui.child<ScrollView>("listView").scrollTo(place);
}

// --- the tabs -------------------------------------------------------------------------------------------

void ShopView::showTabs()
{
    // Before the first record the list is empty and all buttons are hidden.
    const std::vector<std::string_view> sections =
        data_ ? data_->sections() : std::vector<std::string_view>();
    for (size_t place = 0; place < std::size(tabs); ++place) {
        const std::string button = buttonOf(place);
        ui.setVisible(button, place < sections.size());
        if (place >= sections.size())
            continue;
        const Tab& tab = *std::ranges::find(tabs, sections[place], &Tab::section);
        ui.setText(button + "/ttf_tab", getTipStr(tab.title));
        ui.setPicture(button + "/icon", tab.picture);
        // "new" and "free" have badges of their own; whatever else the sign holds is passed on as
        // a number.
        const Value& sign = ownPlayer().getShopSign()[tab.section];
        const NodeRef badge = ui.child(button + "/tip_num");
        if (sign == "new")
            createTipNum(getTipStr("shop_1004"), badge, BadgeStyle::New);
        else if (sign == "free")
            createTipNum(getTipStr("shop_1005"), badge, BadgeStyle::Free);
        else
            createTipNum(sign.toInt(), badge);
        // The name comes from the constant table and not from data_, which is replaced with each
        // record, so the view stays valid in the handler.
        ui.onTap(button, [this, section = tab.section] {
            setSign(section, false);
            onGotoPage(section);
        });
    }
}

void ShopView::setSign(std::string_view section, const Value& sign)
{
    Value signs = ownPlayer().getShopSign();
    // Changes a mark but never adds one: a section without a mark stays so. An equal mark returns
    // early and spares building the tabs again.
    if (signs[section].isNone() || signs[section] == sign)
        return;
    signs.set(section, sign);
    ownPlayer().setShopSign(signs);
    showTabs();
    // A copy, because choose() assigns to chosen_ and goes on reading its argument afterwards.
    choose(std::string(chosen_));
}

void ShopView::choose(std::string_view section)
{
    chosen_ = section;
    for (size_t place = 0; place < data_->sections().size(); ++place)
        ui.child<Button>(buttonOf(place))
            .setLook(data_->sections()[place] == section ? Button::Look::Chosen : Button::Look::Normal);
}

void ShopView::onGotoPage(std::string_view page)
{
    NodeTool::remove(alert_);
    if (!data_) {
        // Kept until the first record comes, when fetched() turns to it.
        wanted_ = page;
        return;
    }
    const auto section = std::ranges::find(sections_, page, &Section::name);
    if (section == sections_.end())
        return;
    choose(page);
    auto& row = ui.child<ScrollView>("listView");
    // A little of what comes before shows that the row goes on there.
    const float from = page == "resource" ? (section->start + section->end - row.width()) / 2
                                          : section->start - 0.06f * row.width();
    // Set before the row moves, or followScrolling() would choose, and unmark, each section that
    // passes by on the way.
    isTurning_ = true;
    // For a row 1000 wide, a section that starts at 2000 is scrolled to 1940, and one that starts
    // at 0 to 0 instead of -60. The inner max keeps the upper bound from falling below the lower
    // when the row is shorter than its window.
    row.scrollTo({std::clamp(from, 0.0f, std::max(row.furthest().x, 0.0f)), 0},
                 isChestHint(hint_) ? 0 : turnTime);
    delayCallBack(*this, turnTime + 0.05, [this] { isTurning_ = false; });
}

void ShopView::followScrolling()
{
    if (isTurning_ || sections_.empty())
        return;
    const auto& row = ui.child<ScrollView>("listView");
    const float left = row.scrolled().x, middle = left + row.width() / 2;
    // At either end the outermost section wins, even if its start never reaches the middle.
    // Elsewhere it is the last one that starts at or before the middle, which relies on sections_
    // being in row order: scrolled to 700 in a width of 1000, the middle is 1200, and of the
    // starts 0, 900 and 1500 the second is seen.
    const Section* seen = &sections_.front();
    if (left >= row.furthest().x - 1)
        seen = &sections_.back();
    else if (left > 1)
        for (const Section& section : sections_)
            if (section.start <= middle)
                seen = &section;
    if (chosen_ == seen->name)
        return;
    // Comes before setSign(), which chooses chosen_ again after building the tabs.
    choose(seen->name);
    setSign(seen->name, false);
}

// --- the dialogs ----------------------------------------------------------------------------------------

void ShopView::open(NodeRef dialog)
{
    NodeTool::remove(alert_);
    alert_ = std::move(dialog);
}

void ShopView::openVip()
{
    if (data_->vipCards)
        open(showDialog<ShopViewPackVip>(*data_->vipCards));
}

// Points only if he has enough keys, has not finished this guide and the card is there; in all
// other cases the row is unlocked at once. The card is looked up after the delay, as the row may
// have been built anew by then, and the row stays locked only if the tutorial really points.
void ShopView::pointAtChest()
{
    const bool isPurple = hint_ == "purpleBox";
    const int64_t keys = isPurple ? ownPlayer().getPurpleBoxKey() : ownPlayer().getGoldBoxKey();
    const int sign = isPurple ? GameUser::PURPLEBOXGUIDESIGN : GameUser::GOLDBOXOPENSIGN;
    const size_t card = isPurple ? 0 : 1;
    if (keys >= keysForGuide && !ownPlayer().isGuideSignComplete(sign) && card < chestCards_.size())
        delayCallBack(*this, turnTime, [this, card] {
            const bool isPointed = tutorial().pointAtChest(chestCards_.at(card).root(), 3, hint_);
            ui.child<ScrollView>("listView").setTouchable(!isPointed);
        });
    else
        ui.child<ScrollView>("listView").setTouchable(true);
}

} // namespace qv

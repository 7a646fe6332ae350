/*
 * Runs the window of one workshop as a small state machine: idle, choosing, producing or done.
 * setMakeStateFac() derives the state from the player's record, and setMakeState() shows the
 * matching parts and wires the item cards for it. Presses on the cards change only local counts;
 * requests go out separately, and their replies and the game's events lead back to
 * setMakeStateFac(). A second tab lists the workshops of the same kind, and picking one there puts
 * it on the first tab.
 */
#include "client/works/crafting/make_material_view.h"

#include "client/channel/rpc_city.h"
#include "client/city/city.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/kit/items/insufficient_resources_view.h"
#include "client/kit/items/item_popup_view.h"
#include "client/kit/press_and_hold.h"
#include "client/kit/ways/locks.h"
#include "client/kit/ways/own_buildings.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/works/crafting/craft_looks.h"
#include "client/works/crafting/craft_needs.h"
#include "engine/ui/button.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{
constexpr float designWidth = 1280;
constexpr double choosingPeriod = 0.01;
constexpr Color asideTint{150, 140, 130};
} // namespace

// local_bid is declared before build_, so it is read from `opened` before the pointer is moved
// away.
MakeMaterialView::MakeMaterialView(std::shared_ptr<BuildItemModel> opened, int64_t wantedItem)
    : Dialog("make/Layer_BadgeView", {.dim = 0.6f}),
      local_bid(opened->mapId()),
      build_(std::move(opened)),
      overview_(ui, std::bind_front(&MakeMaterialView::chooseBuildCreate, this),
                std::bind_front(&MakeMaterialView::harvest, this))
{
    // Shrinks the window on narrow screens and never enlarges it: a width of 960 gives 0.75, and
    // 1600 gives 1.
    ui.child("bg").setScale(std::min(ui.root().width() / designWidth, 1.0f));
    setTitle(build_->getName());
    ui.setText("btn_1/ttf_tab",
               getTipStr(makesSoldierItems(*build_) ? "build_badge_make" : "build_prop_make"));
    ui.setText("ttf_no", idleTextOf(*build_));

    // Leads back to the workshop that the window was opened for, even if another was picked in the
    // overview. The return button is hidden last, because chooseBuildCreate() shows it through
    // showTab().
    ui.onTap("btn_1", [this] {
        chooseBuildCreate(local_bid);
        ui.setVisible("btn_return", false);
    });
    ui.onTap("btn_2", [this] { showTab(true); });
    ui.onTap("btn_return", [this] { showTab(true); });
    ui.onTap("btn_collect", [this] { harvest(build_->mapId()); });
    ui.onTap("img_btn_help", [this] { askForHelp(); });
    onPressAndHold(ui.child("btn_less"), {.period = choosingPeriod, .step = [this] { return chooseLess(); }});
    // Unlike the choice above, this hold changes a running job, so its end sends what the steps
    // have gathered.
    onPressAndHold(ui.child("btn_reduce"),
                   {.step = [this] { return removeUnit(); }, .ended = [this] { sendChange(); }});
    listenToEvents();

    chooseBuildCreate(local_bid);
    ui.setVisible("btn_return", false);
    // 0 means that he came for no item in particular.
    if (wantedItem != 0 && !isUnlocked(wantedItem))
        after(0, [this, wantedItem] {
            showBuildingLock(build_->mapId(), levelToMake(build_->getBid(), wantedItem));
        });
}

void MakeMaterialView::listenToEvents()
{
    using namespace GameEvent;
    addEventListener(EVENT_CHANGE_MAKE_BUILD_STATE,
                     {this, [this](const Event& event) { refreshMake(MapId(event["bid_"].toText())); }});
    addEventListener(EVENT_QV_PRODUCTION_CHANGE, {this, [this](const Event& event) {
                                                      if (MapId(event["bid"].toText()) == build_->mapId())
                                                          changeMakeConduct();
                                                  }});
    // Outside a choice, a reload always redraws from the record. During one, it does so only if
    // the record now has a job, which is when jobItemOf() is not 0.
    const auto reloaded = [this] {
        if (state_ != State::Choosing || jobItemOf(workshop()) != 0) // a refused start keeps his choice
            setMakeStateFac();
    };
    addEventListener(EVENT_CITY_RELOADED, {this, reloaded});
    // Purchases and changes of stock alter what can be afforded. showChoice() ends with
    // showStock(), so the cards are brought up to date either way.
    for (const auto name :
         {EVENT_SHOP_BUY_SUCCESS, EVENT_QV_WOOD_CHANGE, EVENT_QV_COIN_CHANGE, EVENT_QV_ITEM_CHANGE})
        addEventListener(name, {this, [this] { state_ == State::Choosing ? showChoice() : showStock(); }});
}

void MakeMaterialView::onClose()
{
    // The id of the workshop that was opened, not of one picked later in the overview.
    mapTools().alertMenuByBid(local_bid);
    Dialog::onClose();
}

// The overview is filled whenever its tab opens. While "node_2" is hidden, other methods skip it,
// so its visibility serves as the flag for the open tab.
void MakeMaterialView::showTab(bool isOverview)
{
    ui.child<Button>("btn_1").setLook(isOverview ? Button::Look::Normal : Button::Look::Chosen);
    ui.child<Button>("btn_2").setLook(isOverview ? Button::Look::Chosen : Button::Look::Normal);
    ui.setVisible("node_1", !isOverview);
    ui.setVisible("node_2", isOverview);
    ui.setVisible("btn_return", !isOverview);
    if (isOverview)
        overview_.show(build_->getBid());
}

void MakeMaterialView::chooseBuildCreate(const MapId& id)
{
    // An id that the record does not know leaves the present workshop in place.
    if (const auto chosen = ownPlayer().getBuildByBid(id))
        build_ = chosen;
    ui.put("node_workshop", createBuildIcon(build_->getBid(), build_).node);
    // Before setMakeStateFac(), which would otherwise fill the overview that is about to be
    // hidden.
    showTab(false);
    setMakeStateFac();
}

// Read the figures through this rather than through build_, which may still point to a model from
// before a reload. If the record no longer has the workshop, the old model stays. The reference
// lasts only as long as build_ holds that model.
BuildItemModel& MakeMaterialView::workshop()
{
    if (const auto current = ownPlayer().getBuildByBid(build_->mapId())) // a reloaded record has new models
        build_ = current;
    return *build_;
}

// Whatever the name of the list suggests, an item counts as unlocked when it is found there.
bool MakeMaterialView::isUnlocked(int64_t itemId)
{
    return std::ranges::count(workshop().getBuildLockSoldierListMaterial(), itemId) > 0;
}

// Drops a choice or change that was not sent. A running job goes before finished units: with both,
// the state is Producing, and Done needs something to collect and nothing running.
void MakeMaterialView::setMakeStateFac()
{
    selection_id = jobItemOf(workshop());
    item_num = change_ = 0;
    if (workshop().isMake())
        setMakeState(State::Producing);
    else
        setMakeState(workshop().getMakeHarvestNum() > 0 ? State::Done : State::Idle);
    if (ui.child("node_2").visible())
        overview_.show(build_->getBid());
}

// selection_id must be set first, since every state but Idle shows that item in the head. state_
// is stored before the list is built, because wireItem() decides by it.
void MakeMaterialView::setMakeState(State state)
{
    state_ = state;
    ui.setVisible("idle", state == State::Idle);
    ui.setVisible("head", state != State::Idle);
    ui.setVisible("choosing", state == State::Choosing);
    ui.setVisible("producing", state == State::Producing);
    ui.setVisible("done", state == State::Done);
    if (state != State::Idle) {
        showCraftItem(ui, "head_item", selection_id);
        ui.setText("ttf_item", ConfigHelp::getConfigName(selection_id));
    }
    if (state == State::Choosing) // the list stays: a finger may still hold one of its cards
        return;
    ui.setText("nums_bg", jobCountText(workshop()));
    ui.setVisible("img_btn_help",
                  makesSoldierItems(workshop()) && checkint(workshop().getction()["isHelp"]) != 1);
    // Fills cards_, which showStock() then goes through to set counts and marks.
    buildItemList();
    showStock();
    changeMakeConduct();
}

// Lays the cards out in two rows, column by column. Five items make (5 + 1) / 2 = 3 columns; index
// 3 falls in column 1 of the lower row, at 1.5 / 3 or half the width. Without items the loop does
// not run, so nothing is divided by 0 columns.
void MakeMaterialView::buildItemList()
{
    Node& strip = ui.child("items");
    strip.removeChildren();
    cards_.clear();
    const std::vector<int64_t>& items = workshop().getConfig().items;
    const size_t columns = (items.size() + 1) / 2;
    for (size_t index = 0; index < items.size(); ++index) {
        const int64_t id = items[index];
        auto& card = strip.add(create<NodeIconView>(NodeIconView::Params{
            .type = NodeIconView::ITEM, .id = id, .detailsFunc = {this, [id] { ItemPopupView::show(id); }}}));
        const size_t column = index / 2;
        card.setName(concat("item_", id));
        card.setPosition(strip.width() * (static_cast<float>(column) + 0.5f) / static_cast<float>(columns),
                         strip.height() * (index % 2 == 0 ? 0.75f : 0.25f));
        wireItem(card);
        cards_.emplace_back(card);
    }
}

// Gives a card the gesture of the present state, so a change of state needs new cards. Choosing is
// the exception: it keeps the cards made in Idle, whose chooseMore() accepts both states.
void MakeMaterialView::wireItem(NodeIconView& card)
{
    const int64_t id = card.getId();
    if (!isUnlocked(id)) {
        card.setDarkNode();
        card.setLockVisible(true);
        card.enements.onTap(
            "bg", [this, id] { showBuildingLock(build_->mapId(), levelToMake(build_->getBid(), id)); });
    } else if (state_ == State::Idle) {
        onPressAndHold(card, {.period = choosingPeriod, .step = [this, id] { return chooseMore(id); }});
    } else if (state_ == State::Producing && id == selection_id) {
        onPressAndHold(card, {.step = [this] { return addUnit(); }, .ended = [this] { sendChange(); }});
    } else {
        // Items that cannot be used while another job runs or waits are tinted and get no gesture.
        card.bg().setColor(asideTint);
    }
}

void MakeMaterialView::showStock()
{
    ui.setNumber("mood_bg/ttf", ownPlayer().getWood());
    ui.setNumber("diamonds_bg/ttf", ownPlayer().getCoin());
    for (const Ref<NodeIconView>& card : cards_) {
        const int64_t id = card->getId();
        const bool isChosen = id == selection_id && state_ != State::Idle;
        card->setNum(ownPlayer().getItemNum(id));
        card->setLightVisible(isChosen && state_ != State::Done);
        // For the chosen item the mark tells whether one more is possible: with 3 chosen, it asks
        // about 4. Other items are asked about a single unit.
        card->setIsShowCanMake(isUnlocked(id) && !firstShortage(id, isChosen ? item_num + 1 : 1));
    }
}

// A resource is bought in the shop, which gets the whole need and then calls onBought. For an
// item, only the missing number is passed on, 6 if 10 are needed and 4 are held; onBought is not
// used there, and the callback closes this window.
void MakeMaterialView::offerMissing(const CraftNeed& need, Callback<> onBought)
{
    if (need.isResource())
        return goShopBuy({.kind = need.thing.toText(), .need = need.total, .onDone = std::move(onBought)});
    InsufficientResourcesView::show({.itemId = need.thing.toInt(),
                                     .needNum = need.total - need.held,
                                     .ismaterial = true,
                                     .func = {this, [this] { remove(); }}});
}

} // namespace qv

/*
 * Runs the card list of the formation editor: it builds a row of cards from what the draft has
 * left, and turns touches into calls on the listener. Choosing a tab or a filter leads to show,
 * which throws all cards away and makes them again. A touch goes through began, moved and ended,
 * with `grip_` telling whether it is a tap, a slide along the list or a piece being carried. The
 * list itself never changes the draft, so its owner has to call refresh after a change.
 */
#include "client/formation/tools_list.h"

#include "client/battle/models/battle_model.h"
#include "client/formation/models/editor_gesture.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/player/game_user.h"
#include "client/tables/config_help.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"

namespace qv::formation
{

using ConfigHelp::getTipStr;

namespace
{

constexpr Tab allTabs[] = {Tab::Heroes, Tab::Soldiers, Tab::Items, Tab::Guild};
constexpr float cardHeight = 102, cardWidth = 90;
constexpr float leavesListAt = 140; // on the screen
// Filters are numbered like their buttons, from 1 to 3, and the first one lists everything.
constexpr int showAll = 1, filters = 3;

// Built from the enum's number, so Heroes gives "btn_1" and Guild "btn_4". Renumbering Tab would
// break the link to the layout.
std::string buttonOf(Tab tab) { return concat("btn_", static_cast<int>(tab)); }

} // namespace

// `ui` and `draft` are kept as references and must outlive the list.
ToolsList::ToolsList(Ui& ui, const FormationDraft& draft, Options options, Listener listener)
    : ui_(ui),
      draft_(draft),
      options_(options),
      listener_(std::move(listener)),
      scroll_(ui.child<ScrollView>("scroll"))
{
    Node& tray = ui_.child("tray");
    // Gives up `roomAtRight` of the tray's width and leaves its height alone.
    ui_.resize(tray, {tray.width() - options_.roomAtRight, tray.height()});
    scroll_.onScroll([this](ScrollNotice) { showOverflow(); });
    ui_.child("arrow_anim")
        .run(action::forever(action::sequence(action::moveBy(0.5, {6, 0}, ease::sineInOut),
                                              action::moveBy(0.5, {-6, 0}, ease::sineInOut))));
    // In front of the list, which hears the same finger.
    ui_.child("fingers").listen(TouchListener{.began = [this](const Touch& touch) { return began(touch); },
                                              .moved = [this](const Touch& touch) { moved(touch); },
                                              .ended = [this](const Touch&) { ended(false); },
                                              .cancelled = [this](const Touch&) { ended(true); },
                                              .swallow = false});
    setUpTabs();

    ui_.onTap("btn_select", [this] { toggleFilter(); });
    for (int filter = 1; filter <= filters; ++filter)
        ui_.onTap(concat("btn_filter_", filter), [this, filter] { show(filter); });
    Node& menu = ui_.child("select_tip");
    // Touching anywhere outside closes the menu, except on its own button: there it stays open, so
    // that the tap which follows lets toggleFilter close it. Were it hidden here, that tap would
    // open it again.
    menu.listen(TouchListener{.began = [this, &menu](const Touch& touch) {
        const bool isInside = menu.worldBox().contains(touch.at);
        menu.setVisible(isInside || ui_.child("btn_select").worldBox().contains(touch.at));
        return isInside;
    }});
    refresh();
}

// --- tabs and filter --------------------------------------------------------------------------------------

void ToolsList::setUpTabs()
{
    const bool defends = draft_.board().stance() == Stance::Defence;
    if (defends)
        ui_.setText(buttonOf(Tab::Items), getTipStr("build"));
    BattleModel::onButtonController({{"soldier", ui_.child(buttonOf(Tab::Soldiers))},
                                     {"hero", ui_.child(buttonOf(Tab::Heroes))},
                                     {defends ? "build" : "buff", ui_.child(buttonOf(Tab::Items))},
                                     {"country", ui_.child(buttonOf(Tab::Guild))}});
    // A board without guild columns has no use for this tab. Hiding the button also bars showTab
    // from choosing it.
    if (draft_.board().columns(Grid::Guild).count() == 0)
        ui_.setVisible(buttonOf(Tab::Guild), false);
    for (const Tab tab : allTabs)
        ui_.onTap(buttonOf(tab), [this, tab] { showTab(tab); });
}

void ToolsList::showTab(Tab tab)
{
    // Locking does not leave a tab that is already open, so a caller has to show the wanted tab
    // before it locks the others.
    if (locked_.contains(tab) || !ui_.child(buttonOf(tab)).visible())
        return;
    // Only a real change of tab goes back to the start of the row. Choosing the current tab again
    // keeps the scroll position, but still drops the filter and tells the listener.
    if (std::exchange(tab_, tab) != tab)
        scroll_.scrollTo({});
    refresh();
    listener_.tabChosen();
}

void ToolsList::toggleFilter()
{
    if (ui_.child<Button>("btn_select").look() == Button::Look::Disabled)
        return;
    // The same two buttons serve both lists: for items they part potions from the rest, for pieces
    // they choose by reach.
    ui_.setText("btn_filter_2", listsItems() ? getTipStr("move") : getTipStr(1839));
    ui_.setText("btn_filter_3", listsItems() ? getTipStr("click") : getTipStr(3186));
    ui_.setVisible("select_tip", !ui_.child("select_tip").visible());
}

bool ToolsList::closeFilter()
{
    Node& menu = ui_.child("select_tip");
    const bool isOpen = menu.visible();
    menu.setVisible(false);
    return isOpen;
}

/// From card to card. Items have their names below them.
float ToolsList::pitch() const { return listsItems() ? 112 : 100; }

// In a defence the third tab offers buildings, which are pieces from the stock and not battle
// items, so the stance decides too.
bool ToolsList::listsItems() const { return tab_ == Tab::Items && draft_.board().stance() == Stance::Attack; }

Piece::Kind ToolsList::listedKind() const
{
    constexpr Piece::Kind kinds[] = {Piece::Kind::Hero, Piece::Kind::Soldier, Piece::Kind::Building,
                                     Piece::Kind::GuildSoldier};
    // Tabs count from 1 and the array from 0: Items, number 3, gives index 2, a building. The
    // array has to keep the order of Tab. In an attack show lists battle items for that tab and
    // does not ask here.
    return kinds[static_cast<size_t>(tab_) - 1];
}

std::string ToolsList::emptyText() const
{
    switch (tab_) {
    case Tab::Heroes:
        return getTipStr(3401);
    case Tab::Soldiers:
        return getTipStr(3402);
    case Tab::Items:
        return listsItems() ? getTipStr(3403) : BattleModel::getNationTip();
    case Tab::Guild:
        // The guild's text depends on whether the player is in one, and is chosen after the
        // switch.
        break;
    }
    return ownPlayer().isInSociaty() ? getTipStr("country_embattle_tip_join")
                                     : getTipStr("country_embattle_tip_no_join");
}

// --- cards ------------------------------------------------------------------------------------------------

void ToolsList::refresh(const Piece& piece, int64_t reserved) { show(showAll, piece, reserved); }

/// `filter`: the number of its button.
void ToolsList::show(int filter, const Piece& piece, int64_t reserved)
{
    // The cards point at nodes which the scroll content owns, so they are dropped before those
    // nodes are removed.
    cards_.clear();
    scroll_.content().removeChildren();
    if (listsItems()) {
        // Filter 3 lets through the potions and filter 2 everything else: with 2 the right side is
        // false, so only items that are not potions match.
        for (const BattleItem& item : draft_.stock().items)
            if (filter == showAll || item.isPotion == (filter == filters))
                addItem(item);
    } else {
        constexpr Reach reaches[] = {Reach::Any, Reach::Ground, Reach::GroundAndAir};
        // What is on its way to the board is no longer offered. With 5 left and 2 reserved the
        // card shows 3; with 2 left and 2 reserved there is no card.
        for (const StockEntry& entry : draft_.offer(listedKind(), reaches[filter - 1]))
            if (const int64_t left = draft_.left(entry.piece) - (entry.piece.isSame(piece) ? reserved : 0);
                left > 0)
                addPiece(entry, left);
    }
    // Needs the final number of cards, and has to come before showOverflow, which compares the
    // scroll position with the furthest one. Five pieces at a pitch of 100 make a row 500 wide.
    scroll_.setContentSize({pitch() * static_cast<float>(cards_.size()), scroll_.height()});
    showOverflow();

    for (const Tab tab : allTabs)
        ui_.child<Button>(buttonOf(tab)).setLook(tab == tab_ ? Button::Look::Chosen : Button::Look::Normal);
    // Heroes and the buildings of a defence have no filter; guild soldiers have one only if the
    // options ask for it.
    const bool canFilter =
        listsItems() || tab_ == Tab::Soldiers || (tab_ == Tab::Guild && options_.filtersGuild);
    ui_.child<Button>("btn_select").setLook(canFilter ? Button::Look::Normal : Button::Look::Disabled);
    ui_.setVisible("select_tip", false);
    ui_.setText("ttf_tip", cards_.empty() ? emptyText() : "");
}

void ToolsList::addPiece(const StockEntry& entry, int64_t left)
{
    const Piece& piece = entry.piece;
    // A building passes id 0 and gets its picture through `buildUrl` below. Only soldiers carry a
    // number. A hero who is dead for good sets both isHeroDie and isCantReborn.
    NodeIconView::Params card{
        .type = NodeIconView::FIGHT_HERO_SOLDIER,
        .id = piece.isBuilding() ? 0 : piece.id,
        .num = piece.isSoldier() ? left : 0,
        .level = piece.level,
        .isHeroDie = entry.absence == Absence::Dead || entry.absence == Absence::DeadForGood,
        .isHome = entry.absence == Absence::AtHome,
        .isRewardOffer = entry.absence == Absence::OnBounty,
        .isCantReborn = entry.absence == Absence::DeadForGood,
        .isHeroFull = piece.isHero() && entry.absence == Absence::None && draft_.isHeroFull(),
        .isHeroTown = piece.isHeroTown,
        .isHeroTownMutex = draft_.isLocked(piece)};
    if (piece.isBuilding())
        card.buildUrl = BuildingLooks(piece.id, piece.level).getDefBuildIcon();
    auto view = create<NodeIconView>(std::move(card));
    view->setName(concat("card_", piece.id));
    addCard(entry, std::move(view));
}

void ToolsList::addItem(const BattleItem& item)
{
    const ItemSlots& slots = draft_.items();
    // With `countsItems` off the number is 0, whatever the slots have left.
    auto view = create<NodeIconView>(NodeIconView::Params{.type = NodeIconView::ITEM,
                                                          .id = item.id,
                                                          .num = options_.countsItems ? slots.left(item) : 0,
                                                          .isHeroTown = item.isHeroTown,
                                                          .isHeroTownMutex = slots.isLocked(item)});
    view->setTTFState();
    view->setStateVisible(slots.isInUse(item));
    view->setName(concat("card_", item.id));
    addCard(item, std::move(view));
}

void ToolsList::addCard(Tool tool, std::unique_ptr<NodeIconView> card)
{
    // The smaller ratio makes the card fit both ways without distortion. One of 180 by 170 gets
    // min(0.5, 0.6) = 0.5 and ends up 90 by 85.
    card->setScale(std::min(cardWidth / card->width(), cardHeight / card->height()));
    // `cards_` does not hold the new card yet, so its size is the index of this one. The half
    // centres it in its slot: index 2 at a pitch of 100 lies at 250.
    card->setPosition(pitch() * (static_cast<float>(cards_.size()) + 0.5f), scroll_.height() / 2);
    cards_.push_back({std::move(tool), &scroll_.content().add(std::move(card))});
}

void ToolsList::showOverflow()
{
    // Less than one unit short of the end already counts as the end, so a small remainder does not
    // keep the arrow showing.
    ui_.setVisible("arrow_anim", scroll_.scrolled().x < scroll_.furthest().x - 1);
}

void ToolsList::unlight()
{
    for (const Card& card : cards_)
        card.view->setLightVisible(false);
}

NodeIconView* ToolsList::cardOf(const Piece& piece) const
{
    for (const Card& card : cards_)
        if (const auto* entry = std::get_if<StockEntry>(&card.tool); entry && entry->piece.isSame(piece))
            return card.view;
    return nullptr;
}

// --- the finger -------------------------------------------------------------------------------------------

bool ToolsList::began(const Touch& touch)
{
    const auto isHit = [&touch](const Card& card) { return card.view->worldBox().contains(touch.at); };
    const auto card = std::ranges::find_if(cards_, isHit);
    // Cards scrolled out of sight still have a box on the screen, so the finger must also be
    // within the list's own frame.
    if (card == cards_.end() || !scroll_.worldBox().contains(touch.at))
        return false;
    // The listener may refresh the list while it handles the press, which would destroy this node
    // and the `card` iterator. Hence the reference that is tested afterwards, and the copy in
    // `pressed_`.
    const Ref<NodeIconView> view = *card->view;
    pressed_ = card->tool;
    scrolledAtPress_ = scroll_.scrolled();
    if (!listener_.pressed(pressed_))
        return false;
    unlight();
    if (view)
        view->setLightVisible(true);
    grip_ = Grip::Tapping;
    return true;
}

void ToolsList::moved(const Touch& touch)
{
    if (grip_ == Grip::Carrying)
        return listener_.carried(touch.at);
    // Once the finger has gone beyond the reach of a tap the touch stays a slide, even if it
    // returns to where it began.
    if (grip_ == Grip::Tapping && touch.at.distance(touch.start) > EditorGesture::tapReach)
        grip_ = Grip::Sliding;
    // Only pieces can be pulled out of the list; a battle item can be tapped or slid. The check
    // follows the change to Sliding directly, so one quick move can go from tap to carrying.
    const auto* entry = std::get_if<StockEntry>(&pressed_);
    if (grip_ != Grip::Sliding || !entry || touch.at.y <= leavesListAt)
        return;
    // A refused pull ends in None, so the rest of this touch does nothing, not even a tap. Either
    // way the list stops following the finger and glides back to where it was at the press.
    grip_ = listener_.pulled(entry->piece, touch.at) ? Grip::Carrying : Grip::None;
    scroll_.setTouchable(false);
    scroll_.scrollTo(scrolledAtPress_, 0.2);
}

void ToolsList::ended(bool isCancelled)
{
    // Reset before the listener is called, so that whatever it sets off finds no grip left over
    // from this touch.
    const Grip grip = std::exchange(grip_, Grip::None);
    // Undoes the lock set in moved, and has to happen for a cancelled touch as well, or the list
    // would stay stuck.
    scroll_.setTouchable(true);
    if (grip == Grip::Carrying)
        listener_.dropped(isCancelled);
    else if (grip == Grip::Tapping && !isCancelled)
        listener_.tapped(pressed_);
}

} // namespace qv::formation

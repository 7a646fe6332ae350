/*
 * Runs the store where a building is picked. The constructor fits the page, wires the buttons and
 * calls showList, which fills the cards of one kind and is called again on a change of tab. A kind
 * is either a tab or "limit", which has no tab of its own and lies under "dec". wanted_ is the
 * building that the opener asked for: the list scrolls to it, and in the tutorial the other cards
 * are set aside. pick ends by removing the page and sending the event that carries the id of the
 * chosen building.
 */
#include "client/works/build_store_view.h"

#include "client/guide/guide.h"
#include "client/guide/models/army_hints.h"
#include "client/kit/ways/locks.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/works/build_store_item.h"
#include "client/works/works.h"
#include "engine/store/key_value_store.h"
#include "engine/ui/button.h"

#include <algorithm>

namespace qv
{

namespace
{

/// Each has a button "tab_KIND".
constexpr std::string_view tabs[] = {"army", "build", "mt", "dec"};

// The user's id is part of the key, so two accounts on one device each keep a tab of their own.
std::string rememberedTabKey() { return concat(UID(), "storeDefault"); }

// The result points into the fixed table or at a literal, never into the argument, so firstTab may
// pass a temporary text. An unknown or empty kind gives the first tab, "army".
std::string_view tabOf(std::string_view kind)
{
    if (kind == "limit")
        return "dec";
    const auto tab = std::ranges::find(tabs, kind);
    return tab == std::end(tabs) ? tabs[0] : *tab;
}

/// The last one, unless only another has something that he can build.
std::string_view firstTab()
{
    // "dec" always counts as offering something, so the search below cannot run off the end. With
    // "mt" remembered, nothing to build there or in "army" but 2 in "build", the store opens on
    // "build".
    const auto offers = [](std::string_view tab) {
        return tab == "dec" || BuildStoreModel::getBuildCanBuildNum(tab) > 0;
    };
    const std::string_view last = tabOf(theStore().text(rememberedTabKey()));
    return offers(last) ? last : *std::ranges::find_if(tabs, offers);
}

/// The tutorial waits for him to pick what it points at.
bool isPickAwaited()
{
    return guideController().buildShopItem() || guideController().isInStep(GuideType::placeWall);
}

void setChosen(Button& button, bool chosen)
{
    button.setLook(chosen ? Button::Look::Chosen : Button::Look::Normal);
}

} // namespace

void rememberStoreTab(std::string_view tab) { theStore().setText(rememberedTabKey(), tab); }

BuildStoreView::BuildStoreView(std::string_view tab, int64_t buildingId)
    : Dialog("store/Layer_Store", {.closesEasily = !guideController().isInGuide()}),
      wanted_(buildingId),
      cards_(ui, {.row = "store/Node_Store_Single_Custom"}, std::bind_front(&BuildStoreView::fillCard, this))
{
    if (Node& body = ui.child("bg"); GlobalIsLiuHai())
        ui.resize(body, {std::min(body.width(), ui.root().width() - 2 * GlobalLiuHaiW()), body.height()});
    // Taken after the page has got its width and before showList, as showLeftMenu narrows the box
    // and reckons from this value.
    fullWidth_ = ui.child("list_box").width();
    ui.setVisible("btn_close", !guideController().isInGuide());
    showPurses();
    for (const auto change : {GameEvent::EVENT_QV_COIN_CHANGE, GameEvent::EVENT_QV_WOOD_CHANGE})
        GameEvent::addEventListener(change, {this, &BuildStoreView::showPurses});
    wireTabs();
    wireLeftMenu();
    showList(tab.empty() ? firstTab() : tabOf(tab));
    if (isPickAwaited()) // else he might lose sight of the card that the tutor means
        cards_.view().setTouchable(false);
    letCardsEnter();
    if (ownPlayer().newPlayerHeroSummonGuideStep == HeroGuide::chooseAltar)
        after(0.5, [this] { hintAtWanted(); });
}

/// The title hides those of the HUD.
void BuildStoreView::showPurses()
{
    ui.setNumber("purse_coin/ttf", ownPlayer().getCoin());
    ui.setNumber("purse_wood/ttf", ownPlayer().getWood());
}

/// The guide to a hero has opened the store for his altar.
void BuildStoreView::hintAtWanted()
{
    const auto wanted = std::ranges::find(cards_.elements(), wanted_, &BuildStoreItemModel::getBid);
    if (wanted == cards_.elements().end())
        return;
    const NodeRef card = cards_.view().row(static_cast<int>(wanted - cards_.elements().begin()));
    const Callback<> free{this, [this] { cards_.view().setTouchable(true); }};
    // The list stays locked while the mask is up, and the callback frees it; when no mask is shown
    // it can be touched at once.
    cards_.view().setTouchable(!showHeroGuideMask(card, HeroGuide::chooseAltar, free));
}

void BuildStoreView::wireTabs()
{
    constexpr int64_t cherryTree = 10809;
    ui.put("tab_dec/icon", createBuildIcon(cherryTree).node);
    for (const std::string_view tab : tabs) {
        const std::string button = concat("tab_", tab);
        const bool hasBadge = tab != "dec" && !guideController().isInGuide();
        createTipNum(hasBadge ? BuildStoreModel::getBuildCanBuildNum(tab) : 0, ui.child(button + "/tip_num"));
        ui.onTap(button, [this, tab] {
            // With "limit" open the "dec" tab already counts as chosen, so a tap on it does not
            // leave that list; left_dec does.
            if (!isPickAwaited() && tabOf(kind_) != tab)
                showList(tab);
        });
    }
}

void BuildStoreView::wireLeftMenu()
{
    for (const std::string_view kind : {"dec", "limit"})
        ui.onTap(concat("left_", kind), [this, kind] {
            if (guideController().isInGuide() || kind == kind_)
                return;
            if (kind == "limit" && ownPlayer().getBuyBuildings().empty())
                TipLayer::code("store_limit_empty");
            else
                showList(kind);
        });
}

void BuildStoreView::showList(std::string_view kind)
{
    kind_ = kind;
    // The tab that the tutorial opens is not remembered, so the player's own choice survives it.
    if (!guideController().isInGuide())
        rememberStoreTab(kind_);
    for (const std::string_view tab : tabs)
        setChosen(ui.child<Button>(concat("tab_", tab)), tab == tabOf(kind));
    setChosen(ui.child<Button>("left_dec"), kind == "dec");
    setChosen(ui.child<Button>("left_limit"), kind == "limit");

    cards_.show({}); // so that no card is filled for each of the changes
    showLeftMenu(tabOf(kind) == "dec");
    cards_.show(BuildStoreModel::getStoreBuilds(kind));
    const auto wanted = std::ranges::find(cards_.elements(), wanted_, &BuildStoreItemModel::getBid);
    cards_.view().scrollToRow(
        wanted == cards_.elements().end() ? 0 : static_cast<int>(wanted - cards_.elements().begin()));
}

void BuildStoreView::showLeftMenu(bool shown)
{
    Node &menu = ui.child("left_menu"), &box = ui.child("list_box");
    // Going from "dec" to "limit" leaves the menu as it is, without a second fade.
    if (menu.visible() == shown)
        return;
    menu.setVisible(shown);
    menu.setOpacity(0);
    menu.run(action::fadeTo(0.2, 255));
    // Reckoned from the full width, not from the present one, so repeated changes do not add up:
    // 900 with a menu of 150 gives 750, and 900 again without it.
    ui.resize(box, {fullWidth_ - (shown ? menu.width() : 0), box.height()});
}

void BuildStoreView::letCardsEnter()
{
    double wait = 0.05;
    // The cards start 0.06 seconds apart, the first at 0.05 and the fifth at 0.29. An index
    // without a node is skipped and adds no wait.
    for (int index = 0; index < cards_.view().count(); ++index)
        if (Node* card = cards_.view().row(index)) {
            card->setOpacity(0);
            card->setScale(0.85f);
            card->run(action::sequence(action::delay(wait), action::fadeTo(0.1, 255)));
            card->run(action::sequence(action::delay(wait), action::scaleTo(0.22, 1, ease::backOut)));
            wait += 0.06;
        }
}

bool BuildStoreView::isAside(const BuildStoreItemModel& offer) const
{
    // A wanted_ of 0 names no building, so then no card is set aside, even in the tutorial.
    return guideController().isInGuide() && wanted_ != 0 && offer.getBid() != wanted_;
}

void BuildStoreView::fillCard(Ui& card, const BuildStoreItemModel& offer)
{
    const bool isHinted =
        ownPlayer().newPlayerHeroSummonGuideStep == HeroGuide::chooseAltar; // with signs of its own
    fillStoreCard(card, offer,
                  {.isAside = isAside(offer), .isPointedAt = !isHinted && offer.getBid() == wanted_});
    card.onTap("card", [this, offer] { pick(offer); });
}

void BuildStoreView::pick(const BuildStoreItemModel& offer)
{
    if (isPickAwaited() && isAside(offer))
        return;
    if (const int64_t level = awaitedCityLevel(offer)) {
        gotoMainCityUp(level);
        return;
    }
    if (isBuiltOut(offer))
        return TipLayer::code(3215);
    remove();
    GameEvent::dispatchEvent(GameEvent::EVENT_QV_CREATE_NEW_BUILD, Value::map({{"bid", offer.getBid()}}));
}

} // namespace qv

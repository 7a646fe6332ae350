/*
 * Lays out groups of heroes as cards, and a tap on a card opens the altar window for that hero.
 * The view rebuilds its whole list at the start and whenever the event of the hero list comes,
 * while a card rewrites just its own progress through followStock. Both read the hero afresh from
 * currentHero, since it hands out copies. During the summoning guide a rebuild also picks the card
 * to point at.
 */
#include "client/army/heroes/hero_show_view.h"

#include "client/army/heroes/hero_altar_view.h"
#include "client/city/city.h"
#include "client/guide/models/army_hints.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "engine/ui/scroll_view.h"

#include <algorithm>

namespace qv
{

namespace
{

// Measures at scale 1. refresh scales cards and rows, but not the titles.
constexpr float slotWidth = 232, rowHeight = 260, titleHeight = 52;

/// A hero's card: how far he is from his next level, or from being summoned.
class HeroShowSingleHeroView : public Node
{
public:
    // What is set here stays for the life of the card; what depends on level or stock belongs in
    // showProgress. The anchor is the middle because refresh places cards by their centres.
    explicit HeroShowSingleHeroView(int64_t id) : id_(id), ui_(Layout::loadNode("hero/Node_Hero_Card"))
    {
        setName(concat("hero_", id));
        setSize(ui_.root().size());
        setAnchor(0.5f, 0.5f);
        ui_.addTo(*this);
        const HeroModel hero = currentHero(id);
        ui_.setPicture("img_hero", hero.getAvatarIconUrl());
        ui_.setPicture("img_quality", concat("insufficient_resources_item_quality_strip_",
                                             std::max(hero.getQuality(), 1), ".png"));
        ui_.setPicture("nation", hero.getNationIcon());
        ui_.setText("ttf_name", hero.getName());
        showProgress();
        followStock({this, &HeroShowSingleHeroView::showProgress});
    }

    /// Once it is in its list.
    void onTap(std::function<void()> tapped) { ui_.onTap("bg", std::move(tapped)); }
    Node& body() { return ui_.child("bg"); }

private:
    void showProgress()
    {
        // Taken anew at each call: the copy in the constructor would keep the old level.
        const HeroModel hero = currentHero(id_);
        // Level 0 is a hero not yet summoned: he is dimmed and his level hidden, but he can still
        // grow. At HERO_MAX_LEVEL the need gives way to bar_ttf_2.
        const bool isOwned = hero.getLevel() > 0, canGrow = hero.getLevel() < globals().HERO_MAX_LEVEL;
        const Requirement need(hero.needToLvup());
        ui_.child("img_hero").setColor(isOwned ? Color{255, 255, 255} : Color{150, 150, 165});
        ui_.setVisible("level_bg", isOwned);
        ui_.setNumber("level", hero.getLevel());
        ui_.setVisible("img_sleep", hero.isDeadSleep());
        ui_.setVisible("need_bg", canGrow);
        ui_.setVisible("bar_ttf_2", !canGrow);
        showItemProgress(ui_, need);
        showUpArrow(ui_.child("icon_type"), need, canGrow);
    }

    int64_t id_;
    Ui ui_;
};

} // namespace

std::string heroWindowTitle(const MapId& altar)
{
    return ownPlayer().getBuildByBid(altar) ? ConfigHelp::getConfigName(altar.buildingId())
                                            : ConfigHelp::getTipStr(2906);
}

HeroShowView::HeroShowView(MapId altar)
    : CommonBgView({.layout = "hero/Layer_Hero_Show", .title = heroWindowTitle(altar)}),
      altar_(std::move(altar))
{
    // The altar is copied into the function, so it does not lean on a member of the view.
    if (altar_)
        removeFunc = [altar = altar_] { mapTools().alertMenuByBid(altar); };
    GameEvent::addEventListener(GameEvent::EVENT_HERO_LIST_REFERSH, {this, &HeroShowView::refresh});
    refresh();
}

void HeroShowView::refresh()
{
    auto& list = ui.child<ScrollView>("listView");
    const std::vector<HeroGroup> groups = heroGroups(static_cast<bool>(altar_));
    ui.setVisible("ttf_empty", groups.empty());
    list.content().removeChildren();
    // Heights are not known until the cards are placed, so y runs from 0 into the negative and the
    // page is lifted at the end.
    Node& page = list.content().add(create<Node>()); // filled from its origin down

    // Five cards need 5 * 232 = 1160. A list 1000 wide takes four at a step of 250, unscaled; one
    // of 800 has a step of 200 and shrinks its cards to about 0.86.
    const size_t lineNum = list.width() < 5 * slotWidth ? 4 : 5;
    const float step = list.width() / static_cast<float>(lineNum), scale = std::min(step / slotWidth, 1.f);
    float top = 0;
    NodeRef firstToSummon;
    for (const HeroGroup& group : groups) {
        Ui title = Layout::loadLayer("hero/Node_Hero_Show_Title", {list.width(), titleHeight});
        title.setText("ttf", ConfigHelp::getTipStr(group.title));
        title.addTo(page).setPosition(0, top -= titleHeight);
        for (size_t i = 0; i < group.ids.size(); ++i) {
            const int64_t id = group.ids[i];
            // A row is opened by its first card. After the first title top is -52; at scale 1 the
            // row brings it to -312, and the cards are centred at -182.
            if (i % lineNum == 0)
                top -= rowHeight * scale;
            auto& card = page.add(create<HeroShowSingleHeroView>(id));
            card.setScale(scale);
            card.setPosition(step * (static_cast<float>(i % lineNum) + 0.5f), top + rowHeight * scale / 2);
            card.onTap([this, id] { showWindow<HeroAltarView>(id, altar_, static_cast<bool>(altar_)); });
            const HeroModel hero = currentHero(id);
            // The guide points at the first hero not yet summoned whose items are in stock.
            if (!firstToSummon && hero.getLevel() == 0 && Requirement(hero.needToLvup()).hasItems())
                firstToSummon = card.body();
        }
    }
    // A title and two full rows end at -572, which gives 582 with the margin of 10. A shorter list
    // takes the height of the view, so that it still begins at the top.
    const float height = std::max(10 - top, list.height());
    list.setContentSize({list.width(), height});
    page.setPosition(0, height);
    list.scrollTo({});
    if (ownPlayer().newPlayerHeroSummonGuideStep == HeroGuide::chooseHero)
        after(0.2, [this, firstToSummon] { guideToSummon(firstToSummon); });
}

void HeroShowView::guideToSummon(NodeRef card)
{
    auto& list = ui.child<ScrollView>("listView");
    // The list is locked after the mask is really shown, because the mask's callback is what
    // unlocks it. With no card to point at, the list stays free.
    if (!card ||
        !showHeroGuideMask(card, HeroGuide::chooseHero, {this, [&list] { list.setTouchable(true); }}))
        return;
    list.setTouchable(false);
    startBreathing(card);
}

} // namespace qv

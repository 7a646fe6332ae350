/*
 * Joins the three panels into one window around a single hero id. The panels answer through
 * callbacks: turn() moves along the ring, heroRaised() and heroPlaced() follow a successful
 * request. Each brings the shared state up to date, then calls refresh(), which reads the hero
 * anew and fills all three panels, and only then starts an animation. What happened is kept in
 * flags until onClose(), which tells the hero list to refresh if it has to.
 */
#include "client/army/heroes/hero_altar_view.h"

#include "client/army/heroes/hero_altar_panels.h"
#include "client/army/heroes/hero_altar_right_content.h"
#include "client/army/heroes/hero_looks.h"
#include "client/army/heroes/hero_show_view.h"
#include "client/city/city.h"
#include "client/guide/models/army_hints.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/screen/scene_base.h"

namespace qv
{

namespace
{

template <class Panel, class... Arguments>
Ref<Panel> putPanel(Ui& ui, std::string_view place, Arguments&&... arguments)
{
    return ui.put(place, create<Panel>(std::forward<Arguments>(arguments)...)).template as<Panel>();
}

} // namespace

HeroAltarView::HeroAltarView(int64_t heroId, MapId altar, bool awaken)
    : CommonBgView(
          {.layout = "hero/heroInfo/Layer_Hero_Altar", .title = heroWindowTitle(altar), .fillsScreen = true}),
      heroId_(heroId),
      altar_(std::move(altar)),
      awaken_(awaken),
      ring_(awaken)
{
    hideTitleBg();
    setItemBgShowHandle(true);
    center_ =
        putPanel<HeroAltarCenterContent>(ui, "layout_center", Callback<int>(this, &HeroAltarView::turn));
    left_ = putPanel<HeroAltarLeftContent>(ui, "layout_left", *this);
    right_ = putPanel<HeroAltarRightContent>(
        ui, "layout_right",
        HeroAltarRightContent::Params{.screen = this,
                                      .altar = awaken_ ? altar_ : MapId(),
                                      .heroUp = {this, &HeroAltarView::heroRaised},
                                      .changeOrSummon = {this, &HeroAltarView::heroPlaced}});
    refresh();
    followStock({this, &HeroAltarView::refresh});
    GameEvent::addEventListener(GameEvent::EVENT_HERO_CHANGE_RESET_TIME, {this, &HeroAltarView::refresh});
    if (ownPlayer().newPlayerHeroSummonGuideStep == HeroGuide::summon)
        after(0.2, [this] { guideToButton(); });
}

void HeroAltarView::refresh()
{
    const HeroModel hero = currentHero(heroId_);
    setBackground(backgroundOf(hero));
    center_->updateView(hero, ring_.leadsOnFrom(heroId_));
    left_->updateView(hero);
    right_->updateView(hero);
}

void HeroAltarView::turn(int by)
{
    heroId_ = ring_.neighbour(heroId_, by);
    // Must come before enterFrom(), since it makes the portrait that then slides in.
    refresh();
    center_->enterFrom(by);
}

void HeroAltarView::heroRaised(const HeroModel& before)
{
    const HeroModel hero = currentHero(before.getId());
    if (before.getLevel() == 0) {
        // A summoned hero moves from the missing ones to the owned, so the order for the arrows is
        // built again.
        ring_ = HeroRing(awaken_);
        // Adds to the flag and does not clear it, so a later raise cannot undo what an earlier
        // summoning set.
        isCloseAll |= static_cast<bool>(hero.getBid()); // the altar has its hero: nothing is left to choose
    }
    isNeedRefreshShowView_ |= before.getLevel() == 0;
    refresh();
    center_->heroLevelUp(before, hero);
    if (altar_)
        dispatchFEA(CityCommand::OpenMenu, altar_);
}

void HeroAltarView::heroPlaced()
{
    // The ring for an altar leaves out awake heroes, so the one just placed may no longer be in
    // it; neighbour() then goes to the first.
    ring_ = HeroRing(awaken_);
    isCloseAll = isNeedRefreshShowView_ = true;
    refresh();
    center_->successAniFunc();
}

void HeroAltarView::guideToButton()
{
    if (showHeroGuideMask(right_->getGuideButton(), HeroGuide::summon))
        ownPlayer().tipGuideIsShow = false;
}

void HeroAltarView::onClose()
{
    if (altar_)
        mapTools().alertMenuByBid(altar_);
    // Handed to the scene and not to this window, which is closing. Without a running scene
    // nothing is sent.
    if (SceneBase* scene = runningView(); scene && isNeedRefreshShowView_)
        scene->after(0, [] { GameEvent::dispatchEvent(GameEvent::EVENT_HERO_LIST_REFERSH); });
    CommonBgView::onClose();
}

} // namespace qv

/*
 * Shows one track at a time, the player's or a hero's, and lets its prizes be claimed. select() is
 * the hub: it sets hero_ and track_, then redraws tiers, heads, title and time, and the fill
 * methods read those two fields. Progress is not stored here: trophies() and isTaken() ask the
 * player's record at each drawing, so a claim needs no more than a refresh of both lists.
 * Scrolling feeds back into the title and the two arrow buttons through followScrolling(). The end
 * of a season and newly reached stages go their own way through checkSeasonReset().
 */
#include "client/goals/season_view.h"

#include "client/goals/rpc_goals.h"
#include "client/goals/season_stage_tip_view.h"
#include "client/goals/task_season_reset.h"
#include "client/goals/task_season_stage_view.h"
#include "client/kit/items/item_popup_view.h"
#include "client/kit/tips/common_tip_view.h"
#include "client/kit/ways/locks.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/text/reading_side.h"
#include "client/runtime/values/number_format.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/current.h"
#include "client/tables/rows/hero_row.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

/// The road goes up and down from tier to tier. Each draws its half of the way on both sides.
constexpr float cellWidth = 190, middleLine = 280, swing = 46, awardsAway = 132;

// Odd tiers stand at 280 + 46 = 326 and even ones at 280 - 46 = 234, so neighbours lie 92 apart.
float lineOf(const SeasonTier& tier) { return middleLine + (tier.number % 2 == 1 ? swing : -swing); }

/// Those that he has come first.
std::vector<int64_t> everybody()
{
    // The leading 0 is the player himself. The partition below starts behind it, so he stays at
    // the head of the list.
    std::vector<int64_t> all{0};
    for (const HeroRow& row : tableOf<HeroRow>())
        if (!row.hide)
            all.push_back(row.number);
    // Stable, so that both the heroes he has and those he lacks keep the order of the table.
    std::stable_partition(all.begin() + 1, all.end(),
                          [](int64_t hero) { return ownPlayer().getHeroInfo(hero) != nullptr; });
    return all;
}

} // namespace

SeasonView::SeasonView(int64_t hero)
    : CommonBgView({.layout = "task_saiji/Layer_Season",
                    .title = getTipStr("saiji_1000"),
                    .purses = Purses::Diamonds}),
      hero_(hero),
      heads_(ui, {"task_saiji/Node_Head_Item", "scroll_left_btn", ""},
             std::bind_front(&SeasonView::fillHead, this)),
      tiers_(ui, {"task_saiji/Node_Season_Scroll_Item", "scroll_saiJi"},
             std::bind_front(&SeasonView::fillTier, this))
{
    // The track runs on beside a cut-out, and its end comes out of there.
    constexpr float start = 30, end = 80;
    GlobalLiuHaiChangeSize(tiers_.view());
    tiers_.view().setPadding(start, end + GlobalLiuHaiW());
    setSeasonNote();
    tiers_.view().onScroll([this](ScrollNotice) { followScrolling(); });
    // Both buttons can do the same, since followScrolling() shows just the one on whose side the
    // current tier has left the view.
    for (const char* button : {"btn_left", "btn_right"})
        ui.onTap(button, [this] { scrollToCurrentItem(0.5); });
    ui.onTap("img_btn_title_tip", [this] {
        // A hero's first stage has no badge, so his pages count from the second: stage 3 of a hero
        // opens page 2, stage 3 of the player page 3. The fields are read at the tap, not when the
        // view is built.
        showDialog<SeasonStageTipView>(hero_, hero_ == 0 ? shownStage_ : shownStage_ - 1, track_);
    });
    heads_.show(everybody());
    // The heads have to be filled before this, because their elements decide whether the hero can
    // be chosen. One who is hidden or not in the table gives way to the player's track.
    select(std::ranges::count(heads_.elements(), hero) > 0 ? hero : 0);

    using namespace GameEvent;
    addEventListener(UPDATE_SERVERTIME, {this, &SeasonView::showTimeLeft});
    addEventListener(GAME_QV_SEASON_RESET, {this, &SeasonView::checkSeasonReset});
    // The same hero is selected again to build track_ anew from the record. This also brings the
    // list back to the current tier.
    addEventListener(GAME_QV_SERVER_TO_CLIENT_SEASON_REFRESH, {this, [this] {
                                                                   select(hero_);
                                                                   checkSeasonReset();
                                                               }});
    // The events tell only of what comes later; a reset or a stage that already waits when the
    // view opens is found here.
    after(0.3, [this] { checkSeasonReset(); });
}

int64_t SeasonView::trophies() const
{
    return hero_ == 0 ? ownPlayer().getTropyNum() : ownPlayer().getHeroTrophy(hero_);
}

bool SeasonView::isTaken(const SeasonTier& tier) const
{
    return hero_ == 0 ? ownPlayer().activity_awards.contains(tier.number)
                      : ownPlayer().getHeroAwardState(hero_).contains(tier.number);
}

// The season is over from the very second of its end time on.
bool SeasonView::isOver() const { return ownPlayer().season_activity_end_time <= SERVERTIME(); }

// --- whose track -----------------------------------------------------------------------------------------

void SeasonView::fillHead(Ui& cell, int64_t hero)
{
    // A hero he does not have is grey and shows no count, yet can be tapped to look at his track.
    const bool isOwned = hero == 0 || ownPlayer().getHeroInfo(hero) != nullptr;
    const int64_t waiting =
        hero == 0 ? ownPlayer().getSeasonCanRewardNum() : std::ssize(ownPlayer().getHeroSeasonAwardNum(hero));
    cell.setVisible("cup", hero == 0);
    cell.put("icon", hero == 0 ? nullptr : createItemIcon(hero).node);
    cell.child("icon").setGrey(isOwned ? Grey::None : Grey::Tree);
    cell.setVisible("img_select", hero == hero_);
    createTipNum(isOwned ? waiting : 0, cell.child("img_tip"));
    cell.onTap("cell", [this, hero] {
        if (hero != hero_)
            select(hero);
    });
}

// hero_ and track_ must be set before the lists are drawn, since fillTier and fillHead read them.
void SeasonView::select(int64_t hero)
{
    hero_ = hero;
    track_ = hero == 0 ? playersTrack() : heroTrack(hero);
    tiers_.show(track_);
    heads_.refresh();
    // Called outright, because followScrolling() renews the title only when the stage number
    // changes. Going from the player's stage 2 to a hero's stage 2 would otherwise leave the
    // player's title and picture.
    refreshTitle(stageAt(track_, trophies()));
    scrollToCurrentItem(0);
    showTimeLeft();
}

// --- the track -------------------------------------------------------------------------------------------

void SeasonView::fillTier(Ui& cell, const SeasonTier& tier)
{
    // Stages with an even index get the band and odd ones do not, so neighbouring stages can be
    // told apart.
    cell.child("band").setOpacity(tier.stage_index % 2 == 0 ? 255 : 0);
    cell.child("node").setPosition(cellWidth / 2, lineOf(tier));

    // The first stage of a hero is drawn like a common tier. His badge pictures therefore count
    // one lower: stage 2 uses badge 1.
    const bool hasBadge = tier.isStage && (hero_ == 0 || tier.stage_index > 1);
    cell.setVisible("img_level_icon", hasBadge);
    if (hasBadge)
        cell.setPicture("img_level_icon",
                        hero_ == 0 ? concat("task_saiji_new_level_", tier.stage_index, ".png")
                                   : concat("task_saiji_hero_badge", tier.stage_index - 1, ".png"));
    cell.setVisible("img_bg", !hasBadge);
    cell.child("img_bg").setGrey(tier.trophy_min <= trophies() ? Grey::None : Grey::Alone);
    cell.setVisible("ttf_stage_num", !hasBadge && !tier.isPlain);
    cell.setText("ttf_stage_num", numeralOf(track_, tier));
    cell.setNumber("ttf_cup_num", tier.trophy_min);

    showRoad(cell, tier);
    showMarker(cell, tier);
    showAward(cell, tier);
}

void SeasonView::showRoad(Ui& cell, const SeasonTier& tier)
{
    // The way between two tiers belongs to two cells: "out" is its first half, "in" of the next
    // cell its second. With 0.75 of it done, "out" gets 2 * 0.75 = 1.5, clamped to full, and "in"
    // gets 1.5 - 1 = 0.5, so half of it is filled.
    const int64_t current = tierAt(track_, trophies());
    // Ways behind the current tier are full and those ahead empty; only the one that starts at the
    // current tier has a share to work out.
    const auto doneAfter = [&](int64_t number) {
        return number < current ? 1 : number > current ? 0 : shareToNext(track_, number, trophies());
    };
    // Half a way spans 95 across and 46 up or down, which makes it about 105.6 long at about 25.8
    // degrees. Both follow from the constants, so a new cellWidth or swing needs no change here.
    const float half = std::hypot(cellWidth / 2, swing);
    const float slope = std::atan2(swing, cellWidth / 2) * 180 / std::numbers::pi_v<float>;
    const bool isHigh = tier.number % 2 == 1;
    cell.child("road").setPosition(cellWidth / 2, lineOf(tier));
    const auto show = [&](const std::string& side, bool isThere, double done, float degrees) {
        cell.setVisible(side, isThere);
        cell.setVisible(side + "_full", isThere && done > 0);
        cell.child(side).setSize(half + 1, 26);
        cell.child(side + "_full").setSize((half + 1) * static_cast<float>(std::clamp(done, 0.0, 1.0)), 16);
        cell.child(side).setRotation(degrees);
        cell.child(side + "_full").setRotation(degrees);
    };
    // The last tier has no way out and the first none in. Odd tiers stand high, so their two
    // halves slope opposite to those of even ones.
    show("out", tier.number < std::ssize(track_), 2 * doneAfter(tier.number), isHigh ? slope : -slope);
    show("in", tier.number > 1, 2 * doneAfter(tier.number - 1) - 1, isHigh ? -slope : slope);
    // It is filled from the middle between the two on, and a unit before that, or a seam would show.
    const Point middle{-cellWidth / 2, isHigh ? -swing : swing};
    cell.child("in_full").setPosition(middle * ((half + 1) / half));
}

/// How many trophies there are, where they stand on the road.
void SeasonView::showMarker(Ui& cell, const SeasonTier& tier)
{
    // One cell at most carries the marker. With exactly the trophies of the last tier it still
    // stands there; with more it is gone.
    const bool isHere = tier.number == tierAt(track_, trophies()) && trophies() <= track_.back().trophy_min;
    cell.setVisible("bg_up", isHere);
    cell.root().setZ(isHere ? 1 : 0); // its flag reaches into the next one
    if (!isHere)
        return;
    // The last tier has no next one to measure against, so its share stays 0.
    const auto share = static_cast<float>(
        tier.number < std::ssize(track_) ? shareToNext(track_, tier.number, trophies()) : 0);
    // The marker follows the slope. Halfway from an odd tier it is at x = 95 + 95 = 190 and y =
    // 326 - 46 = 280, which is the edge of the cell on the middle line.
    const float down = tier.number % 2 == 1 ? -2 * swing : 2 * swing;
    cell.child("bg_up").setPosition(cellWidth / 2 + share * cellWidth, lineOf(tier) + share * down);
    cell.child("flag").setPosition(share * down > 0 ? -60 : 0, 0); // the next prize stands high
    cell.setNumber("flag/ttf", trophies());
}

void SeasonView::showAward(Ui& cell, const SeasonTier& tier)
{
    // A tier that opens a stage shows no prize here, even if it has one.
    const bool has = !tier.isStage && tier.award.has_value(), isReached = tier.trophy_min <= trophies();
    cell.setVisible("layout_award", has);
    if (!has)
        return;
    // The prize lies on the outer side of the bend: at 326 + 132 = 458 for odd tiers, at 234 - 132
    // = 102 for even ones.
    const float away = tier.number % 2 == 1 ? awardsAway : -awardsAway;
    cell.child("layout_award").setPosition(cellWidth / 2, lineOf(tier) + away);
    cell.put("img_award_icon", createItemIcon(tier.award->thing, {.shopLook = true}).node);
    cell.setText("ttf_award_num", shopNum(tier.award->count));
    // Of the three states, an unreached prize has neither sign nor dot, a waiting one has the dot
    // and the turning light, and a taken one has the sign and a darker slot.
    const bool waits = isReached && !isTaken(tier);
    cell.setVisible("img_award_get_sign", isReached && !waits);
    cell.child("slot").setColor(isReached && !waits ? Color{150, 150, 150} : Color{255, 255, 255});
    createTipNum(waits ? 1 : 0, cell.child("img_tip_dian"));
    Node& light = cell.child("particle");
    light.setVisible(waits);
    // A cell is filled again at each refresh. Without the stop, another endless turn would be
    // added to the one still running.
    light.stopAllActions();
    if (waits)
        light.run(action::forever(action::rotateBy(20, 360)));
    // The tap keeps its own copy of the tier, so it stays valid when select() replaces track_.
    cell.onTap("layout_award", [this, tier] { claim(tier); });
}

// Needs a tier with an award, which showAward() ensures by setting the tap for no others. The
// checks run in order, and the first that fails ends the claim with its own answer: not due,
// season over, store full, too many people.
void SeasonView::claim(const SeasonTier& tier)
{
    const GameUser& me = ownPlayer();
    const auto [thing, count] = *tier.award;
    if (tier.trophy_min > trophies() || isTaken(tier)) {
        tiers_.view().stopScrolling();
        ItemPopupView::show(thing);
        return;
    }
    if (isOver())
        return TipLayer::code("saiji_1013");
    // The prize must fit whole. With a limit of 1000, 900 in store and 100 to come pass, but 950
    // and 100 do not.
    const bool isFull = (thing == "coin" && me.getCoin() + count > me.getGoldLimit()) ||
                        (thing == "wood" && me.getWood() + count > me.getWoodLimit());
    if (isFull) {
        gotoCapacityExpansion(thing.toText());
        return;
    }
    // The room needed is that of one piece times the count. Things that take up no population skip
    // the check.
    const int64_t people = ConfigHelp::getItemConfig(thing)["population"].toInt() * count;
    if (people > 0 && me.getPersonCur() + people > me.personMax())
        return showPopulationLock();
    // Both lists depend on what was taken: the tier for its sign and light, the head for its
    // count.
    const Callback<> done{this, [this] {
                              tiers_.refresh();
                              heads_.refresh();
                          }};
    if (hero_ == 0)
        RpcCode::getSeasonAward(tier.number, done);
    else
        RpcCode::getHeroSeasonAward(hero_, tier.number, done);
}

void SeasonView::scrollToCurrentItem(double seconds)
{
    // Tiers count from 1 and rows from 0.
    if (!track_.empty())
        tiers_.view().scrollToRow(static_cast<int>(tierAt(track_, trophies())) - 1, seconds);
    // Brings buttons and title up to date without waiting for a notice from the list.
    followScrolling();
}

void SeasonView::followScrolling()
{
    if (track_.empty())
        return;
    const ListView& view = tiers_.view();
    // Has to equal the start padding that the constructor gives the list, or buttons and title
    // would be off by the difference.
    constexpr float before = 30;
    // This is where the centre of the current tier lies within the view. Tier 3 has its centre at
    // 30 + 2.5 * 190 = 505; scrolled by 600 it is at -95, so the left button appears.
    const float current =
        before + (static_cast<float>(tierAt(track_, trophies())) - 0.5f) * cellWidth - view.scrolled().x;
    ui.setVisible("btn_left", current < 0);
    ui.setVisible("btn_right", current > view.width());

    // Gives the last tier whose centre is not past the middle of the view. Unscrolled and 800
    // wide, (400 - 30) / 190 + 0.5 is about 2.4, hence tier 2: its centre is at 315, that of tier
    // 3 at 505.
    const auto inMiddle =
        static_cast<int64_t>((view.scrolled().x + view.width() / 2 - before) / cellWidth + 0.5f);
    // Before the centre of the first tier the result is 0 or less, which is no tier number.
    const int64_t stage = atLevel(track_, std::max<int64_t>(inMiddle, 1)).stage_index;
    if (stage != shownStage_)
        refreshTitle(stage);
}

void SeasonView::refreshTitle(int64_t stage)
{
    // Noted even when the title is then hidden, or followScrolling() would call again at each
    // notice.
    shownStage_ = stage;
    const bool ofHero = hero_ != 0;
    ui.setVisible("title", !track_.empty() && (!ofHero || stage > 1));
    if (ofHero && stage <= 1)
        return;
    ui.setText("title/ttf_title",
               formatText(getTipStr(ofHero ? "state_1066" : "state_1065"), ofHero ? stage - 1 : stage));
    ui.setPicture("title/img_title_icon", ofHero ? concat("task_saiji_hero_badge", stage - 1, ".png")
                                                 : concat("task_saiji_new_level_", stage, ".png"));
}

// --- the season itself -----------------------------------------------------------------------------------

void SeasonView::setSeasonNote()
{
    Node& button = getBtnNote();
    button.setVisible(true);
    addClickEventListenerNew(button, [this](Node& tapped) {
        CommonTipView::toggle(note_, *this,
                              {.value = getTipStr("saiji_1010"),
                               .type = CommonTipView::Type::UP,
                               .posNode = tapped,
                               .touchNode = tapped,
                               .width = 400,
                               .anchorPointX = 0.2f});
    });
}

// The two labels swap roles with the reading direction. Once the season is over the caption is
// emptied and the other label says so.
void SeasonView::showTimeLeft()
{
    getLayoutTime().setVisible(!track_.empty());
    const bool isLeftward = readsLeftward(); // the caption stands where reading begins
    com_params.setText(isLeftward ? "ttf_time" : "ttf_time_tip", isOver() ? "" : getTipStr("saiji_1012"));
    com_params.setText(isLeftward ? "ttf_time_tip" : "ttf_time",
                       isOver()
                           ? getTipStr("saiji_1013")
                           : GlobalTimeFormat(ownPlayer().season_activity_end_time, {.shortForm = true}));
}

void SeasonView::checkSeasonReset()
{
    if (playersTrack().empty()) // the notice shows the stages
        return;
    // A pending reset goes first; stages are looked at only when there is none.
    if (ownPlayer().seasonReset.empty()) {
        if (!reset_) // else he still reads how the last season ended
            checkStage();
        return;
    }
    // A second reset replaces the window of the first, so they do not pile up.
    if (reset_)
        reset_->remove();
    // Taking the value out leaves the field empty, so the next event does not show the same reset
    // again.
    reset_ = showDialog<TaskSeasonReset>(std::exchange(ownPlayer().seasonReset, {}));
    GameEvent::dispatchEvent(GameEvent::EVENT_TASK_CHANGE);
    GameEvent::dispatchEvent(GameEvent::EVENT_TASK_CHANGE_NUM);
    RpcCode::seasonResetSign();
}

/// One is celebrated: his own goes before those of heroes. All are noted.
void SeasonView::checkStage()
{
    GameUser& me = ownPlayer();
    const GameUser::NewStages reached = me.getSeasonStage();
    if (!reached.cup && reached.hero.empty())
        return;
    if (reached.cup)
        me.tip_stage_info.insert(reached.cup->stage_index);
    std::map<int64_t, int64_t> ofHeroes;
    // Gathered so that one call at the end can report the stages of all these heroes.
    for (const auto& [hero, stage] : reached.hero) {
        me.setHeroTipStageInfo(stage.stage_index, hero);
        ofHeroes[hero] = stage.stage_index;
    }
    const int64_t hero = reached.cup ? 0 : reached.hero.begin()->first;
    const auto& stage = reached.cup ? *reached.cup : reached.hero.begin()->second;
    // The view turns to the hero who is celebrated. For the player's own stage it stays where it
    // is.
    if (hero != 0 && hero != hero_)
        select(hero);
    // The tier comes from a track fetched for this hero, since track_ may still be a hero's while
    // the player is celebrated.
    showDialog<TaskSeasonStageView>(hero, atLevel(hero == 0 ? playersTrack() : heroTrack(hero), stage.tier));
    RpcCode::seasonStageSign(reached.cup ? reached.cup->stage_index : 0, ofHeroes);
}

} // namespace qv

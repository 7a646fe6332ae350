/*
 * Keeps the displays of chest, keys, trophies and guild gift in step with the player's record.
 * Game events drive it: `listen` ties them to methods that read the record anew, and the clock
 * event runs `tick`, which also decides when to ask the server for hourly keys. During a battle
 * `isBattleSettlement_` holds back `showKeys` and `showTrophies`, so `shownKeys_` and
 * `shownTrophies_` keep the old counts. When the fight closes, `playKey` compares those with the
 * record, flies in the gains and then lets the numbers catch up.
 */
#include "client/fight/slave_chest.h"

#include "client/fight/rpc_cages.h"
#include "client/fight/slave_looks.h"
#include "client/goals/goals.h"
#include "client/guild/models/country_new_need_model.h"
#include "client/kit/icons/icon_view.h"
#include "client/kit/rewards/key_flight.h"
#include "client/kit/ways/locks.h"
#include "client/player/game_user.h"
#include "client/player/season_track.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/item_ids.h"
#include "engine/layout/timelines.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr int64_t guildGift = 50099;
// Without this pause, `tick` would ask again at each clock event for as long as keys stay due or
// no record has come.
constexpr int64_t secondsBetweenFetches = 5;
// After the battle has closed.
constexpr double flightStarts = 0.5, flightLands = 1.5, numbersFollow = 2;

// At least 1, because `showKeys` divides by it.
int64_t keysForChest() { return std::max<int64_t>(ConfigHelp::getItemConfigNeedKeyNum(BoxOfSlavesId), 1); }

// A copy of four numbers from the record. `next` is a moment on the server's clock, not a
// duration.
struct HourlyKeys {
    int64_t today, limit, each, next;

    // Falls below zero if `today` passes `limit`, so the tests on it ask for more than zero.
    int64_t leftToday() const { return limit - today; }
};

HourlyKeys hourlyKeys()
{
    const Value& box = ownPlayer().getSlaveBox();
    return {checkint(box["box_key_daily_max"]), checkint(box["box_key_daily_limit"]),
            checkint(box["box_key_hourly_num"]), checkint(box["box_key_time"])};
}

// The look at `playing` lets callers repeat this on each refresh without throwing a running loop
// back to its start.
void keepMoving(Node& node, std::string_view motion, bool moves)
{
    Timeline& timeline = timelineOn(node, motion);
    if (!moves)
        timeline.goTo(0);
    else if (!timeline.playing())
        timeline.play(Loop::Yes);
}

} // namespace

SlaveChest::SlaveChest(Node& page, Ui& ui, Ui& header) : page_(page), ui_(ui), header_(header)
{
    ui.onTap("btn_box", [this] { onBoxClickHandle(); });
    ui.onTap("layout_gift_tip", [this] { onGiftTapped(); });
    header.onTap("btn_rank", [] { openSeason(); });
    header.onTap("btn_key", [this] {
        const NodeRef button = header_.child("btn_key");
        CommonTipView::toggle(keyTip_, header_.root(),
                              {.value = concat(getTipStr("cage_1002"), "\n", getTipStr("cage_1003")),
                               .type = CommonTipView::Type::UP,
                               .posNode = button,
                               .touchNode = button,
                               .width = 400});
    });
    // Listeners come first, then each display is filled once by hand rather than waiting for its
    // event. `tick` makes the first fetch, since `hasRecord_` is still false and `nextFetch_` is
    // 0.
    listen();
    showKeys();
    showTrophies();
    refreshDailyTrophy();
    tick();
}

void SlaveChest::listen()
{
    using namespace GameEvent;
    const auto on = [this](std::string_view event, void (SlaveChest::*handle)()) {
        addEventListener(event, {page_, [this, handle] { (this->*handle)(); }});
    };
    on(UPDATE_SERVERTIME, &SlaveChest::tick);
    on(GAME_QV_BOX_KEY_CHANGE, &SlaveChest::showKeys);
    for (const std::string_view event :
         {GAME_QV_SEASON_RESET, GAME_QV_TROPHY_NUM_REFRESH, EVENT_SEASON_CHANGE_AWARD})
        on(event, &SlaveChest::showTrophies);
    on(REFRESH_COUNTRY_GIFT_TROPHY_NUM, &SlaveChest::refreshDailyTrophy);
    on(EVENT_TO_REFRESH_TIME, &SlaveChest::fetchHourlyKeys);
    on(EVENT_FIGHT_CLOSE, &SlaveChest::playKey);
    // From here until the normal exit, key and trophy events still arrive but leave the shown
    // numbers alone.
    addEventListener(GAME_QV_START_EMBATTLE, {page_, [this] { isBattleSettlement_ = true; }});
    addEventListener(EVENT_QV_BATTLE_NORMAL_EXIT, {page_, [this] { isBattleSettlement_ = false; }});
}

void SlaveChest::tick()
{
    const HourlyKeys keys = hourlyKeys();
    // With 10 of 24 keys taken and `next` at 1000, a fetch is due from server time 1000 on. With
    // 24 of 24 taken it is not, however long ago `next` was, and a `next` of 0 counts as no time
    // at all.
    const bool isDue = keys.leftToday() > 0 && keys.next > 0 && keys.next <= SERVERTIME();
    // Until a record has come, the fetch is tried whether or not keys are due, so a first one that
    // failed is repeated.
    if ((isDue || !hasRecord_) && nextFetch_ <= SERVERTIME())
        fetchHourlyKeys();
    setRecoveryTime2();
}

// --- keys ------------------------------------------------------------------------------------------------

void SlaveChest::showKeys()
{
    // Has to return before `shownKeys_` is set: `playKey` needs the count from before the battle
    // to notice a gain.
    if (isBattleSettlement_)
        return;
    shownKeys_ = ownPlayer().getBoxKey();
    // With 7 keys and 3 to a chest, the badge counts 2 chests, the text reads 7/3 and the bar,
    // which is capped, stands at 3 of 3.
    const int64_t chests = shownKeys_ / keysForChest();
    ui_.setText("btn_box/ttf_keys", concat(shownKeys_, "/", keysForChest()));
    ui_.setShare("btn_box/bar", std::min(shownKeys_, keysForChest()), keysForChest());
    createTipNum(chests, ui_.child("btn_box/tip_num"));
    keepMoving(ui_.child("chest"), "anim_box/anim_qv_box_59948", chests > 0);
}

void SlaveChest::onBoxClickHandle()
{
    // Before the first successful fetch a tap does nothing, not even show the hint about missing
    // keys.
    if (!hasRecord_)
        return;
    if (ownPlayer().getBoxKey() >= keysForChest())
        RpcCode::onOpenSlaveBoxCode(1);
    else
        TipLayer::play(formatText(getTipStr(3479), keysForChest()));
}

void SlaveChest::fetchHourlyKeys()
{
    // One request at a time: `tick` and the refresh event can both come here while an answer is
    // outstanding. The flag stays up until `ended` runs.
    if (std::exchange(isFetching_, true))
        return;
    const auto fetched = [this] {
        hasRecord_ = true;
        setRecoveryTime2();
    };
    const auto ended = [this] {
        isFetching_ = false;
        // Counted from the end of the request, so a slow answer does not use up the pause. It
        // binds `tick` alone; the refresh event calls this method directly and does not look at
        // it.
        nextFetch_ = SERVERTIME() + secondsBetweenFetches;
    };
    RpcCode::onGetSlaveBoxCode({page_, fetched}, {page_, ended});
}

void SlaveChest::setRecoveryTime2()
{
    const HourlyKeys keys = hourlyKeys();
    header_.setText("btn_key/ttf", concat(keys.today, "/", keys.limit));
    header_.setVisible("ttf_slave", keys.leftToday() > 0);
    // The last portion of a day may be smaller: with 5 an hour and 48 of 50 taken, the text
    // promises 2.
    std::string text = formatText(getTipStr(3463), std::min(keys.each, keys.leftToday()));
    constexpr std::string_view marker = "[time]";
    // A text without the marker stays as it is. Once `next` has passed, the difference is negative
    // and `timeLeftText` raises it to one second.
    if (const size_t at = text.find(marker); at != std::string::npos)
        text.replace(at, marker.size(), timeLeftText(keys.next - SERVERTIME()));
    header_.setText("ttf_slave", text);
}

// --- trophies --------------------------------------------------------------------------------------------

void SlaveChest::showTrophies()
{
    if (isBattleSettlement_)
        return;
    // Also the mark against which `playKey` measures a gain in trophies, hence the same early
    // return as in `showKeys`.
    shownTrophies_ = ownPlayer().getTropyNum();
    header_.setNumber("btn_rank/ttf", shownTrophies_);
    ui_.setText("btn_box/ttf_title", ConfigHelp::getConfigName(BoxOfSlavesId)); // it tells their band
    refreshSeason();
}

void SlaveChest::refreshSeason()
{
    // The share is turned into whole thousandths, so 0.25 fills 250 of 1000.
    header_.setShare("btn_rank/bar", static_cast<int64_t>(ownPlayer().getSeasonDifferNum().share * 1000),
                     1000);
    const GameUser::Claimable waiting = ownPlayer().getSeasonAwardNum();
    // One value decides the icon, whether it is visible and whether the trophy moves, so the three
    // cannot disagree.
    const std::optional<Award> award = awardOfTier(waiting.highest);
    header_.setVisible("tip_cont", award.has_value());
    if (award)
        header_.put("tip_cont", create<IconView>(award->thing));
    keepMoving(header_.child("btn_rank/icon"), "obtain/anim_qv_trophy", award.has_value());
}

void SlaveChest::playKey()
{
    using SoundTypeQV::QUORVALE_EFFECT;
    // Compares the live record with the count last shown, not with a count of what this battle
    // brought; gains from elsewhere during the battle fly in too.
    if (ownPlayer().getBoxKey() > shownKeys_) {
        page_.after(flightStarts, [this] {
            QUORVALE_EFFECT(SoundTypeQV::sec53);
            QuorvaleAnimate::playKey(
                {.node = ui_.child("btn_search"), .endNode = ui_.child("icon_key"), .startOffset = {0, 50}});
        });
        page_.after(flightLands,
                    [this] { PlayTimelineByLayout(ui_.child("icon_key"), "obtain/anim_qv_key"); });
    }
    if (ownPlayer().getTropyNum() > shownTrophies_) {
        page_.after(flightStarts, [this] {
            QuorvaleAnimate::playKey({.node = header_.child("node_piao"),
                                      .endNode = header_.child("btn_rank/icon"),
                                      .startOffset = {0, 50},
                                      .key_url = "icon_ranking.png"});
        });
        page_.after(flightLands,
                    [this] { timelineOn(header_.child("btn_rank/icon"), "obtain/anim_qv_trophy").play(); });
        page_.after(numbersFollow, [] { QUORVALE_EFFECT(SoundTypeQV::sec54); });
    }
    // Runs without a gain as well, since it makes up for the refreshes skipped during the battle.
    // Both methods still return early while `isBattleSettlement_` is set, so the normal exit has
    // to arrive before this fires.
    page_.after(numbersFollow, [this] {
        showKeys();
        showTrophies();
    });
}

// --- the guild's gift ------------------------------------------------------------------------------------

void SlaveChest::onGiftTapped()
{
    if (!ownPlayer().isInSociaty())
        return showGuildLock();
    const NodeRef panel = ui_.child("layout_gift_tip");
    CommonTipView::toggle(giftTip_, header_.root(),
                          {.value = ConfigHelp::getItemConfigDescribe1(guildGift),
                           .posNode = panel,
                           .touchNode = panel,
                           .alignment = Align::Center});
}

void SlaveChest::refreshDailyTrophy()
{
    constexpr int64_t needed = CountryNewNeedModel::DAY_TROPHY_NUM;
    const int64_t won = CountryNewNeedModel::getInstance().getDailyTrophy();
    ui_.setVisible("layout_gift_tip/lock", !ownPlayer().isInSociaty());
    ui_.setText("layout_gift_tip/ttf", concat(won, "/", needed));
    // The bar stops at full while the text goes on counting: if 10 were needed, 12 won would read
    // 12/10.
    ui_.setShare("layout_gift_tip/bar", std::min(won, needed), needed);
}

} // namespace qv

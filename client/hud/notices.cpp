#include "client/hud/notices.h"

#include "base/time_spans.h"
#include "client/channel/rpc_account.h"
#include "client/channel/rpc_change.h"
#include "client/channel/rpc_slaves.h"
#include "client/events/models/activity_model.h"
#include "client/guide/guide.h"
#include "client/hud/hud.h"
#include "client/hud/level_up_view.h"
#include "client/kit/alert_notices.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/rewards/reward_view.h"
#include "client/kit/rewards/task_complete_view.h"
#include "client/player/chest_finds.h"
#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/constants.h"
#include "client/tables/config_help.h"

#include <algorithm>

namespace qv::hud
{
namespace
{

using namespace GameEvent;

constexpr double breath = 0.2; // seconds between two notices

bool isInBattle() { return runningView() && runningView()->isInFightView(); }

bool isSeekingOpponent()
{
    return std::ranges::any_of(runningView()->children(),
                               [](const auto& view) { return view->className() == "SlaveSeekLayer"; });
}

/// No battle and no dialog.
bool isScreenFree() { return runningView() && !isInBattle() && !runningView()->isHaveSamallPopList(); }

} // namespace

Notices::Notices(HomeView& view) : Part(view)
{
    on(GAME_QV_EVENT_LOAD_CLOSE, [this] { alertViewAfterLoading(); });
    on(UPDATE_SERVERTIME, [this] { globalTick(); });
    on(EVENT_QV_LEVEL_UPGRADE, [this] { globalTick(); });
    on(EVENT_QV_RETURN_TO_THE_MAIN_CITY_EMBATTLE, [this] { // before he opens the next window
        home.after(breath, [this] { globalTick(); });
    });
    on(GAME_QV_FUNC_EVENT_ADAPTER, [this](const Event& event) {
        const auto etype = static_cast<CityCommand>(checkint(event["etype"]));
        if (etype == CityCommand::MoveBegins || etype == CityCommand::MoveEnds)
            isPlacing_ = etype == CityCommand::MoveBegins;
    });
    on(Event_QV_ANTI_ADDICTION_WARNING_TIP, [] { globals().isPreventionOfAddiction = true; });
    on(EVENT_BUILD_BUILD_OR_UP_COMPLETE, [](const Event& event) {
        constexpr int afterMainCity = 9;
        if (event["isCity"].toBool())
            RpcCode::onRequestUpdateUserdataHandle(afterMainCity);
    });

    on(EVENT_OWN_RECORD, [this](const Event& event) {
        const Value& record = event["record"];
        addAttacks(record["newReports"]);
        for (const char* card : {"vipAwards", "vip1Awards"})
            if (const Value& awards = record[card]; !awards.empty())
                popUps_[card] = [this, card, awards] { alertVip(card, awards, {}); };
    });
    on(ActivityModel::NEW_STATUS_COMPLATE, [this] {
        if (hudWindows().activityProgress)
            popUps_["ActivityProgress"] = hudWindows().activityProgress;
    });
    if (hudWindows().activityShopEnds)
        if (const std::optional<int64_t> end = ActivityModel::getInstance().onCheckShopWillComplate())
            popUps_["ActivityShop"] = std::bind_front(hudWindows().activityShopEnds, *end);
}

void Notices::alertViewAfterLoading()
{
    if (!VISIT_UID().empty()) // that city has loaded, not ours
        return;
    chain_ = {[this](Callback<> next) { return alertMaintain(next); },
              [this](Callback<> next) {
                  return alertVip("vipAwards", std::exchange(ownPlayer().vipAwards, {}), next);
              },
              [this](Callback<> next) {
                  return alertVip("vip1Awards", std::exchange(ownPlayer().vip1Awards, {}), next);
              },
              [this](Callback<> next) { return alertVipEnd(0, next); },
              [this](Callback<> next) { return alertNewReports(next); }};
    alertFunc();
}

void Notices::alertFunc()
{
    const Callback<> goOn{&home, [this] { home.after(breath, [this] { alertFunc(); }); }};
    while (!chain_.empty()) {
        const auto step = std::move(chain_.front());
        chain_.pop_front();
        if (step(goOn))
            return;
    }
    globals().isvipTipEject = false;
    isAlert_ = true;
    checkSeason();
}

bool Notices::alertMaintain(Callback<> onClose)
{
    const Value notice = std::exchange(ownPlayer().server_maintain, {});
    globals().isServerMaintainEject = !notice.entries().empty();
    if (!globals().isServerMaintainEject)
        return false;
    const auto closed = [this, onClose] {
        home.after(breath, [] { globals().isServerMaintainEject = false; });
        onClose();
    };
    showDialog(create<AlertMaintainView>(notice, Callback<>{&home, closed}));
    return true;
}

bool Notices::alertVip(const std::string& card, const Value& awards, Callback<> onClose)
{
    const Value news = Value::list({SERVERTIME() / day, awards});
    return !awards.empty() && std::exchange(vipTold_[card], news) != news &&
           RewardView::show(awards, {.isVip = true, .onClosed = onClose});
}

bool Notices::alertVipEnd(int64_t withinSeconds, Callback<> onClose)
{
    const GameUser& player = ownPlayer();
    const bool ends =
        player.isVipDisappearWithTime(withinSeconds) || player.isVip1DisappearWithTime(withinSeconds);
    if (!ends || globals().isvipTipEjectEnd || !hudWindows().vipRenewal)
        return false;
    globals().isvipTipEjectEnd = true;
    hudWindows().vipRenewal(onClose);
    return true;
}

bool Notices::alertNewReports(Callback<> onClose)
{
    addAttacks(std::exchange(ownPlayer().newReports, {}));
    if (attacks_.empty() || !hudWindows().attackReport)
        return false;
    hudWindows().attackReport(std::exchange(attacks_, {}), onClose);
    return true;
}

void Notices::addAttacks(const Value& reports)
{
    for (const Value::Entry& entry : record::entriesOf(reports))
        if (heardAttacks_.insert(attackId(entry.value)).second)
            attacks_.push(entry.value);
    if (!attacks_.empty())
        popUps_["attacks"] = [this] { alertNewReports({}); };
}

bool Notices::isCityBare() const
{
    return !isPlacing_ && isScreenFree() && runningView()->isNotPop() && VISIT_UID().empty() &&
           !guideController().isInGuide() && !runningView()->childByTag(TipLayer::bandTag);
}

void Notices::globalTick()
{
    if (ownPlayer().isSlaveCompletePro())
        RpcCode::onRequestSlaveCheceHandle();
    checkMaintenance();
    if (!isAlert_) // the city is still loading, or the chain has the word
        return;
    if (!globals().isvipTipEject && isScreenFree())
        alertVipEnd(vipTipTime, {});
    if (!guideController().isInGuide()) { // which has the word until then
        checkLevel();
        if (!isInBattle() && !isSeekingOpponent())
            TaskCompleteView::showNext();
    }
    checkPlayTime();
    checkChests();
    if (hudWindows().lateResult && isCityBare())
        hudWindows().lateResult();
    if (!popUps_.empty() && isCityBare())
        popUps_.extract(popUps_.begin()).mapped()();
    if (globals().IS_BEATTACKED && isCityBare())
        fetchAttackReports();
    checkSeason();
    if (isCityBare())
        checkNewcomerGuides();
    tips_.check(isCityBare());
}

void Notices::checkMaintenance()
{
    constexpr int announced = 2;
    const Value& notice = ownPlayer().server_maintain;
    const bool canWait = notice["state"].toInt() == announced && notice["end_time"].toInt() > SERVERTIME();
    if (!globals().isServerMaintainEject && (!canWait || isScreenFree()))
        alertMaintain({});
}

/// Those that have opened in a battle, on a visit or while he was away.
void Notices::checkChests()
{
    if (chestFinds().unseen.empty() || !isCityBare())
        return;
    Value awards = Value::map(), limits = Value::map();
    const Value finds = std::exchange(chestFinds().unseen, Value::list());
    for (const Value& chest : finds.items()) {
        addCounts(awards, chest["awards"]);
        addCounts(limits, chest["awardLimit"]);
    }
    RewardView::show(awards, {.limits = limits})->setTitleName(ConfigHelp::getTipStr("chests_opened"));
}

/// Until the server has answered.
void Notices::fetchAttackReports()
{
    constexpr int64_t secondsBetweenTries = 10;
    if (!hudWindows().attackReport || SERVERTIME() < attacksAskedAt_ + secondsBetweenTries)
        return;
    attacksAskedAt_ = SERVERTIME();
    const auto fetched = [this](const Value& answer) {
        globals().IS_BEATTACKED = false;
        attacksAskedAt_ = 0;
        for (const char* list : {"reports", "newReports"})
            addAttacks(answer[list]);
    };
    RpcCode::onRequestAttackerDateHandle({&home, fetched});
}

void Notices::checkLevel()
{
    if (ownPlayer().is_level_upgrade && !levelUp_ && isScreenFree())
        levelUp_ = showDialog<LevelUpView>(ownPlayer().getLevel());
}

void Notices::checkPlayTime()
{
    if (!globals().isPreventionOfAddiction || !isScreenFree())
        return;
    globals().isPreventionOfAddiction = false;
    if (playTimeNotice_)
        playTimeNotice_->remove();
    const char* text = ownPlayer().getOnLineState() == 2 ? "fcm_1021" : "fcm_1020";
    playTimeNotice_ = AlertYesNo::create({.msg = ConfigHelp::getTipStr(text),
                                          .isOnlySure = true,
                                          .ttf_title = ConfigHelp::getTipStr("fcm_1022")});
}

void Notices::checkSeason()
{
    if (!hudWindows().season || !isCityBare())
        return;
    const auto reached = ownPlayer().getSeasonStage();
    if (reached.cup || !reached.hero.empty() || !ownPlayer().seasonReset.empty())
        hudWindows().season();
}

} // namespace qv::hud

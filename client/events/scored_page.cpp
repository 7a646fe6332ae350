#include "client/events/scored_page.h"

#include "base/text.h"
#include "client/events/activity_alert.h"
#include "client/events/award_row.h"
#include "client/events/models/activity_model.h"
#include "client/events/ranking_dialog.h"
#include "client/events/rules_dialog.h"
#include "client/kit/icons/icon_view.h"
#include "client/kit/icons/player_head.h"
#include "client/kit/icons/player_row.h"
#include "client/kit/rewards/claim.h"
#include "client/kit/text/time_left.h"
#include "client/kit/ways/locks.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/constants.h"
#include "client/tables/config_help.h"

#include <numeric>

namespace qv
{

using ConfigHelp::getTipStr;
using Status = ActivityStageAwardsModel::Status;

namespace
{

/// Four stand side by side, with a gap of 8 around each, and fill the page.
Size stageSize(const Node& list) { return {list.width() / 4 - 8, list.height()}; }

} // namespace

ActivitySpecialView::ActivitySpecialView(std::shared_ptr<ActivityItemModel> activity, Size size)
    : ActivityPage("activity/Layer_Activity_Normal", size),
      activity_(std::move(activity)),
      stages_(ui,
              {.row = "activity/Node_Activity_Stage",
               .list = "stages",
               .empty = "ttf_no_stages",
               .size = stageSize(ui.child("stages"))},
              std::bind_front(&ActivitySpecialView::fillStage, this))
{
    showBanner();
    showLeader();
    showHalfPrice();
    std::vector<int64_t> numbers(activity_->getStageAwardsModel().getStageConfigFormat().size());
    std::iota(numbers.begin(), numbers.end(), 1);
    stages_.show(std::move(numbers));
    stages_.view().scrollToRow(static_cast<int>(activity_->getStageAwardsModel().getStageId()));

    GameEvent::addEventListener(ActivityModel::STAGE_CLAIMED, {this, [this] { stages_.refresh(); }});
    if (activity_->isLimitCityLevel()) {
        close(formatText(getTipStr("activity_uplevel_unlocking"), getTipStr("b10009"),
                         activity_->getLimitCityLevel()));
        ui.setVisible("closed/btn_go", true);
        ui.onTap("closed/btn_go", [] { goToUpgrade(ownPlayer().getMainCityBuild()->mapId()); });
        return;
    }
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {this, [this] { tick(); }});
    tick();
}

void ActivitySpecialView::showBanner()
{
    if (!activity_->getBannerIcon().empty())
        ui.setPicture("banner", activity_->getBannerIcon());
    ui.setText("banner/ttf_title", activity_->getName());
    ui.setText("banner/ttf_desc", activity_->getDesc());
    showTimeLeft(ui, activity_->getEndTime(), COLOR_WHITE);
    ui.setNumber("score/ttf_score", activity_->getActivityScore());
    for (const char* way : {"btn_ranking", "leader"})
        ui.onTap(way, [activity = activity_] { showDialog<ActivityRankingView>(activity); });
    ui.onTap("btn_help", [activity = activity_] { showDialog<ActivityNormalHelper>(*activity); });
}

void ActivitySpecialView::showLeader()
{
    const Value& top = activity_->getTop1();
    ui.setVisible("leader/first", !top.isNone());
    ui.setVisible("leader/ttf_none", top.isNone());
    ui.setText("leader/ttf_none", getTipStr("activity_ranking_none"));
    if (!top.isNone()) {
        const PlayerLine player = PlayerLine::of(top);
        ui.put("leader/first/head", create<PlayerHead>(player.portrait), 6);
        ui.setTyped("leader/first/ttf_name", player.name);
        ui.setNumber("leader/first/ttf_score", checkint(top["score"]));
    }
    const ActivityRankingModel::Prize* prize = activity_->getRankingModel().getFirstRankingConfig();
    showAwardRow(ui.child("prizes"), prize ? prize->awards : Awards());
}

void ActivitySpecialView::showHalfPrice()
{
    const auto soldier = ActivityModel::getInstance().getMaxNationContactModel();
    const bool isOffered = activity_->isHalfPrice() && soldier;
    ui.setVisible("half_price", isOffered);
    if (!isOffered)
        return;
    ui.put("half_price/icon", create<IconView>(soldier->getId()));
    ui.onTap("half_price", [end = activity_->getEndTime()] { offerHalfPrice(end); });
}

void ActivitySpecialView::fillStage(Ui& card, int64_t stage)
{
    ActivityStageAwardsModel& model = activity_->getStageAwardsModel();
    const Status status = model.getStageAwardStatus(stage);
    const int64_t needed = model.getStageConfig(stage).stage_score, score = model.getScore();

    card.setNumber("ttf_needed", needed);
    showAwardRow(card.child("awards"), model.getStageConfig(stage).stage_awards);
    card.child("awards").setGrey(status == Status::claimed ? Grey::Tree : Grey::None);
    card.setVisible("glow", status == Status::claimable);
    card.setVisible("btn_get", status == Status::claimable);
    card.setVisible("claimed", status == Status::claimed);
    card.setVisible("bar_back", status == Status::notReached);
    card.setShare("bar_back/bar", std::min(score, needed), needed);
    card.setText("bar_back/ttf", concat(withThousands(score), "/", withThousands(needed)));
    card.onTap("btn_get", [activity = activity_, stage] {
        claimWithRoom(
            activity->getStageAwardsModel().getStageConfig(stage).stage_awards,
            withSession([activity, stage] { activity->getStageAwardsModel().onRequestGetAwards(stage); }));
    });
}

void ActivitySpecialView::tick()
{
    if (activity_->isNotOpenActivity())
        return close(getTipStr("activity_1006"));
    if (activity_->getReleaseTime() > 0 || isClosed_)
        return;
    close(getTipStr("activity_1006"));
    GameEvent::dispatchEvent(ActivityModel::HIDE_RED_ICON, Value::map({{"key", activity_->getKey()}}));
}

void ActivitySpecialView::close(std::string_view reason)
{
    isClosed_ = true;
    ui.setVisible("open", false);
    ui.setVisible("closed", true);
    ui.setText("closed/ttf", reason);
}

} // namespace qv

#include "client/events/rpc_events.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/channel/rpc_change.h"
#include "client/city/models/build_store_model.h"
#include "client/events/models/activity_model.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/awards.h"

namespace qv
{
namespace
{

Value about(const std::string& activity) { return Value::map({{"activity_type", activity}}); }

/// `red`: the badge's count when it was asked for. The answer may already have brought the new one.
void stageClaimed(const Value& answer, int64_t red)
{
    showAwardsAndBoxAwards(answer);
    BuildStoreModel::onAddNewBuilds(answer["awards"]);
    if (ActivityModel::getInstance().getRed() == red)
        ActivityModel::getInstance().reduceRed();
    else
        GameEvent::dispatchEvent(GameEvent::EVENT_UPDATE_NEW_SIGN);
}

void bought(const Value& answer)
{
    if (RpcCode::succeeded(answer))
        showAwardsAndBoxAwards(answer);
}

} // namespace

void RpcCode::onGetActivityList(Reply done, Http::OnEnd onEnd)
{
    Http::ask(ACT_GET_ACTIVITY_LIST, {}, {.reply = done, .onEnd = onEnd});
}

void RpcCode::renewActivities(OnEnd onEnd)
{
    const auto take = [](const Value& list) { ActivityModel::getInstance().initData(list); };
    Http::ask(ACT_GET_ACTIVITY_LIST, {}, {.apply = take, .onEnd = std::move(onEnd), .showLoading = false});
}

void RpcCode::onActivityFirstOpen(const std::string& activity, Reply done)
{
    Http::post(ACT_GET_ACTIVITY_FIRST_CLICK_TO_GET, about(activity),
               {.onlyIf = succeeded, .changes = {renewActivities}, .reply = done});
}

void RpcCode::onGetActivityRanking(const std::string& activity, Reply done)
{
    Http::ask(ACT_GET_ACTIVITY_RANKING, about(activity), {.reply = done});
}

void RpcCode::onGetStageAwards(const std::string& activity, int64_t stage, Reply done)
{
    const auto claimed = [red = ActivityModel::getInstance().getRed()](const Value& answer) {
        stageClaimed(answer, red);
    };
    Http::post(
        ACT_GET_ACTIVITY_STAGE_AWARDS, Value::map({{"activity_type", activity}, {"index", stage}}),
        {.onlyIf = succeeded, .apply = claimed, .changes = {renewCity, renewActivities}, .reply = done});
}

void RpcCode::onActivityShopBuy(const Value& issue, const std::string& goods, int64_t purchases, Reply done,
                                OnEnd onEnd)
{
    Http::post(ACT_GET_ACTIVITY_SHOP_BUY,
               Value::map({{"action_id", issue}, {"id", goods}, {"num", purchases}}),
               {.apply = bought, .changes = {renewActivities}, .reply = done, .onEnd = std::move(onEnd)});
}

} // namespace qv

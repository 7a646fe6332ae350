/*
 * Asks the server for the festival's data, claims steps and spins the turntable. Each answer
 * changes the models first and raises ACTIVITY_FESTIVAL_SING after, so listeners that redraw find
 * the new state. Claims and spins also name renewFestival among their changes, which fetches the
 * whole block.
 */
#include "client/festival/rpc_festival.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/events/models/activity_model.h"
#include "client/festival/models/festival_model.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/awards.h"

namespace qv
{
namespace
{

void fetched(const Value& answer)
{
    // This makes the festival's pages anew, so it must come before the event.
    ActivityModel::getInstance().setActivityData(answer["activity"]);
    GameEvent::dispatchEvent(GameEvent::ACTIVITY_FESTIVAL_SING);
}

void tookStep(int64_t group, const Value& step)
{
    FestivalModel::getInstance().markTaken(group, step);
    GameEvent::dispatchEvent(GameEvent::ACTIVITY_FESTIVAL_SING);
}

Value about(int64_t group, const Value& key)
{
    // For a claim activity_id is the step's key; for a spin it is the row the caller passes.
    return Value::map({{"activity_type", group}, {"activity_id", key}});
}

} // namespace

void RpcCode::onFestivalGetDataHandle(Reply done)
{
    Http::ask(ACT_GET_FESTIVAL_GET_DATA_CODE, {}, {.onlyIf = &Value::isMap, .apply = fetched, .reply = done});
}

void RpcCode::renewFestival(OnEnd onEnd)
{
    // It differs from onFestivalGetDataHandle() in showing no loading sign and in reporting its
    // end instead of the answer.
    Http::ask(ACT_GET_FESTIVAL_GET_DATA_CODE, {},
              {.onlyIf = &Value::isMap, .apply = fetched, .onEnd = std::move(onEnd), .showLoading = false});
}

void RpcCode::onFestivalDayHandle(int64_t group, const Value& step)
{
    const auto claimed = [group, step](const Value& answer) {
        showAwardsAndBoxAwards(answer);
        tookStep(group, step);
    };
    Http::post(ACT_GET_FESTIVAL_DAY_CODE, about(group, step),
               {.onlyIf = succeeded, .apply = claimed, .changes = {renewFestival}, .isAlertPiao = true});
}

void RpcCode::onFestivalTurnTableHandle(int64_t group, const Value& row, Reply done, OnEnd onEnd)
{
    const auto won = [group](const Value& answer) {
        // The prizes lie under "0" by position, with "errorCode" among them, which is no prize.
        // {"0": {"3": [50004, 1]}} marks step "3" of the group.
        for (const Value::Entry& prize : answer["0"].entries())
            if (prize.key != "errorCode")
                tookStep(group, prize.key);
    };
    const auto answered = [done](const Value& answer) {
        // Showing is kept apart from marking in `won`, so the models needn't wait for the pointer
        // to stop. An empty `done` means that nobody is left to show the prize.
        if (done)
            return done(answer);
        for (const auto& [position, award] : answer["0"].entries())
            if (position != "errorCode")
                showAwardsAfterBattle(festivalPrize(award));
    };
    Http::post(ACT_GET_FESTIVAL_TURNTABLE_CODE, about(group, row),
               {.onlyIf = succeeded,
                .apply = won,
                .changes = {renewFestival},
                .reply = withSession(answered),
                .onEnd = onEnd});
}

Value RpcCode::festivalPrize(const Value& award)
{
    // [50004, 3] becomes {"awards": {"50004": 3}}.
    return Value::map({{"awards", Value::map({{award[0].toText(), award[1]}})}});
}

} // namespace qv

/*
 * Sends the requests about guild chat and donated soldiers. Looking at a request and giving to it
 * share one step, which writes the player's own share into his donation data under the request's
 * id.
 */
#include "client/social/rpc_chat.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/channel/rpc_change.h"
#include "client/player/game_user.h"
#include "client/rules/figure.h"

namespace qv
{
namespace
{

/// By it the chat knows for which requests he can do no more.
std::function<void(const Value&)> keepOwnShare(int64_t requestId)
{
    return [key = std::to_string(requestId)](const Value& answer) {
        // Without a current number there is nothing to keep, and the stored share stays as it was.
        if (!answer.has("cur_num"))
            return;
        Value shares = ownPlayer().getDonateData();
        // The limit may be left out; then the stored one is carried over. With 2 of 5 stored, an
        // answer with only `cur_num` 3 gives 3 of 5.
        const Value& most = answer.has("max_num") ? answer["max_num"] : shares[key]["max_num"];
        shares.set(key, Value::map({{"cur_num", answer["cur_num"]}, {"max_num", most}}));
        ownPlayer().donateData = shares;
    };
}

} // namespace

void RpcCode::onRemoveChatClickHandle() { Http::post(ACT_REMOVE_CHAT_BATTLE, {}, {.showLoading = false}); }

void RpcCode::onGetDonateSoldiersHandle(int64_t requestId, Reply done)
{
    Http::post(ACT_GET_DONATE_SOLDIERS_CODE, Value::map({{"id", requestId}}),
               {.apply = keepOwnShare(requestId), .reply = done});
}

void RpcCode::onDonateSoldiersHandle(int64_t requestId, const std::map<int64_t, int64_t>& soldiers,
                                     Reply done, OnEnd onEnd)
{
    // The ids become text keys: 10 of soldier 3 go out as {"3": 10}.
    Value counts = Value::map();
    for (const auto& [soldier, count] : soldiers)
        counts.set(std::to_string(soldier), count);
    Http::post(ACT_DONATE_SOLDIERS_CODE, Value::map({{"id", requestId}, {"soldier", counts}}),
               {.onlyIf = notRefused,
                .apply = keepOwnShare(requestId),
                .reply = done,
                .onEnd = std::move(onEnd),
                .showLoading = false, // he goes on giving
                .tellsLoss = true});
}

void RpcCode::getMyDonateSoldiers(Reply done) { Http::ask(ACT_GET_DONATE_SOLDIER_LIST, {}, {.reply = done}); }

void RpcCode::onClearApplyTimeHandle(Reply done)
{
    const auto cleared = [](const Value& answer) {
        // An answer without the time leaves the present one standing.
        if (answer.has("next_reinforce_time"))
            ownPlayer().setCountryApplyTime(figureOf(answer["next_reinforce_time"]));
    };
    Http::post(ACT_CLEAR_APPLY_TIME_CODE, {}, {.apply = cleared, .reply = done});
}

} // namespace qv

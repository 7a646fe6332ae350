/*
 * Posts the camp's two award requests and, when one succeeds, shows the awards and writes the
 * answer's entries into the own player's record. Each request carries only an id; what changes in
 * the record is decided by the answer, which may name several tasks or chests.
 */
#include "client/guide/camp/rpc_camp.h"

#include "client/channel/codec/command_codes.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/awards.h"

namespace qv
{

void RpcCode::newPlayerGetAward(int64_t task, Reply done)
{
    const auto apply = [](const Value& answer) {
        showAwardsAndBoxAwards(answer);
        for (const auto& [id, progress] : answer["trainingCampTask"].entries())
            ownPlayer().setTrainingCampTaskById(Value(id).toInt(), progress);
    };
    Http::post(ACT_NEW_PLAYER_GET_AWARD_CODE, Value::map({{"taskId", task}}),
               {.onlyIf = succeeded, .apply = apply, .reply = done, .isAlertPiao = true});
}

void RpcCode::newPlayerGetTotalTaskAward(int64_t stage, Reply done)
{
    const auto apply = [](const Value& answer) {
        showAwardsAndBoxAwards(answer);
        // An entry marks its chest as taken by its id alone; the value isn't read.
        for (const auto& [id, taken] : answer["campTaskAwards"].entries())
            ownPlayer().setcampTaskAwardsById(Value(id).toInt());
    };
    Http::post(ACT_NEW_PLAYER_GET_TOTAL_TASK_AWARD_CODE, Value::map({{"id", stage}}),
               {.onlyIf = succeeded, .apply = apply, .reply = done, .isAlertPiao = true});
}

} // namespace qv

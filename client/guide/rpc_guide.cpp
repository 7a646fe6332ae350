/*
 * Sends the two requests of the tutorial and passes the caller's callbacks on; soldiers that come
 * with a gift go straight to the player's own data.
 */
#include "client/guide/rpc_guide.h"

#include "client/channel/codec/command_codes.h"
#include "client/player/game_user.h"

namespace qv
{
namespace
{

void takeSoldiers(const Value& answer)
{
    // An answer without soldiers leaves those he has untouched.
    if (answer.has("soldiers"))
        ownPlayer().setSoldiers(answer["soldiers"]);
}

} // namespace

void RpcCode::onGuideNext(int64_t step, Reply done, OnEnd onEnd, bool showLoading)
{
    Http::post(ACT_GUIDE_NEXT_CODE, Value::map({{"step", step}}),
               {.reply = done,
                .onError = withSession([] {}),
                .onEnd = onEnd,
                .showLoading = showLoading,
                .tellsLoss = false}); // the guide repeats it
}

void RpcCode::guideAddSoldier(Reply done, OnEnd onEnd)
{
    Http::post(
        ACT_GUIDE_ADD_SOLDIERS, {},
        {.onlyIf = succeeded, .apply = takeSoldiers, .reply = done, .onEnd = onEnd, .tellsLoss = false});
}

} // namespace qv

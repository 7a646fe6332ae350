/*
 * Sends the four requests for rankings, each under its own command code, and passes the caller's
 * reply on. Only the ranking by hero carries a field, the hero's id as `hid`.
 */
#include "client/social/rankings/rpc_rankings.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"

namespace qv
{

void RpcCode::onRequestRankDateHandle(Reply done) { Http::ask(ACT_RANK_DATE_CODE, {}, {.reply = done}); }

void RpcCode::onRequestRankHeroDateHandle(int64_t hero, Reply done)
{
    Http::ask(ACT_RANK_HERO_DATE_CODE, Value::map({{"hid", hero}}), {.reply = done});
}

void RpcCode::onRequestCountryRankDateHandle(Reply done)
{
    Http::ask(ACT_COUNTRY_RANK_DATE_CODE, {}, {.reply = done});
}

void RpcCode::onRequestRankFriendDateHandle(Reply done)
{
    Http::ask(ACT_RANK_FRIEND_DATE_CODE, {}, {.reply = done});
}

} // namespace qv

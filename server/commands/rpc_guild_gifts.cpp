#include "client/channel/codec/command_codes.h"
#include "server/guild/gifts.h"

namespace qv::server
{

namespace
{

/// `sociaty_gift`: all that he has now, since not all of a kind may have been opened.
Value open(Call& call)
{
    const auto kind = static_cast<GiftKind>(call.number("gift_type", 0, 1));
    const Gain gain = openGifts(call, kind, call["guid"]);
    return done({{"awards", gain.awards},
                 {"awardLimit", gain.awardLimit},
                 {"sociaty_gift_open_num", call.me()["sociaty_gift_open_num"]},
                 {"sociaty_gift", call.me()["sociaty_gift"]}});
}

} // namespace

void addGuildGifts(Handlers& handlers)
{
    handlers.commands[RpcCode::ACT_GET_COUNTRY_GIFT_CODE] = open;
    handlers.catchUps.push_back(keepGifts);
}

} // namespace qv::server

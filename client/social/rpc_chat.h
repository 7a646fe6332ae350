#pragma once

#include "client/channel/rpc_code.h"
#include "client/rules/soldier_request.h"

/// Chat, and the soldiers that guild mates ask for there. What is said goes over the socket.
namespace qv::RpcCode
{

/// The guild's chat was read.
void onRemoveChatClickHandle();

/// The soldiers that a request got so far, as `soldier` [[id, count, level], ...], with the player's own
/// share in it: `cur_num` of `max_num`.
void onGetDonateSoldiersHandle(int64_t requestId, Reply done);
/// Gives idle soldiers: counts by id. Answers like the one above. `onEnd` hears of every end, a refusal too.
void onDonateSoldiersHandle(int64_t requestId, const std::map<int64_t, int64_t>& soldiers, Reply done,
                            OnEnd onEnd = {});

/// What the own last request asked for, and what it got: {need_sociaty_soldier, sociaty_soldier}.
void getMyDonateSoldiers(Reply done);
/// Pays for asking again at once.
void onClearApplyTimeHandle(Reply done);

} // namespace qv::RpcCode

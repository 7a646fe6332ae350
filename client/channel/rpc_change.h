#pragma once

#include "client/channel/rpc_code.h"

namespace qv::GameEvent
{
/// {record}: his own one has come once more. It may tell of attacks and VIP rewards, each of them once.
inline constexpr std::string_view EVENT_OWN_RECORD = "EVENT_OWN_RECORD";
} // namespace qv::GameEvent

namespace qv::RpcCode
{

/// For commands that tell by `ret` only that the server did not do what was asked.
inline bool notRefused(const Value& answer)
{
    return answer == true || (answer.isMap() && (!answer.has("ret") || succeeded(answer)));
}

/// For a command that changes the city, and succeeds with `ret` 1. The key of a text in its place is shown.
void postChange(int command, const Value& data, std::function<void(const Value&)> apply, Reply done);

// For `changes` of a command that judges its answer itself.
/// Buildings, layouts, land and chests: no delta carries them.
void renewCity(OnEnd onEnd);
/// What this and `renewGuild` ask for: his whole record. Without a city in it the record counts as not sent,
/// and `take` does not run.
void fetchOwnRecord(const std::function<void(const Value& record)>& take, OnEnd onEnd);
/// The awards of the season.
void renewSeason(OnEnd onEnd);
/// Friends, those who want to be or could be, and their chests.
void renewFriends(OnEnd onEnd);

/// Before something that is better with a fresh record, but must not fail for want of one.
void tryRefresh(OnEnd onEnd);

} // namespace qv::RpcCode

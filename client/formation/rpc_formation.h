#pragma once

#include "client/channel/rpc_code.h"

namespace qv::formation
{
struct StoredFormation;
}

namespace qv::GameEvent
{
/// Who rests in the hero town, fetched anew: the answer to a revival was lost.
inline constexpr std::string_view EVENT_REVIVALS_RENEWED = "EVENT_REVIVALS_RENEWED";
} // namespace qv::GameEvent

/// Attack formations are posted by the record, see GameUser::setEmbattleAndBuff.
namespace qv::RpcCode
{

/// The record takes the defence only when the server has it, and then raises EVENT_QV_UPDATE_EMBATTLE. Any
/// other end is told in a toast, and the record is fetched anew: the server may have taken it all the same.
void onSetDefArmy(const formation::StoredFormation& defence, bool autoReplenish, Reply done = {},
                  OnEnd onEnd = {});

/// The player enters or leaves the formation phase of a battle.
void onEmbattleStatus(bool entering = false);

/// Asks him whether to pay for the seconds that are left, in diamonds or with an hourglass.
void onHeroTownRebornHandle(int64_t hid, int64_t secondsLeft, Reply done);

} // namespace qv::RpcCode

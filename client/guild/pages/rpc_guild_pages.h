#pragma once

#include "client/channel/rpc_code.h"
#include "client/guild/models/country_new_need_model.h"

#include <vector>

/// What the members of a guild do for each other.
namespace qv::RpcCode
{

/// The open requests for help.
void onFindCountryApplyHelpListHandle(Reply done);
/// Likewise, for `changes`.
void renewGuildHelp(OnEnd onEnd);
/// Helps with each of these requests. The answer's `data` are those that are open now.
void onCountryApplyClickHandle(const std::vector<Value>& requests, Reply done);

enum class DonationKind { resource = 0, diamonds = 1 };
/// `done` comes before all others hear of the change.
void countryTechnologyDonate(const std::string& technology, DonationKind kind, Reply done, OnEnd onEnd);
void countryTechnologyRecommend(const std::string& technology, Reply done);

/// Opens one gift, or without a `guid` all of its kind, and shows what was in them.
void getCountryGift(GiftKind kind, const Value& guid = {});

/// By player: {donate_exp}, or {donate_population}.
void getCountryRankTechnologyData(Reply done, OnEnd onEnd = {});
void getCountryRankDonateData(Reply done, OnEnd onEnd = {});

} // namespace qv::RpcCode

#pragma once

#include "client/channel/rpc_code.h"
#include "client/rules/guild.h"

/// The commands of a guild. What they change stands in CountryNewNeedModel before their events are raised.
namespace qv::RpcCode
{

/// The own guild, for CountryNewNeedModel.
void onCountryInfoHandle(Reply done);
/// For `changes`: whether he is in a guild, and all of it.
void renewGuild(OnEnd onEnd);
/// Fetches what a pushed notice says has changed.
void socketReturn(const Value& notice);
/// The own guild, for SociatyModel.
void rpcGetSociatyInfo(Reply done = {});

// --- finding one, joining and leaving
struct GuildSearch {
    std::string word;
    int64_t members = 0, trophies = 0; // that it has at least
    bool onlyJoinable = true;
};
/// `done` gets the list of those found.
void onCountryFindHandle(const GuildSearch& search, Reply done);
/// The same, and the guild's window shows them.
void showGuildSearch();
/// `done`: he is a member now. Where he has only applied, a toast tells.
void onCountryJoinHandle(int64_t sid, Reply done = {});
void onCountryExitHandle();

// --- founding and leading one
/// Without coins for it the server refuses. `done`: he leads it now.
void onCreateCountryHandle(const std::string& name, const GuildSettings& settings, Reply done);
void onAnnounceCountryHandle(const GuildSettings& settings, Reply done);
void onChangeCountyNameClickHandle(const std::string& name, Reply done);
/// Also hands the guild over: to job 1.
void onSetPositionCountryHandle(int64_t uid, int job);
void onKickOutCountryHandle(int64_t uid);
void onSendCountryMessageHandle(const std::string& text, Reply done);
/// Makes the guild hall of a ruin.
void onCountryRepairHandle(Reply done);

/// Settle the application of a player. `done`: it is open no longer.
void onCountryAcceptHandle(int64_t uid, Reply done);
void onRefuseJoinCountryHandle(int64_t uid, Reply done);

} // namespace qv::RpcCode

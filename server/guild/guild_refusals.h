/*
 * Gives names to the text keys that say why a guild command is turned down, so that tests can
 * compare what refusalOf() returns with a name and not with bare text.
 */
#pragma once

#include "server/guild/guild.h"

/// Keys of data/texts/*/guild.json.
namespace qv::server::Refused
{
inline constexpr std::string_view lacksJob = "fcec0401";
inline constexpr std::string_view guildFull = "fcec0402";
inline constexpr std::string_view inOtherGuild = "fcec0403";
inline constexpr std::string_view noSuchGuild = "fcec0404";
inline constexpr std::string_view alreadyInGuild = "fcec0405";
inline constexpr std::string_view hallInRuins = "fcec0406";
inline constexpr std::string_view guildClosed = "fcec0407";
inline constexpr std::string_view tooFewTrophies = "state_1076";
inline constexpr std::string_view leaderMustStay = "3240";
inline constexpr std::string_view mailTooSoon = "3239";
inline constexpr std::string_view inNoGuild = "fcec0408";
inline constexpr std::string_view noSuchMember = "fcec0409";
inline constexpr std::string_view guildNameTaken = "fcec0410";
// The tests of donations and gifts compare with this key and the two below as plain text, so a new
// value has to be entered there too.
inline constexpr std::string_view noDonationLeft = "state_1027";
inline constexpr std::string_view tooNewForGifts = "state_gift_1014";
inline constexpr std::string_view noMoreGiftsToday = "state_gift_1012";
} // namespace qv::server::Refused

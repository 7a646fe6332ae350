#pragma once

#include "client/runtime/navigation/screens.h"

/// Leads the player to other people: chat, guilds, friends, the customer service.
namespace qv
{

/// By these tags the running scene has one of each at most.
inline constexpr int chatViewTag = 54553, guildCardTag = 8652454, guildScreenTag = 555666;

/// `guideType`: the hint to show, "array", "apply" or none.
void addChatView(std::string_view guideType = {});
/// The card of another guild, when the server has told of it.
void GlobalCheckCountryView(const Value& guildId);
/// The guild screen: of the own guild at once, of another when the server has told of it.
void GlobalReserchCountryInfo(GuildParams params);
/// The screen of the own guild, of all guilds while he has none, or the repair of its hall. `building`: whose
/// menu comes back afterwards.
void openGuildOf(const MapId& building);
/// Asks a player, {uid, name}, to be a friend. `onAsked`: the server has taken the request.
void GlobalAddFriends(const Value& player, Callback<> onAsked = {});
/// What follows when that player has asked first: accept him or refuse him.
void askAboutFriendRequest(const Value& player);
/// Tells how to reach the customer service.
void feedbackChannels();

} // namespace qv

#pragma once

#include "server/chat/guild_chat.h"
#include "server/chat/residents_talk.h"

/// What residents do in the chat of their guild.
namespace qv::server
{

Chatroom guildChatroom(const Guild& guild, GuildChat& chat);
/// They talk, ask for soldiers, and give some to each other and to players. The first time they have said
/// something already.
void letLive(Call& call, const Guild& guild, GuildChat& chat);

} // namespace qv::server

#pragma once

#include "server/chat/sayings.h"
#include "server/player.h"

#include <functional>

namespace qv::server
{

class Call;

/// A chat in which residents talk with each other, and answer players. Its state is a document.
struct Chatroom {
    Value& state; // {talk, line, next, speakers, answers}
    std::vector<std::string> residents;
    const Talk& (*talk)(size_t number);
    std::function<void(const std::string& uid, std::string_view text)> say;
};
/// Says what is due by now.
void letTalk(const Call& call, const Chatroom& room);
/// Somebody will answer soon, mostly.
void answerSoon(const Call& call, const Chatroom& room, std::string_view text);

/// The world's chat. Players hear of it as long as they are logged in.
Chatroom worldChat(Call& call);

} // namespace qv::server

#pragma once

#include "client/social/models/chat_message.h"
#include "engine/scene/timer.h"

#include <deque>
#include <optional>

namespace qv
{

/// What the player has said in the chats and the server has not sent back yet. A line that went into a dead
/// connection is said again on the next one.
class UnheardLines
{
public:
    /// `chat`: SocketSend::worldChat or guildChat; `message`: as that takes it. Several go one after the
    /// other.
    void say(int chat, const Value& message);
    /// A line has come from the server, of anybody, in the chat into which he would say it.
    void heard(int chat, const ChatMessage& line);
    /// After each login, and whenever the channel is there again.
    void connected();

private:
    struct Line {
        int chat;
        Value message;
        double saidAt;
        std::optional<double> sentAt;
    };
    void sendNext();

    std::deque<Line> lines_;
    double connectedAt_ = 0;
    Timer pause_, settling_;
};

/// Of the session.
UnheardLines& unheardLines();

} // namespace qv

#include "client/social/models/unheard_lines.h"

#include "client/channel/request.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "engine/engine.h"

#include <algorithm>

namespace qv
{

namespace
{
constexpr double pause = 1.2; // the server refuses whoever says more than one line in a second
} // namespace

UnheardLines& unheardLines() { return session().get<UnheardLines>(); }

void UnheardLines::say(int chat, const Value& message)
{
    lines_.push_back({.chat = chat, .message = message, .saidAt = theClock().now()});
    if (!pause_.running())
        sendNext();
}

void UnheardLines::heard(int chat, const ChatMessage& line)
{
    if (line.sender() != UID())
        return;
    const auto isSame = [&](const Line& mine) {
        return mine.chat == chat && (mine.message.isText() ? mine.message : mine.message[0]) == line.text();
    };
    const auto isOnItsWay = [&](const Line& mine) {
        return mine.chat == chat && mine.sentAt >= connectedAt_;
    };
    auto mine = std::ranges::find_if(lines_, isSame);
    if (mine == lines_.end()) // the server has changed its words
        mine = std::ranges::find_if(lines_, isOnItsWay);
    if (mine != lines_.end())
        lines_.erase(mine);
    pause_ = after(pause, [this] { sendNext(); }); // the server counts from when it got the line
}

void UnheardLines::connected()
{
    constexpr double arrival = 3; // of what the server has kept for him: his lines may be among it
    connectedAt_ = theClock().now();
    settling_ = after(arrival, [this] {
        for (Line& line : lines_)
            if (line.sentAt && *line.sentAt < connectedAt_)
                line.sentAt.reset();
        if (!pause_.running())
            sendNext();
    });
    if (!pause_.running())
        sendNext();
}

void UnheardLines::sendNext()
{
    constexpr double longestAge = 600; // by then nobody would know what it answers
    std::erase_if(lines_, [](const Line& line) { return line.saidAt + longestAge < theClock().now(); });
    const auto next = std::ranges::find_if(lines_, [](const Line& line) { return !line.sentAt; });
    // Those said before it may go once more, and keep their place.
    const bool isInTurn =
        !settling_.running() ||
        std::none_of(lines_.begin(), next, [this](const Line& line) { return *line.sentAt < connectedAt_; });
    if (next == lines_.end() || !isInTurn || !Request::isAuthenticated() || !Request::getIsConnected())
        return;
    next->sentAt = theClock().now();
    Request::socketSend(next->chat, next->message);
    pause_ = after(pause, [this] { sendNext(); });
}

} // namespace qv

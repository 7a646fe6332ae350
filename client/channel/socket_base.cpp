/*
 * Carries framed messages over one TCP connection that its owner polls. poll() takes over the
 * connection's state, receive() cuts the bytes into frames and decodes them, and send() does the
 * reverse. The owner has to go on calling receive() after the end, because isOver() waits until a
 * call has found no further frame.
 */
#include "client/channel/socket_base.h"

#include "base/error.h"
#include "base/log.h"
#include "engine/engine.h"

namespace qv
{

using State = TcpConnection::State;

namespace
{
constexpr double secondsToConnect = 3;
constexpr size_t framesAtOnce = 16; // a flood waits in the network, and the game goes on
} // namespace

SocketBase::SocketBase(const TcpAddress& address)
    : tcp_(address), giveUpAt_(theClock().now() + secondsToConnect)
{
}

void SocketBase::poll()
{
    // Closed is final. nextFrame() also sets it by itself after a bad frame, and another look at
    // tcp_ could overwrite that.
    if (state_ == State::Closed)
        return;
    state_ = tcp_.poll();
    wasOpen_ = wasOpen_ || isConnected();
    isDrained_ = false;
}

bool SocketBase::isOver() const
{
    // An attempt that was turned away takes its time as well, so that a server that is down is not hammered.
    if (!wasOpen_)
        return isDrained_ && theClock().now() >= giveUpAt_;
    // Frames can still be waiting when the connection ends. With 40 of them receive() gives 16, 16
    // and 8, and only the third call sets isDrained_.
    return state_ == State::Closed && isDrained_;
}

void SocketBase::send(const SocketMessage& message)
{
    ensure(isConnected(), "the socket is not connected");
    if (const Result<std::string> bytes = encodeClientMessage(message))
        tcp_.send(frame(*bytes));
    else
        logInfo("socket: not sent: " + bytes.error());
}

std::vector<SocketMessage> SocketBase::receive()
{
    std::vector<SocketMessage> pushes;
    for (size_t count = 0; count < framesAtOnce; ++count) {
        const std::optional<std::string> bytes = nextFrame();
        isDrained_ = !bytes;
        if (isDrained_)
            break;
        if (Result<SocketMessage> push = decodePush(*bytes))
            pushes.push_back(std::move(*push));
        else
            logInfo("socket: skipped: " + push.error());
    }
    return pushes;
}

std::optional<std::string> SocketBase::nextFrame()
{
    while (!isBroken_) {
        Result<std::optional<std::string>> next = frames_.next();
        // After a wrong length nobody can tell where the next frame begins, so the whole stream is
        // given up, and isBroken_ stops later calls from reading on.
        if (!next || (*next && (*next)->size() < socketHeaderSize)) {
            logInfo("socket: a frame of an impossible length");
            isBroken_ = true;
            state_ = State::Closed;
            break;
        }
        if (*next)
            return std::move(*next);
        const std::string bytes = tcp_.receive();
        if (bytes.empty())
            break;
        heardBytes_ = true;
        frames_.add(bytes);
    }
    return {};
}

} // namespace qv

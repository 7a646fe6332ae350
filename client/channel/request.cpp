/*
 * Keeps one socket connection per session and the two queues around it. A poll 30 times a second
 * moves arrived pushes into received_; a slower tick writes from toSend_ and hands one push on as
 * an event. When a connection fails or falls silent it is replaced while the queues stay, and
 * onConnect runs again so that the caller can authenticate anew. Messages other than the
 * authentication are queued only once the login has been accepted. Closing ends all of this and
 * empties both queues.
 */
#include "client/channel/request.h"

#include "base/log.h"
#include "base/text.h"
#include "client/channel/codec/secrets.h"
#include "client/channel/socket_base.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/start_up.h"
#include "engine/engine.h"
#include "engine/host/host.h"
#include "engine/scene/timer.h"

#include <cmath>
#include <deque>

namespace qv::Request
{

namespace
{

constexpr double pollSeconds = 1.0 / 30; // each step: what has arrived is known before the next answer
constexpr double tickSeconds = 0.1;
constexpr double heartbeatSeconds = 20;
constexpr int missesToGiveUp = 3;
constexpr size_t mostWaiting = 1000; // further pushes wait in the network

void trace(std::string_view what)
{
    if (theHost().isDesktop())
        logInfo(what);
}

void traceSent(const SocketMessage& message)
{
    if (!theHost().isDesktop() || message.id == SocketSend::heartbeat || message.id == SocketSend::speedWatch)
        return;
    const bool hasKey = message.id == SocketSend::authenticate;
    // The first entry of an authentication is starred out by hand; other messages go through
    // maskSecrets.
    const Value data = hasKey ? Value::list({"***", message.data[1]}) : maskSecrets(message.data);
    logInfo(concat("[send : ", message.id, "]->", writeJson(data)));
}

void traceReceived(const SocketMessage& push)
{
    const bool isFrequent =
        push.id == PushId::heartbeat || push.id == PushId::speedWatch || push.id == PushId::onlineTime;
    if (theHost().isDesktop() && !isFrequent)
        logInfo(concat("[封包 receve : ", push.id, "]->", writeJson(maskSecrets(push.data))));
}

/// The queues outlive each connection: what was received, or typed by the player, is not lost with it.
class Channel
{
public:
    void open(TcpAddress address, Callback<> onConnect)
    {
        // The address marks the channel as open. A second call changes nothing, and its callback
        // is dropped too.
        if (address_)
            return;
        address_ = std::move(address);
        onConnect_ = std::move(onConnect);
        poll_ = every(pollSeconds, [this] { poll(); });
        tick_ = every(tickSeconds, [this] { tick(); });
        connect();
    }

    // Unlike disconnect(), this forgets the address and both queues, so connect() does nothing
    // until the channel is opened again.
    void close()
    {
        disconnect();
        address_.reset();
        poll_.stop();
        tick_.stop();
        toSend_.clear();
        received_.clear();
    }

    void connect()
    {
        disconnect();
        if (address_)
            socket_.emplace(*address_);
    }

    void send(SocketMessage message)
    {
        if (!address_)
            return;
        // Goes ahead of messages left from an earlier connection: with a chat line waiting, the
        // queue becomes authentication, chat line.
        if (message.id == SocketSend::authenticate)
            toSend_.push_front(std::move(message));
        else if (isAuthenticated)
            toSend_.push_back(std::move(message));
    }

    /// Answers false when no push waits.
    bool handOnNext()
    {
        if (received_.empty())
            return false;
        // Taken out of the queue before the event is raised, since a listener may hand on the rest
        // or close the channel, and both change the queue.
        const SocketMessage push = std::move(received_.front());
        received_.pop_front();
        GameEvent::dispatchEvent(GameEvent::EVENT_SOCKET_DATE,
                                 Value::map({{"modId", push.id}, {"data", push.data}}));
        return true;
    }

    bool isConnected() const { return socket_ && socket_->isConnected(); }
    bool isAuthenticated = false;

private:
    void disconnect()
    {
        socket_.reset();
        heartbeat_.stop();
        reconnect_.stop();
        // Without this a new connection would begin with an old authentication or heartbeat beside
        // its own.
        std::erase_if(toSend_, [](const SocketMessage& message) { // these were meant for that connection
            return message.id == SocketSend::authenticate || message.id == SocketSend::heartbeat;
        });
    }

    void handleNetworkError()
    {
        // The heartbeat runs only after a completed connect, so it tells a lost connection from
        // one that never came about. It must be asked before disconnect() stops it.
        trace(heartbeat_.running() ? "onClose 网络关闭！！" : "onError 网络错误！！");
        trace("_reconnect 网络错误！！");
        disconnect();
        reconnect_ = after(tickSeconds, [this] { connect(); });
    }

    void connected()
    {
        trace("网络链接成功");
        misses_ = 0;
        // Lets the very next tick write, so the authentication does not have to sit out a tick.
        isSendTick_ = true;
        heartbeat_ = every(heartbeatSeconds, [this] { beat(); });
        onConnect_();
    }

    void poll()
    {
        if (!socket_)
            return;
        const bool wasConnected = socket_->isConnected();
        socket_->poll();
        // Received before the socket is checked for its end, because handleNetworkError() destroys
        // it: a logout that arrives together with the close is still heard. The limit is tested
        // before batches are unpacked, so one batch may take the queue beyond it.
        const std::vector<SocketMessage> pushes =
            received_.size() < mostWaiting ? socket_->receive() : std::vector<SocketMessage>();
        if (socket_->takeSignOfLife())
            misses_ = 0;
        // connected() runs once per connection, at the poll in which the state changes.
        if (socket_->isOver())
            handleNetworkError();
        else if (socket_->isConnected() && !wasConnected)
            connected();
        for (const SocketMessage& push : pushes)
            takeIn(push);
    }

    void takeIn(const SocketMessage& push)
    {
        traceReceived(push);
        if (push.id == PushId::batch)
            std::ranges::move(unpackBatch(push.data), std::back_inserter(received_));
        else
            received_.push_back(push);
        // Measured on arrival and not when the push is handed on, so the time spent in the queue
        // does not count: written at 100.0 and answered at 100.2 gives 0.2.
        if (push.id == PushId::heartbeat)
            GameEvent::dispatchEvent("register_request_100",
                                     Value::map({{"tick_time", theClock().now() - heartbeatWrittenAt_}}));
    }

    void tick()
    {
        // The flag flips at each tick whether or not something can be sent, so writing is possible
        // at every second tick, which makes 0.2 s. Pushes are handed on at every tick.
        if (std::exchange(isSendTick_, !isSendTick_) && isConnected() && !toSend_.empty())
            writeNext();
        handOnNext();
    }

    void writeNext()
    {
        const SocketMessage message = std::move(toSend_.front());
        toSend_.pop_front();
        traceSent(message);
        // Any message counts as a sign that the connection is in use, and so puts off the next
        // heartbeat.
        writtenAt_ = theClock().now();
        if (message.id == SocketSend::heartbeat)
            heartbeatWrittenAt_ = writtenAt_;
        socket_->send(message);
    }

    /// On an idle connection every second call sends a heartbeat.
    void beat()
    {
        // Whole seconds are compared: after a write at 40.1 the call at 60 finds 20 and does
        // nothing, the one at 80 finds 40 and goes on.
        if (std::floor(theClock().now()) - std::floor(writtenAt_) <= heartbeatSeconds)
            return;
        // On a silent connection the calls at about 40 and 80 s send heartbeats; the one at 120 s
        // is the third miss and reconnects without sending.
        if (++misses_ == missesToGiveUp)
            handleNetworkError();
        else
            send({SocketSend::heartbeat, Value::map()});
    }

    std::optional<TcpAddress> address_; // while the channel is open
    Callback<> onConnect_;
    std::optional<SocketBase> socket_;
    std::deque<SocketMessage> toSend_, received_;
    Timer poll_, tick_, heartbeat_, reconnect_;
    bool isSendTick_ = true;
    int misses_ = 0; // heartbeats since the last byte came
    double writtenAt_ = 0, heartbeatWrittenAt_ = 0;
};

Channel& channel() { return session().get<Channel>(); }

} // namespace

void socketConnect(const std::string& host, uint16_t port, Callback<> onConnect)
{
    channel().open({.host = host, .port = port, .ipv6 = startUp().ISIPV6}, std::move(onConnect));
}

void socketSend(int id, const Value& data) { channel().send({id, data}); }
bool isAuthenticated() { return channel().isAuthenticated; }
void setAuthenticated() { channel().isAuthenticated = true; }
bool getIsConnected() { return channel().isConnected(); }

void handOnWaiting()
{
    // Ends early when a handler closes the channel, as that empties the queue.
    while (channel().handOnNext()) {
    }
}

void swichNetWork() { channel().connect(); }
void socketClose() { channel().close(); }

void closeRequestAndHeart()
{
    // Key and connection are gone before the event is raised, so its listeners already find the
    // login ended.
    globals().AUTH_KEY.clear();
    socketClose();
    GameEvent::dispatchEvent(GameEvent::GAME_QV_ACCONT_RELOGIN);
}

} // namespace qv::Request

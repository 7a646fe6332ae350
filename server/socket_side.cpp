/*
 * Connects socket clients with the game: their messages go in, and the pushes that wait for a
 * login go out. A connection gets a Peer with its first decoded message, and a uid and key once
 * the game confirms them. The login is checked again for later messages and before pushes are
 * taken, since a newer one can end it at any time. Pushes leave only from poll, so it has to be
 * called again and again.
 */
#include "server/socket_side.h"

#include "base/log.h"
#include "base/text.h"
#include "client/channel/codec/socket_ids.h"
#include "server/game.h"

namespace qv::server
{

SocketSide::SocketSide(Game& game)
    : game_(game), tcp_([this](TcpServer::Client client, const std::string& bytes) {
          if (const Result<SocketMessage> message = decodeClientMessage(bytes))
              receive(client, *message);
          else
              tcp_.close(client);
      })
{
}

bool SocketSide::poll()
{
    bool busy = tcp_.poll();
    // Closed connections go before pushes are taken: takePushes hands them over, and those meant
    // for a dead connection would be lost. For muted peers nothing is taken either, so theirs keep
    // waiting in the game.
    std::erase_if(peers_, [&](const auto& peer) { return !tcp_.isConnected(peer.first); });
    for (const auto& [client, peer] : peers_)
        if (!peer.muted && !peer.uid.empty())
            busy |= sendPushes(client, peer);
    return busy;
}

void SocketSide::closeAll()
{
    for (const auto& [client, peer] : peers_)
        tcp_.close(client);
}

void SocketSide::muteAll(bool mute)
{
    for (auto& [client, peer] : peers_)
        peer.muted = mute;
}

void SocketSide::receive(TcpServer::Client client, const SocketMessage& message)
{
    // The entry is made on the first message, so that muteAll and closeAll also reach a client
    // that has not authenticated. It is a copy because a message inside a batch may change the
    // entry.
    const Peer peer = peers_[client];
    if (peer.muted)
        return;
    // Comes before the login check, which a new peer with its empty uid could not pass.
    if (message.id == SocketSend::authenticate)
        return authenticate(client, message.data[0].toText(), message.data[1].toText());
    if (!game_.isLoggedIn(peer.uid, peer.key) || message.id == SocketSend::speedWatch)
        return;
    if (message.id == SocketSend::heartbeat) {
        send(client, {PushId::heartbeat, Value::map()});
    } else if (message.id == PushId::batch) {
        // Each part goes through receive again and so meets the same checks as a message sent
        // alone.
        for (const SocketMessage& one : unpackBatch(message.data))
            receive(client, one);
    } else {
        game_.takeMessage(peer.uid, message.id, message.data);
    }
}

void SocketSide::authenticate(TcpServer::Client client, const std::string& key, const std::string& uid)
{
    if (!game_.isLoggedIn(uid, key)) {
        // Left open: a client that is cut off would only ask again, ten times a second.
        send(client, {PushId::authenticated, Value::list({1})});
        return send(client, {PushId::loginEnded, Value::map()});
    }
    for (const auto& [other, peer] : peers_)
        if (other != client && peer.key == key)
            tcp_.close(other); // the client has given it up, and it must not swallow his pushes
    peers_[client] = {uid, key};
    send(client, {PushId::authenticated, Value::list({0})});
}

bool SocketSide::sendPushes(TcpServer::Client client, const Peer& peer)
{
    // Checked before takePushes, so that what waits stays for the login that has replaced this
    // one.
    if (!game_.isLoggedIn(peer.uid, peer.key)) {
        send(client, {PushId::loginEnded, Value::map()});
        tcp_.close(client);
        return true;
    }
    std::vector<SocketMessage> messages;
    for (const Outgoing& push : game_.takePushes(peer.uid))
        messages.push_back({push.id, game_.shown(push.data)});
    // Several pushes share one frame if they can be encoded together; otherwise each goes by
    // itself below.
    if (messages.size() > 1)
        if (const Result<std::string> batch = encodePush({PushId::batch, packBatch(messages)})) {
            tcp_.send(client, *batch);
            return true;
        }
    for (const SocketMessage& message : messages) // one, or too much for one frame
        send(client, message);
    return !messages.empty();
}

void SocketSide::send(TcpServer::Client client, const SocketMessage& message)
{
    if (const Result<std::string> bytes = encodePush(message))
        tcp_.send(client, *bytes);
    else
        logError(concat("the stand-in server cannot push ", message.id, ": ", bytes.error()));
}

} // namespace qv::server

/*
 * Serves many clients over framed messages, all on the io_context of one LoopbackAcceptor. Each
 * accepted socket becomes a numbered Connection, which reads without pause, cuts the stream into
 * messages and passes them to the handler. Answers are framed, collected and written one batch at
 * a time. Connections stay in the map after they close and are swept out when the next client is
 * accepted, so lookups go through find(), which skips them.
 */
#include "engine/net/tcp_server.h"

#include "engine/net/frames.h"
#include "engine/net/loopback_acceptor.h"

#include <array>
#include <map>

namespace qv
{

namespace
{

// The handlers of pending reads and writes hold a shared_ptr to the connection, so its buffers
// outlast the operations even when the map has dropped it.
class Connection : public std::enable_shared_from_this<Connection>
{
public:
    using Receive = std::function<void(std::string message)>;

    Connection(asio::ip::tcp::socket socket, Receive receive)
        : socket_(std::move(socket)), receive_(std::move(receive))
    {
    }

    bool isOpen() const { return socket_.is_open() && !closing_; }

    void cut()
    {
        std::error_code none;
        // Pending operations end with an error, and their handlers then let go of the connection.
        socket_.close(none);
    }

    void closeWhenSent()
    {
        // From here isOpen() is false: send() adds nothing and later messages are dropped. If a
        // write is under way, its handler cuts the connection once unsent_ is empty.
        closing_ = true;
        if (!writes_)
            cut();
    }

    void read()
    {
        socket_.async_read_some(asio::buffer(chunk_),
                                [self = shared_from_this()](std::error_code error, size_t count) {
                                    if (error || !self->take({self->chunk_.data(), count}))
                                        return self->cut();
                                    self->read();
                                });
    }

    void send(std::string_view message)
    {
        if (isOpen())
            unsent_ += frame(message);
        write();
    }

private:
    /// False when the client sends no messages.
    bool take(std::string_view bytes)
    {
        reader_.add(bytes);
        for (;;) {
            Result<std::optional<std::string>> message = reader_.next();
            // No message yet is a good result without a value and gives true, so reading goes on.
            // A broken frame gives false, and read() cuts the connection.
            if (!message || !*message)
                return message.ok();
            if (isOpen()) // an earlier message may have ended it
                receive_(std::move(**message));
        }
    }

    void write()
    {
        // One write at a time, since two would mix their bytes. What is sent meanwhile gathers in
        // unsent_ and goes out together when the handler calls write() again.
        if (writes_ || unsent_.empty())
            return;
        writes_ = true;
        // asio reads from sent_ until the write is done, so it must not change before then; this
        // is why new messages go to a second string.
        sent_ = std::exchange(unsent_, {});
        asio::async_write(socket_, asio::buffer(sent_),
                          [self = shared_from_this()](std::error_code error, size_t) {
                              self->writes_ = false;
                              if (error || (self->closing_ && self->unsent_.empty()))
                                  return self->cut();
                              self->write();
                          });
    }

    asio::ip::tcp::socket socket_;
    Receive receive_;
    std::array<char, 16 * 1024> chunk_;
    FrameReader reader_;
    std::string unsent_;
    std::string sent_;
    bool writes_ = false;
    bool closing_ = false;
};

} // namespace

struct TcpServer::State {
    Handler handler;
    Client last = 0;
    // Declared before connections and so destroyed after them: their sockets belong to the
    // io_context in here.
    LoopbackAcceptor acceptor{[this](asio::ip::tcp::socket socket) {
        // One that is still sending its last bytes goes too, but its write handler keeps it alive
        // until they are out.
        std::erase_if(connections, [](const auto& entry) { return !entry.second->isOpen(); });
        const Client client = ++last;
        auto& connection = connections[client];
        connection = std::make_shared<Connection>(
            std::move(socket), [this, client](std::string message) { handler(client, std::move(message)); });
        connection->read();
    }};
    std::map<Client, std::shared_ptr<Connection>> connections;

    std::shared_ptr<Connection> find(Client client) const
    {
        const auto found = connections.find(client);
        // Null for a number that was not given out, and for a client that is closed or closing.
        return found != connections.end() && found->second->isOpen() ? found->second : nullptr;
    }
};

TcpServer::TcpServer(Handler handler) : state_(std::make_unique<State>())
{
    state_->handler = std::move(handler);
}

TcpServer::~TcpServer() = default;

Result<void> TcpServer::listen(uint16_t port) { return state_->acceptor.listen(port); }
uint16_t TcpServer::port() const { return state_->acceptor.port(); }
bool TcpServer::poll() { return state_->acceptor.poll(); }

void TcpServer::send(Client client, std::string_view message)
{
    if (const auto connection = state_->find(client))
        connection->send(message);
}

void TcpServer::close(Client client)
{
    if (const auto connection = state_->find(client))
        connection->closeWhenSent();
}

bool TcpServer::isConnected(Client client) const { return state_->find(client) != nullptr; }

void TcpServer::setDown(bool down)
{
    state_->acceptor.setDown(down);
    if (down) {
        // cut() leaves the map as it is, so the loop may go on; the closed entries go at the next
        // accept.
        for (const auto& [client, connection] : state_->connections)
            connection->cut();
    }
}

} // namespace qv

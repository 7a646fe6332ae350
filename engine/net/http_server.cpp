/*
 * Serves HTTP/1.1 requests over asio sockets. Each connection gathers bytes in received_, and
 * handleNext() cuts one request at a time out of them and gives it to the handler as an
 * HttpExchange. The answer goes back through write(), whose completion looks for the next request.
 * The exchange refers to its connection only weakly, so it may be kept after the client has gone.
 */
#include "engine/net/http_server.h"

#include "base/error.h"
#include "base/text.h"
#include "engine/net/loopback_acceptor.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <charconv>
#include <vector>

namespace qv
{

namespace
{

constexpr size_t longestHead = 16 * 1024;
constexpr size_t longestBody = 16 * 1024 * 1024;

struct Request {
    std::string path;
    std::string query;
    size_t bodySize = 0;
};

/// `head`: the request line and the headers, without the empty line.
Result<Request> readHead(std::string_view head)
{
    const std::vector<std::string> lines = split(replaceAll(std::string(head), "\r\n", "\n"), '\n');
    const std::vector<std::string> words = split(lines[0], ' '); // GET /path?query HTTP/1.1
    if (words.size() != 3 || !words[1].starts_with("/"))
        return fail("no request line");
    Request request;
    // For "/a?x=1" the mark is 2, the path "/a" and the query "x=1". Without a mark, substr() up
    // to npos takes everything as the path.
    const size_t mark = words[1].find('?');
    request.path = words[1].substr(0, mark);
    request.query = mark == std::string::npos ? "" : words[1].substr(mark + 1);
    // Each line is a copy, because header names count in any case while the path must keep its
    // own.
    for (std::string line : lines) {
        std::transform(line.begin(), line.end(), line.begin(),
                       [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
        // Only a body whose length is given in advance can be cut out of the stream.
        if (line.starts_with("transfer-encoding:"))
            return fail("a body of unknown length");
        if (line.starts_with("content-length:")) {
            // 15 is the length of "content-length:". If nothing but spaces follows, the search
            // gives npos, and min() turns that into an empty number, which from_chars refuses.
            const size_t number = std::min(line.find_first_not_of(' ', 15), line.size());
            const char* end = line.data() + line.size();
            const auto [stopped, error] = std::from_chars(line.data() + number, end, request.bodySize);
            // The number must reach to the end of the line, so "12x" is refused as well.
            if (error != std::errc() || stopped != end || request.bodySize > longestBody)
                return fail("a body too long");
        }
    }
    return request;
}

} // namespace

/// One client. It is read from all the time, also while a request waits for its answer, to notice at once
/// when the client gives up.
class HttpConnection : public std::enable_shared_from_this<HttpConnection>
{
public:
    HttpConnection(asio::ip::tcp::socket socket, const HttpServer::Handler& handler)
        : socket_(std::move(socket)), handler_(handler)
    {
    }

    bool isOpen() const { return socket_.is_open(); }
    bool waits() const { return isOpen() && waits_; }

    void close()
    {
        // With an error code to fill, closing a closed socket does not throw. A pending read or
        // write then completes with an error.
        std::error_code none;
        socket_.close(none);
    }

    void read()
    {
        // The handler holds the connection, so it lives as long as a read is pending, even when
        // the server's list has dropped it.
        socket_.async_read_some(asio::buffer(chunk_),
                                [self = shared_from_this()](std::error_code error, size_t count) {
                                    if (error)
                                        return self->close();
                                    self->received_.append(self->chunk_.data(), count);
                                    // The bytes are already copied out of chunk_, so it can be
                                    // filled again. The read must be pending before the handler
                                    // gets a request, or nobody would notice that the client
                                    // leaves.
                                    self->read();
                                    self->handleNext();
                                });
    }

    void write(std::string bytes, bool thenClose)
    {
        waits_ = false;
        if (!isOpen())
            return;
        writes_ = true;
        // asio only refers to these bytes, so sent_ must stay unchanged until the write completes.
        // writes_ sees to that by holding back the next request.
        sent_ = std::move(bytes);
        asio::async_write(socket_, asio::buffer(sent_),
                          [self = shared_from_this(), thenClose](std::error_code error, size_t) {
                              self->writes_ = false;
                              if (error || thenClose)
                                  return self->close();
                              // The next request may have arrived whole during the write, and then
                              // no further read would announce it.
                              self->handleNext();
                          });
    }

private:
    void handleNext();

    asio::ip::tcp::socket socket_;
    const HttpServer::Handler& handler_; // of the server, which outlives its connections
    std::array<char, 16 * 1024> chunk_;
    std::string received_;
    std::string sent_;
    bool waits_ = false;
    bool writes_ = false;
};

struct HttpExchangeState {
    std::string path;
    std::string query;
    std::string body;
    std::weak_ptr<HttpConnection> connection;
    bool answered = false;

    // Runs when the last copy of the exchange is gone. Closing tells the client that no answer
    // will come.
    ~HttpExchangeState()
    {
        if (const auto open = connection.lock(); open && !answered)
            open->close();
    }

    void answer(int status, std::string_view type, const std::string& whole, size_t bytes)
    {
        ensure(!answered, "a request was answered twice");
        // Set before looking for the connection: an answer to a client that has left counts as
        // given and is dropped.
        answered = true;
        const auto open = connection.lock();
        if (!open)
            return;
        // The length is that of the whole body even if less is sent. With 5 of 11 bytes and then a
        // close, the client can tell that the rest is missing.
        std::string out = concat("HTTP/1.1 ", status, " \r\nContent-Type: ", type,
                                 "\r\nContent-Length: ", whole.size(), "\r\n\r\n");
        open->write(out.append(whole, 0, bytes), bytes < whole.size());
    }
};

// Called after each read and each write. It hands over at most one request and does nothing while
// another waits for its answer or is being answered.
void HttpConnection::handleNext()
{
    const size_t headEnd = received_.find("\r\n\r\n");
    if (waits_ || writes_ || !isOpen())
        return;
    if (headEnd == std::string::npos) {
        if (received_.size() > longestHead)
            close();
        return;
    }
    const Result<Request> request = readHead(std::string_view(received_).substr(0, headEnd));
    if (!request)
        return close();
    const size_t bodyStart = headEnd + 4;
    // The head stays in received_ and is read again when more bytes arrive.
    if (received_.size() - bodyStart < request->bodySize)
        return;
    auto state = std::make_shared<HttpExchangeState>();
    state->path = request->path;
    state->query = request->query;
    state->body = received_.substr(bodyStart, request->bodySize);
    state->connection = weak_from_this();
    // What follows the body belongs to the next request and stays.
    received_.erase(0, bodyStart + request->bodySize);
    // Set before the handler runs, because the handler may answer at once and write() clears it.
    // Set afterwards, it would block the connection for good.
    waits_ = true;
    handler_(HttpExchange(std::move(state)));
}

const std::string& HttpExchange::path() const { return state_->path; }
const std::string& HttpExchange::query() const { return state_->query; }
const std::string& HttpExchange::body() const { return state_->body; }

void HttpExchange::answer(int status, std::string body, std::string type)
{
    state_->answer(status, type, body, body.size());
}

void HttpExchange::answerCut(std::string body, size_t bytes)
{
    state_->answer(200, "application/octet-stream", body, bytes);
}

struct HttpServer::State {
    // Connections keep a reference to this. State lives on the heap and does not move, so the
    // reference holds.
    Handler handler;
    LoopbackAcceptor acceptor{[this](asio::ip::tcp::socket socket) {
        // Closed connections leave the list only here, when a new one is accepted; until then
        // isOpen() keeps them out of waiting().
        std::erase_if(connections, [](const auto& connection) { return !connection->isOpen(); });
        connections.push_back(std::make_shared<HttpConnection>(std::move(socket), handler));
        connections.back()->read();
    }};
    std::vector<std::shared_ptr<HttpConnection>> connections;
};

HttpServer::HttpServer(Handler handler) : state_(std::make_unique<State>())
{
    state_->handler = std::move(handler);
}

HttpServer::~HttpServer() = default;

Result<void> HttpServer::listen(uint16_t port) { return state_->acceptor.listen(port); }
uint16_t HttpServer::port() const { return state_->acceptor.port(); }
bool HttpServer::poll() { return state_->acceptor.poll(); }

size_t HttpServer::waiting() const
{
    return static_cast<size_t>(std::count_if(state_->connections.begin(), state_->connections.end(),
                                             [](const auto& connection) { return connection->waits(); }));
}

void HttpServer::setDown(bool down)
{
    state_->acceptor.setDown(down);
    if (down) {
        for (const auto& connection : state_->connections)
            connection->close();
    }
}

} // namespace qv

/*
 * Makes a TCP or TLS connection with libcurl and moves raw bytes over it without blocking. The
 * address becomes a URL, which a multi handle connects step by step; after that the easy handle
 * sends and receives directly. Both directions go through string buffers in Transfer, and its
 * state decides which of connect(), read() and write() a poll() runs.
 */
#include "engine/net/tcp_connection.h"

#include "base/error.h"
#include "engine/net/curl_handles.h"

#include <array>

namespace qv
{

namespace
{

/// Empty when the host is none: servers may name it.
std::string writeUrl(const TcpAddress& address)
{
    const CurlUrl url(curl_url());
    // A colon occurs in IPv6 numbers but not in names or IPv4 numbers. A URL needs brackets there,
    // to tell the colons from the one before the port: "::1" with port 80 becomes "[::1]:80".
    const bool isIpv6Number = address.host.find(':') != std::string::npos;
    const std::string host = isIpv6Number ? "[" + address.host + "]" : address.host;
    curl_url_set(url.get(), CURLUPART_SCHEME, address.encrypted ? "https" : "http", 0);
    curl_url_set(url.get(), CURLUPART_HOST, host.c_str(), 0);
    curl_url_set(url.get(), CURLUPART_PORT, std::to_string(address.port).c_str(), 0);
    char* text = nullptr;
    // Port 0 cannot be connected to, so text stays null and the result is empty, which the
    // constructor of Transfer turns into Closed.
    if (address.port != 0)
        curl_url_get(url.get(), CURLUPART_URL, &text, 0);
    const std::string copy = text ? text : "";
    curl_free(text);
    return copy;
}

} // namespace

struct TcpConnection::Transfer {
    State state = State::Connecting;
    CurlMulti multi = makeCurlMulti();
    CurlEasy easy{curl_easy_init()};
    std::string unsent;
    std::string received;

    explicit Transfer(const TcpAddress& address)
    {
        const std::string url = writeUrl(address);
        if (url.empty()) {
            state = State::Closed;
            return;
        }
        curl_easy_setopt(easy.get(), CURLOPT_URL, url.c_str());
        // Stops after connecting, and after the TLS handshake for https, without sending an HTTP
        // request; curl_easy_send() and curl_easy_recv() need this.
        curl_easy_setopt(easy.get(), CURLOPT_CONNECT_ONLY, 1L);
        curl_easy_setopt(easy.get(), CURLOPT_PROXY, "");
        curl_easy_setopt(easy.get(), CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(easy.get(), CURLOPT_QUICK_EXIT, 1L); // else closing waits for the name server
        curl_easy_setopt(easy.get(), CURLOPT_IPRESOLVE,
                         static_cast<long>(address.ipv6 ? CURL_IPRESOLVE_V6 : CURL_IPRESOLVE_V4));
        curl_multi_add_handle(multi.get(), easy.get());
        connect();
    }

    // The members are destroyed after this body, so the easy handle leaves the multi handle while
    // both still exist.
    ~Transfer() { curl_multi_remove_handle(multi.get(), easy.get()); }

    void connect()
    {
        int left = 0;
        curl_multi_perform(multi.get(), &left);
        // A message comes once the attempt has ended, well or badly. Without one the state stays
        // Connecting, and the next poll() goes on.
        if (const CURLMsg* message = curl_multi_info_read(multi.get(), &left))
            state = message->data.result == CURLE_OK ? State::Open : State::Closed;
    }

    void write()
    {
        size_t sent = 0;
        while (!unsent.empty()) {
            const CURLcode code = curl_easy_send(easy.get(), unsent.data(), unsent.size(), &sent);
            if (code == CURLE_AGAIN)
                return;
            if (code != CURLE_OK)
                return close();
            // The socket may take just a part; the rest moves to the front and is tried again
            // until curl answers CURLE_AGAIN.
            unsent.erase(0, sent);
        }
    }

    void read()
    {
        constexpr size_t mostAtOnce = 1024 * 1024; // a server that never stops must not hold up the game
        std::array<char, 16 * 1024> chunk;
        size_t count = 0;
        // The size is checked before each chunk, so received can pass the limit by less than 16
        // KiB. What the owner has not fetched counts too: at the limit nothing more is read, nor
        // the end noticed, until receive() empties the buffer.
        while (received.size() < mostAtOnce) {
            const CURLcode code = curl_easy_recv(easy.get(), chunk.data(), chunk.size(), &count);
            if (code == CURLE_AGAIN)
                return;
            // A count of 0 without an error means that the server has ended the stream.
            if (code != CURLE_OK || count == 0)
                return close();
            received.append(chunk.data(), count);
        }
    }

    void close()
    {
        // received is kept, so that the owner can still fetch what came before the end.
        state = State::Closed;
        unsent.clear();
    }
};

TcpConnection::TcpConnection(const TcpAddress& address) : transfer_(std::make_unique<Transfer>(address)) {}

TcpConnection::~TcpConnection() = default;

TcpConnection::State TcpConnection::poll()
{
    // Each step looks at the state anew: a connection that opens here is read and written in the
    // same call, and one that read() closes is not written to.
    if (transfer_->state == State::Connecting)
        transfer_->connect();
    if (transfer_->state == State::Open)
        transfer_->read(); // first: a server may say why it hangs up
    if (transfer_->state == State::Open)
        transfer_->write();
    return transfer_->state;
}

void TcpConnection::send(std::string_view bytes)
{
    ensure(transfer_->state != State::Connecting, "nothing can be sent before the connection is open");
    if (transfer_->state == State::Open) {
        transfer_->unsent.append(bytes);
        transfer_->write();
    }
}

std::string TcpConnection::receive() { return std::exchange(transfer_->received, {}); }

} // namespace qv

/*
 * Accepts loopback connections on an io_context that runs only while poll() is called, so its
 * handlers run on the caller's thread. poll() starts the first accept after listen(), and each
 * success starts the next.
 */
#include "engine/net/loopback_acceptor.h"

#include "base/text.h"

namespace qv
{

Result<void> LoopbackAcceptor::listen(uint16_t port)
{
    try {
        const asio::ip::tcp::endpoint here(asio::ip::address_v4::loopback(), port);
        acceptor_.open(here.protocol());
        acceptor_.set_option(asio::socket_base::reuse_address(true));
        acceptor_.bind(here);
        acceptor_.listen();
    } catch (const std::system_error& error) {
        return fail(concat("port ", port, ": ", error.what()));
    }
    return {};
}

bool LoopbackAcceptor::poll()
{
    // A context that ran out of work stays stopped, and without this its poll() would return 0
    // from then on.
    context_.restart();
    if (!accepting_ && acceptor_.is_open())
        accept();
    return context_.poll() > 0;
}

void LoopbackAcceptor::accept()
{
    accepting_ = true;
    acceptor_.async_accept([this](std::error_code error, asio::ip::tcp::socket socket) {
        accepting_ = !error;
        if (error) // such as too many open files: the next poll() tries again
            return;
        // While down, a client is accepted all the same and dropped as its socket is destroyed.
        if (!down_) {
            std::error_code none;
            socket.set_option(asio::ip::tcp::no_delay(true), none);
            take_(std::move(socket));
        }
        accept();
    });
}

} // namespace qv

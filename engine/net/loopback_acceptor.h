#pragma once

#include "base/result.h"

#define ASIO_STANDALONE
#include <asio.hpp>
#include <cstdint>
#include <functional>

namespace qv
{

/// Takes connections on the loopback address, and lets everything that was begun on them go on, inside poll()
/// alone.
class LoopbackAcceptor
{
public:
    using Take = std::function<void(asio::ip::tcp::socket)>;

    explicit LoopbackAcceptor(Take take) : take_(std::move(take)) {}

    /// 0 takes any free port.
    Result<void> listen(uint16_t port);
    uint16_t port() const { return acceptor_.local_endpoint().port(); }
    /// Whether there was anything to do.
    bool poll();
    /// Refuses new connections.
    void setDown(bool down) { down_ = down; }

private:
    void accept();

    Take take_;
    asio::io_context context_;
    asio::ip::tcp::acceptor acceptor_{context_};
    bool accepting_ = false;
    bool down_ = false;
};

} // namespace qv

#pragma once

#include "base/result.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace qv
{

struct HttpExchangeState;

/// One request that waits for its answer. May be kept and answered later; letting go of it without an answer
/// closes the connection.
class HttpExchange
{
public:
    explicit HttpExchange(std::shared_ptr<HttpExchangeState> state) : state_(std::move(state)) {}

    const std::string& path() const; // without the query
    const std::string& query() const;
    const std::string& body() const;
    void answer(int status, std::string body, std::string type = "text/plain; charset=utf-8");
    /// Sends the head and the first `bytes` of the body, then closes: a download that breaks off.
    void answerCut(std::string body, size_t bytes);

private:
    std::shared_ptr<HttpExchangeState> state_;
};

/// A small HTTP server on the loopback address, for the stand-in game server. It works only inside poll().
class HttpServer
{
public:
    using Handler = std::function<void(HttpExchange)>;

    explicit HttpServer(Handler handler);
    ~HttpServer();

    /// 0 takes any free port.
    Result<void> listen(uint16_t port);
    uint16_t port() const;
    /// Handles what has arrived, answers whether there was anything.
    bool poll();
    /// Requests handed to the handler that have no answer yet.
    size_t waiting() const;
    /// Refuses new connections and cuts the open ones, until it is switched back.
    void setDown(bool down);

private:
    struct State;
    std::unique_ptr<State> state_;
};

} // namespace qv

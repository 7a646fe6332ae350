#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace qv
{

struct HttpAnswer {
    int status = 0; // 0: no connection, or no answer in time
    std::string body;

    bool connected() const { return status != 0; }
    bool good() const { return status >= 200 && status <= 206; }
};

struct HttpRequest {
    std::string url; // http or https
    std::string body;
    bool post = true;
    double seconds = 35;                   // on the game's clock; then it ends as "no connection"
    size_t largestBody = 16 * 1024 * 1024; // a longer answer ends it the same way
};

/// Requests without waiting. Answers arrive in poll(), on the game's thread, in the order of their
/// completion.
class HttpClient
{
public:
    using Done = std::function<void(const HttpAnswer&)>;

    HttpClient();
    ~HttpClient();

    /// Answers a number for cancel(). `done` runs exactly once, never before send() returns, unless it is
    /// cancelled.
    uint64_t send(HttpRequest request, Done done);
    void cancel(uint64_t request);

    /// `now`: the game's clock in seconds. Calls back for all that completed.
    void poll(double now);
    /// Requests without an answer.
    size_t inFlight() const;

private:
    struct State;
    std::unique_ptr<State> state_;
};

HttpClient& theHttpClient();

} // namespace qv

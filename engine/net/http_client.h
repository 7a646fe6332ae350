#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace qv
{

struct HttpAnswer {
    int status = 0; // 0: no connection, or no whole answer in time
    std::string body;

    bool connected() const { return status != 0; }
    bool good() const { return status >= 200 && status <= 206; }
};

struct HttpRequest {
    std::string url = {}; // http or https
    std::string body = {};
    bool post = true;
    double seconds = 35;                   // on the game's clock; then it ends as "no connection"
    double stalledSeconds = 35;            // without a byte either way; ends it the same way
    size_t largestBody = 16 * 1024 * 1024; // and so does a longer answer
};

/// Requests without waiting. Answers arrive in poll(), on the game's thread, in the order of their
/// completion. No request is ever sent twice, and no redirect is followed: the asker gets its status.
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

    /// `now`: the game's clock in seconds. Calls back for all that completed; an error that a callback throws
    /// leaves poll(), and the other answers wait for the next one.
    void poll(double now);
    /// Requests without an answer.
    size_t inFlight() const;
    /// Lets transfers go on without calling back, and says how many still wait for their server. For driven
    /// runs, whose steps begin only when everything has arrived.
    size_t pump();

private:
    struct State;
    std::unique_ptr<State> state_;
};

HttpClient& theHttpClient();

/// What has to be known of an address before something secret or trusted travels over it.
struct WebAddress {
    bool encrypted; // https, not http
    bool loopback;  // this machine
};
/// Nothing unless it is a whole http or https address.
std::optional<WebAddress> readWebAddress(const std::string& url);

} // namespace qv

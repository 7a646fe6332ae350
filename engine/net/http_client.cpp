#include "engine/net/http_client.h"

#include "engine/net/curl_handles.h"

#include <algorithm>
#include <deque>
#include <map>

namespace qv
{

namespace
{

struct Transfer {
    HttpRequest request;
    HttpClient::Done done;
    CurlEasy easy;
    size_t sent = 0;                // of the request's body
    std::optional<double> deadline; // counted from the first poll()
    size_t moved = 0;               // bytes either way, as last seen at `movedAt`
    double movedAt = 0;
    HttpAnswer answer;

    size_t progress() const { return sent + answer.body.size(); }

    bool isOverdue(double now)
    {
        if (!deadline || moved != progress()) {
            moved = progress();
            movedAt = now;
        }
        if (!deadline)
            deadline = now + request.seconds;
        return now >= std::min(*deadline, movedAt + request.stalledSeconds);
    }
};

size_t readBody(char* out, size_t size, size_t count, void* user)
{
    Transfer& transfer = *static_cast<Transfer*>(user);
    const size_t copied = transfer.request.body.copy(out, size * count, transfer.sent);
    transfer.sent += copied;
    return copied;
}

size_t writeBody(const char* bytes, size_t size, size_t count, void* user)
{
    Transfer& transfer = *static_cast<Transfer*>(user);
    if (transfer.answer.body.size() + size * count > transfer.request.largestBody)
        return 0; // ends the transfer
    transfer.answer.body.append(bytes, size * count);
    return size * count;
}

} // namespace

struct HttpClient::State {
    CurlMulti multi = makeCurlMulti();
    // Large bodies would otherwise wait for a word of the server that many never say.
    CurlHeaders headers{curl_slist_append(nullptr, "Expect:")};
    std::map<uint64_t, Transfer> transfers;
    std::deque<uint64_t> ended; // in this order; a cancelled one has no transfer any more
    uint64_t last = 0;
    double now = 0; // as of the last poll()
    std::optional<double> stalledAt;

    void start(Transfer& transfer)
    {
        CURL* easy = transfer.easy.get();
        curl_easy_setopt(easy, CURLOPT_URL, transfer.request.url.c_str());
        curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L); // else giving up waits for the name server
        // After a silent change of network a kept connection is dead, and nobody says so.
        curl_easy_setopt(easy, CURLOPT_MAXAGE_CONN, 10L);
        if (stalledAt) // 0 would be no limit
            curl_easy_setopt(easy, CURLOPT_MAXLIFETIME_CONN,
                             std::max(1L, static_cast<long>(now - *stalledAt)));
        curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headers.get());
        curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, writeBody);
        curl_easy_setopt(easy, CURLOPT_WRITEDATA, &transfer);
        if (const auto address = readWebAddress(transfer.request.url); address && address->loopback)
            curl_easy_setopt(easy, CURLOPT_NOPROXY, "*");
        if (transfer.request.post) {
            // libcurl sends a request again when a kept connection closes without an answer. A body that it
            // cannot rewind prevents that: the server may have carried the command out.
            curl_easy_setopt(easy, CURLOPT_POST, 1L);
            curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE,
                             static_cast<curl_off_t>(transfer.request.body.size()));
            curl_easy_setopt(easy, CURLOPT_READFUNCTION, readBody);
            curl_easy_setopt(easy, CURLOPT_READDATA, &transfer);
        }
        curl_multi_add_handle(multi.get(), easy);
    }

    void stop(Transfer& transfer)
    {
        curl_multi_remove_handle(multi.get(), transfer.easy.get());
        transfer.easy.reset();
    }

    void end(uint64_t id, int status)
    {
        Transfer& transfer = transfers.at(id);
        stop(transfer);
        transfer.answer.status = status;
        if (status == 0)
            transfer.answer.body.clear();
        ended.push_back(id);
    }

    void takeEnded()
    {
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(multi.get(), &left)) {
            const auto ours = std::find_if(transfers.begin(), transfers.end(), [&](const auto& entry) {
                return entry.second.easy.get() == message->easy_handle;
            });
            long status = 0;
            if (message->data.result == CURLE_OK)
                curl_easy_getinfo(message->easy_handle, CURLINFO_RESPONSE_CODE, &status);
            end(ours->first, static_cast<int>(status));
        }
    }

    /// Everything that can go on without waiting.
    void perform()
    {
        size_t before;
        size_t after = progress();
        do {
            before = after;
            int running = 0;
            curl_multi_perform(multi.get(), &running);
            takeEnded();
            after = progress();
        } while (after != before);
    }

    size_t progress() const
    {
        size_t sum = ended.size();
        for (const auto& [id, transfer] : transfers)
            sum += transfer.progress();
        return sum;
    }
};

HttpClient::HttpClient() : state_(std::make_unique<State>()) {}

HttpClient::~HttpClient()
{
    while (!state_->transfers.empty())
        cancel(state_->transfers.begin()->first);
}

uint64_t HttpClient::send(HttpRequest request, Done done)
{
    const uint64_t id = ++state_->last;
    Transfer& transfer = state_->transfers[id];
    transfer.request = std::move(request);
    transfer.done = std::move(done);
    transfer.easy.reset(curl_easy_init());
    state_->start(transfer);
    return id;
}

void HttpClient::cancel(uint64_t request)
{
    const auto found = state_->transfers.find(request);
    if (found == state_->transfers.end())
        return;
    state_->stop(found->second);
    const auto cancelled = state_->transfers.extract(found); // what dies with its callback may cancel others
}

void HttpClient::poll(double now)
{
    state_->perform();
    state_->now = now;
    for (auto& [id, transfer] : state_->transfers) {
        if (transfer.easy && transfer.isOverdue(now)) {
            state_->end(id, 0);
            state_->stalledAt = now;
        }
    }
    while (!state_->ended.empty()) {
        const uint64_t id = state_->ended.front();
        state_->ended.pop_front();
        // The callback may send, cancel, or destroy whoever asked: nothing of this request stays behind.
        if (const auto transfer = state_->transfers.extract(id))
            transfer.mapped().done(transfer.mapped().answer);
    }
}

size_t HttpClient::inFlight() const { return state_->transfers.size(); }

size_t HttpClient::pump()
{
    state_->perform();
    return static_cast<size_t>(std::count_if(state_->transfers.begin(), state_->transfers.end(),
                                             [](const auto& entry) { return entry.second.easy != nullptr; }));
}

std::optional<WebAddress> readWebAddress(const std::string& url)
{
    const CurlUrl parsed(curl_url());
    if (curl_url_set(parsed.get(), CURLUPART_URL, url.c_str(), 0) != CURLUE_OK)
        return {};
    const auto part = [&](CURLUPart which) {
        char* text = nullptr;
        curl_url_get(parsed.get(), which, &text, 0);
        const std::string copy = text ? text : "";
        curl_free(text);
        return copy;
    };
    const std::string scheme = part(CURLUPART_SCHEME);
    const std::string host = part(CURLUPART_HOST);
    if ((scheme != "http" && scheme != "https") || host.empty())
        return {};
    const bool numbers = host.find_first_not_of("0123456789.") == std::string::npos;
    return WebAddress{scheme == "https",
                      host == "localhost" || host == "[::1]" || (numbers && host.starts_with("127."))};
}

} // namespace qv

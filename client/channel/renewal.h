#pragma once

#include "client/channel/http.h"

#include <map>
#include <vector>

namespace qv
{

/// Fetches what the client may know wrongly, and again until it comes: a fetch that fails waits for the next
/// answer of the server. One that is refused again and again is given up. Each runs once at a time.
class Renewal
{
public:
    void begin(const std::vector<Http::Fetch>& fetches);
    /// Not before the next answer.
    void wait(Http::Fetch fetch);
    void answerArrived();

private:
    std::vector<Http::Fetch> waiting_;
    std::vector<Http::Fetch> running_;    // their own answers are not what the others wait for
    std::map<Http::Fetch, int> refusals_; // in a row
};

Renewal& renewal();

} // namespace qv

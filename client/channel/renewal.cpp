/*
 * Runs fetches and repeats those that did not get through. begin() starts a fetch unless it is
 * already running, and its end either drops it or puts it into waiting_, from where the next
 * answer starts it again.
 */
#include "client/channel/renewal.h"

#include "client/runtime/session/session.h"

#include <algorithm>
#include <utility>

namespace qv
{

Renewal& renewal() { return session().get<Renewal>(); }

void Renewal::begin(const std::vector<Http::Fetch>& fetches)
{
    constexpr int mostRefusals = 3; // the player reads each of them
    for (const Http::Fetch fetch : fetches) {
        if (std::ranges::count(running_, fetch) > 0) { // it may bring what was true before
            wait(fetch);
            continue;
        }
        std::erase(waiting_, fetch);
        running_.push_back(fetch);
        fetch(withSession([this, fetch](Http::End end) {
            std::erase(running_, fetch);
            int& refusals = refusals_[fetch];
            // Any other end breaks the row; the third refusal in a row is not put back to wait.
            refusals = end == Http::End::Refused ? refusals + 1 : 0;
            if (end == Http::End::Result)
                answerArrived();
            else if (refusals < mostRefusals)
                wait(fetch);
        }));
    }
}

void Renewal::wait(Http::Fetch fetch)
{
    if (std::ranges::count(waiting_, fetch) == 0)
        waiting_.push_back(fetch);
}

void Renewal::answerArrived()
{
    // The list is emptied before begin() runs, because begin() may add to it.
    if (running_.empty())
        begin(std::exchange(waiting_, {}));
}

} // namespace qv

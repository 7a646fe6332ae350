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
        std::erase(waiting_, fetch);
        ++running_;
        fetch(withSession([this, fetch](Http::End end) {
            --running_;
            int& refusals = refusals_[fetch];
            refusals = end == Http::End::Refused ? refusals + 1 : 0;
            if (end != Http::End::Result && refusals < mostRefusals)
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
    if (running_ == 0)
        begin(std::exchange(waiting_, {}));
}

} // namespace qv

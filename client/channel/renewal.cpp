#include "client/channel/renewal.h"

#include "client/runtime/session/session.h"

#include <algorithm>
#include <utility>

namespace qv
{

Renewal& renewal() { return session().get<Renewal>(); }

void Renewal::begin(const std::vector<Http::Fetch>& fetches)
{
    for (const Http::Fetch fetch : fetches) {
        std::erase(waiting_, fetch);
        ++running_;
        fetch(withSession([this, fetch](Http::End end) {
            --running_;
            if (end != Http::End::Result)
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

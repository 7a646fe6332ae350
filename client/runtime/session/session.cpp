#include "client/runtime/session/session.h"

#include <utility>

namespace qv
{

Session::~Session()
{
    lifetime_.endCallbacks();
    // One at a time: a service may still ask for others while it goes.
    while (!order_.empty()) {
        const size_t slot = order_.back();
        order_.pop_back();
        const std::shared_ptr<void> last = std::exchange(services_[slot], nullptr);
    }
}

size_t Session::nextSlot()
{
    static size_t next = 0;
    return next++;
}

void Session::keep(size_t slot, std::shared_ptr<void> service)
{
    if (slot >= services_.size())
        services_.resize(slot + 1);
    services_[slot] = std::move(service);
    order_.push_back(slot);
}

const Lifetime& sessionLifetime() { return session().lifetime(); }

} // namespace qv

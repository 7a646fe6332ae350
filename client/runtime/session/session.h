#pragma once

#include "client/runtime/events/callback.h"

#include <cstddef>
#include <memory>
#include <vector>

namespace qv
{

/// Owns everything that a restart must forget: the event bus, login, tables, player records, models,
/// services. Each service is one object, made when it is first asked for, destroyed in the opposite order.
/// There is always a session; between the start of a restart and the hand-over to the new app() it is blank.
class Session
{
public:
    Session() = default;
    ~Session();
    Session(const Session&) = delete;

    template <class Service>
    Service& get()
    {
        const size_t slot = slotOf<Service>();
        if (slot >= services_.size() || !services_[slot])
            keep(slot, std::make_shared<Service>());
        return *static_cast<Service*>(services_[slot].get());
    }
    const Lifetime& lifetime() const { return lifetime_; }
    /// How many services exist, for tests of restarts.
    size_t count() const { return order_.size(); }

private:
    template <class Service>
    static size_t slotOf()
    {
        static const size_t slot = nextSlot();
        return slot;
    }
    static size_t nextSlot();
    void keep(size_t slot, std::shared_ptr<void> service);

    std::vector<std::shared_ptr<void>> services_;
    std::vector<size_t> order_;
    Lifetime lifetime_;
};

Session& session();

} // namespace qv

#pragma once

#include "base/clock.h"
#include "base/value.h"
#include "engine/store/key_value_store.h"
#include "server/accounts.h"

#include <cstdint>
#include <map>
#include <string>

namespace qv
{

/// Everything that commands read and change.
class World
{
public:
    World(const Clock& clock, const std::string& file) : store_(file), clock_(clock) {}

    /// The server's clock in whole seconds since 1970.
    int64_t time() const { return static_cast<int64_t>(clock_.deviceTimeExact() + ahead_); }
    void advance(double seconds) { ahead_ += seconds; }

    Accounts accounts{store_};

    /// A player's record, by the field names that the client reads. Nothing for an unknown id.
    Value player(const std::string& uid) const;
    void savePlayer(const Value& record);

    /// Answers the key of the login, which ends the player's earlier one.
    std::string logIn(const std::string& uid);
    bool isLoggedIn(const std::string& uid, const std::string& key) const;

    /// Fields that lie over the next login answer.
    Value nextLogin;

private:
    KeyValueStore store_;
    const Clock& clock_;
    double ahead_ = 0;
    std::map<std::string, std::string> logins_; // uid to key
};

} // namespace qv

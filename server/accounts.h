#pragma once

#include "base/result.h"
#include "engine/store/key_value_store.h"

#include <cstdint>
#include <map>
#include <string>

namespace qv
{

/// Names and passwords. A failure's text is the error code that the client shows.
class Accounts
{
public:
    explicit Accounts(KeyValueStore& store) : store_(store) {}

    /// Answers the new player's id.
    Result<std::string> create(const std::string& name, const std::string& password);
    /// Answers the player's id. `now`: the server's clock in seconds.
    Result<std::string> check(const std::string& name, const std::string& password, int64_t now);

private:
    struct Tries {
        int wrong = 0;
        int64_t last = 0;
    };

    KeyValueStore& store_;
    std::map<std::string, Tries> tries_;
};

} // namespace qv

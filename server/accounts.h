#pragma once

#include "base/value.h"

#include <cstdint>
#include <map>
#include <string>

namespace qv::server
{

class Call;

/// Names and passwords. Both functions refuse with the code that the client shows.
class Accounts
{
public:
    static bool exists(Call& call, const std::string& name);
    /// Answers the id that its player gets.
    static std::string create(Call& call, const std::string& name, const std::string& password);
    /// Answers the player's id.
    std::string check(Call& call, const std::string& name, const std::string& password);

private:
    struct Tries {
        int wrong = 0;
        int64_t last = 0;
    };
    std::map<std::string, Tries> tries_; // beside the calls, since a refusal must not forget them
};

/// In any script, as long as it can be read and typed again.
bool isName(const std::string& name);

} // namespace qv::server

#pragma once

#include "base/value.h"

#include <set>
#include <string>
#include <string_view>
#include <utility>

namespace qv
{

/// Binary fields by a schema, for a message that is not JSON; the game server has none at present.
/// A schema is a list of "Byte", "Short", "Int", "Long", "Boolean", "Float", "Double", "String" and "Json"; a
/// list within it stands for a count in two bytes and so many records of that schema.
class Protocol
{
public:
    /// A list with a value for each field.
    static Result<Value> analyze(const Value& schema, std::string_view bytes);
    static std::string synthesize(const Value& schema, const Value& values);

    /// The pairs of module and action that are kept alive.
    void addWried(int module, int action) { wired_.emplace(module, action); }
    void removeWired(int module, int action) { wired_.erase({module, action}); }
    bool keepAlive(int module, int action) const { return wired_.contains({module, action}); }

private:
    std::set<std::pair<int, int>> wired_;
};

} // namespace qv

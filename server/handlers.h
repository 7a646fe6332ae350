#pragma once

#include "base/value.h"

#include <functional>
#include <map>
#include <vector>

namespace qv::server
{

class Call;
class Player;

/// All rules of the game, as each family of commands enters them.
struct Handlers {
    /// By number; each answers its result. The login is already checked, except for numbers up to 15.
    std::map<int, std::function<Value(Call&)>> commands;
    /// What a client sends over the socket, by id.
    std::map<int, std::function<void(Call&)>> messages;
    // --- what is due by now, in this order: once a second for whoever is logged in, and before a call gets a
    // player. The first two go from midnight to midnight while he was away (`Call::catchUp`), so they ask him
    // for the time, not the call.
    /// Finish what he has begun. Each answers whether more of it runs.
    std::vector<std::function<bool(Call&, Player&)>> work;
    /// End what ends at a midnight and counts what he does; begin the next.
    std::vector<std::function<void(Call&, Player&)>> periods;
    std::vector<std::function<void(Call&, Player&)>> catchUps;
    /// What follows from the record of a player whom a call has changed.
    std::vector<std::function<void(Player&)>> afterwards;
};

Handlers allHandlers();

/// The result of most commands: {"ret": 1} and these fields.
Value done(std::initializer_list<Value::Entry> fields = {});

} // namespace qv::server

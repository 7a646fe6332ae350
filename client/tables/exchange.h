#pragma once

#include <functional>

namespace qv
{

class PlayerFacts;
class TableStore;

// The stand-in server puts its own in place for the length of a call. Both answer what was there before.
TableStore* exchangeTables(TableStore* store);
std::function<const PlayerFacts*()> exchangePlayerFacts(std::function<const PlayerFacts*()> find);

} // namespace qv

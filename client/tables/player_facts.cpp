/*
 * Holds the function that finds the current player's record, and the answers that apply without a
 * player.
 */
#include "client/tables/player_facts.h"

#include "client/tables/exchange.h"

namespace qv
{

namespace
{

std::function<const PlayerFacts*()> findCurrent;

} // namespace

int64_t PlayerFacts::getItemNum(const Value&) const { return 0; }

std::optional<PlayerFacts::Hero> PlayerFacts::hero(int64_t) const { return {}; }

std::string PlayerFacts::skillDesc(const Value&, const std::string& text) const { return text; }

const PlayerFacts& playerFacts()
{
    static const PlayerFacts nobody;
    // The function is called anew each time, and its result is dereferenced, so while one is set
    // it must not return nullptr.
    return findCurrent ? *findCurrent() : nobody;
}

void setPlayerFacts(std::function<const PlayerFacts*()> find) { findCurrent = std::move(find); }

std::function<const PlayerFacts*()> exchangePlayerFacts(std::function<const PlayerFacts*()> find)
{
    // Handing back the old function lets the caller restore it afterwards.
    return std::exchange(findCurrent, std::move(find));
}

} // namespace qv

#include "client/runtime/navigation/player_record.h"

#include "client/runtime/session/globals.h"
#include "client/tables/item_ids.h"

namespace qv
{

std::string PlayerRecord::faction() const
{
    // A negative nation turns into a huge index here, so the one check below sends it to entry 0
    // as well.
    const auto nation = static_cast<size_t>(getNationId());
    return std::string(FACTIONS[nation < FACTIONS.size() ? nation : 0]);
}

int64_t PlayerRecord::HERO_MAX_LEVEL() const { return globals().HERO_MAX_LEVEL; }

PlayerRecord& ownPlayer()
{
    static PlayerRecord nobody; // has no state
    auto* record = app() ? dynamic_cast<PlayerRecord*>(app()->getObject(UID()).get()) : nullptr;
    return record ? *record : nobody;
}

} // namespace qv

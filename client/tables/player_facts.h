#pragma once

#include "base/value.h"

#include <functional>
#include <optional>
#include <string>

namespace qv
{

/// What lookups ask about the logged-in player. The rooms that know him may not be included here, so the
/// session tells where to find his record. As they stand, these are the answers for a game without a player.
class PlayerFacts
{
public:
    struct Hero {
        int64_t level = 0;
        bool isDeadSleep = false;
    };

    virtual ~PlayerFacts() = default;

    virtual std::string faction() const { return "human"; }
    virtual int64_t getLevel() const { return 0; }
    /// Of the slave cages, by trophies.
    virtual int64_t getStageLevel() const { return 0; }
    virtual int64_t getMainCityBuildLevel() const { return 0; }
    virtual int64_t HERO_MAX_LEVEL() const { return 35; }
    /// An item id or the word of a resource.
    virtual int64_t getItemNum(const Value& id) const;
    /// Nothing when he does not own the hero.
    virtual std::optional<Hero> hero(int64_t id) const;
    /// The description of a skill at level 1, written into a text.
    virtual std::string skillDesc(const Value& skill, const std::string& text) const;
    /// The picture of the open activity shop's voucher; empty while none is open.
    virtual std::string getVoucherUrl() const { return {}; }
};

const PlayerFacts& playerFacts();
/// Called by the session alone, and with nullptr at its end. `find` is asked at each lookup.
void setPlayerFacts(std::function<const PlayerFacts*()> find);

} // namespace qv

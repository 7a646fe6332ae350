#pragma once

#include "client/tables/award.h"
#include "client/tables/player_facts.h"
#include "server/building.h"

#include <initializer_list>
#include <string>
#include <vector>

namespace qv::server
{

/// What was bought, be it for keys, goes above the limit of the stores, as does what he gets back; of what
/// was earned, the rest is lost. Promised are the gifts to which a guide leads: they also go above it, so
/// that he can always follow.
enum class Source { earned, bought, promised };

/// What a player got, in the fields of an answer.
struct Gain {
    Value awards = Value::map();     // count by thing, without what was lost: 0 where nothing had room
    Value awardLimit = Value::map(); // 1 for each resource of which something was lost to a full store
    Value max;                       // "max_coin" or "max_wood" then
    Value news = Value::map();       // 1 for each item that he had never owned
};

/// One player's record during a call, by the field names that the client reads (tests/player/record.jsonc).
class Player final : public PlayerFacts
{
public:
    Player(Value record, int64_t now);
    Player(const Player&) = delete; // his buildings point at him

    const Value& record() const { return record_; }
    /// Valid until the next change: loop over a copy.
    const Value& operator[](std::string_view field) const { return record_[field]; }
    const Value& at(const std::vector<std::string>& path) const;
    /// A field stays once it is there, since no delta can take it away: empty it instead.
    void set(std::string_view field, Value value) { record_.set(field, std::move(value)); }
    /// setIn({"player_slave", "trophy_num"}, 250). A value of nothing removes the entry.
    void setIn(const std::vector<std::string>& path, Value value);
    /// What only the server knows of him.
    const Value& secret(std::string_view name) const { return record_["secret"][name]; }
    void setSecret(const std::string& name, Value value) { setIn({"secret", name}, std::move(value)); }

    const std::string& uid() const { return uid_; }
    int nation() const { return static_cast<int>(record_["nation_id"].toInt()); }
    int64_t now() const { return now_; }
    /// Only while he catches up; in a call his time stands still.
    void goTo(int64_t time) { now_ = time; }

    // --- what he owns. A thing is a word ("coin", "exp", "box_key_gold") or the id of an item, an idle
    // soldier or a building that only comes as a reward.
    int64_t count(const Value& thing) const;
    /// Refuses with the code that tells what he lacks.
    void pay(const Value& thing, int64_t count);
    void pay(const Awards& price);
    /// Experience raises his level.
    Gain give(const Value& thing, int64_t count) { return give({{thing, count}}); }
    Gain give(const Awards& awards, Source source = Source::earned);
    /// By so many percent his cards raise the experience that he is given.
    int64_t experienceBonus() const;
    /// How much more of "coin" or "wood" his stores hold.
    int64_t roomFor(std::string_view resource) const;

    // --- his city
    /// Refuses one that he does not have.
    Building building(const MapId& id);
    /// All, or those of a `buildtype`.
    std::vector<Building> buildings(std::string_view type = {});
    /// At level 1, with the lowest number that is free. It has no place and no work yet.
    Building addBuilding(const BuildRow& row);
    /// Of all buildings, at the levels that they have finished: `sumOf(&BuildRow::Growth::person)`.
    int64_t sumOf(BuildRow::Figure figure) const;

    std::string faction() const override;
    int64_t getLevel() const override { return record_["level"].toInt(); }
    int64_t getStageLevel() const override;
    int64_t getMainCityBuildLevel() const override;
    int64_t HERO_MAX_LEVEL() const override;
    int64_t getItemNum(const Value& id) const override { return count(id); }
    std::optional<Hero> hero(int64_t id) const override;

private:
    /// Where the record counts a thing.
    std::vector<std::string> placeOf(const Value& thing) const;
    void add(const Value& thing, int64_t count, Source source, Gain& gain);
    void raiseLevel();

    Value record_;
    std::string uid_;
    int64_t now_;
};

} // namespace qv::server

#pragma once

#include "client/battle/rules/battle_kind.h"
#include "client/battle/rules/events.h"
#include "client/battle/rules/outcome.h"
#include "client/battle/rules/skills/hand.h"

#include <span>
#include <vector>

namespace qv::battle
{

struct City {
    int hp = 0; // may be below 0
    int maxHp = 0;
    int nation = 0;
};

/// All that views and recorders know of a battle, whether it is fought (Battle) or played from a record.
class Field
{
public:
    virtual ~Field() = default;
    Field(const Field&) = delete;
    Field& operator=(const Field&) = delete;

    /// Of the last step, in order. Before the first step: Placed for everybody and both CityHp.
    std::span<const Event> events() const { return events_; }
    /// All who were ever placed, by their serial; the dead stay.
    std::span<const Unit* const> units() const { return units_; }
    const City& city(Side side) const { return cities_[static_cast<size_t>(side)]; }

    BattleKind kind() const { return kind_; }
    Side playerSide() const { return isDefMode(kind_) ? Side::defender : Side::attacker; }
    /// Seconds that the battle has run.
    double clock() const { return clock_; }
    /// On its timer, which also loses the time that the player was away. Below 1 the battle is over.
    double timeLeft() const { return timeLeft_; }
    /// The player's energy, cards and items.
    const Hand& hand() const { return hand_; }
    /// Nothing until the end.
    const std::optional<Outcome>& outcome() const { return outcome_; }

    /// For those who act in a step: it shows in events() when the step is over.
    void emit(Event event) { coming_.push_back(std::move(event)); }

protected:
    explicit Field(BattleKind kind) : kind_(kind) {}

    /// Gives it its serial and emits Placed. The unit must stay where it is.
    void enlist(Unit& unit, const Unit* by = nullptr);
    /// At the end of a step, and of the constructor.
    void publishEvents();
    City& cityOf(Side side) { return cities_[static_cast<size_t>(side)]; }

    double clock_ = 0;
    double timeLeft_ = battleSeconds;
    std::optional<Outcome> outcome_;
    Hand hand_;

private:
    BattleKind kind_;
    std::array<City, 2> cities_;
    std::vector<const Unit*> units_;
    std::vector<Event> events_, coming_;
};

} // namespace qv::battle

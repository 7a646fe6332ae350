#pragma once

#include "client/battle/rules/agenda.h"
#include "client/battle/rules/field.h"
#include "client/battle/rules/replay/fight_item_replay.h"

#include <memory>
#include <set>

namespace qv::battle
{

/// A battle that is played from its record. It works nothing out: it tells what was written down, as the
/// events that the battle had, and ends as the record says.
class Playback : public Field
{
public:
    /// Everybody stands ready; the clock runs from the first step.
    explicit Playback(std::shared_ptr<const Replay> replay);

    /// Always 1/30 s. Go on after the end, so that the last blows land and the fallen fall.
    void step();
    /// The viewer has seen enough: the recorded outcome holds from now on. Does nothing after the end.
    void stop();

    const Replay& replay() const { return *replay_; }
    /// The attacker has soldiers of his guild who have not come yet.
    bool isHelpWaiting() const;

    // --- for its units
    /// nullptr when nobody was placed under that index.
    const Unit* getPlayAttackTarget(Side trueAward, int index) const;
    void emitAfter(double seconds, Event event);
    /// With all that follows it: its effect, or the gates of a summon.
    void showCast(const CastBegan& cast);
    /// A skill that has been cast and shows this on those whom it hits; 0 for none.
    int castSkillShowing(std::string_view visual2) const;
    void onCreateSoldierHandle(const Arrival& soldier, const Unit& by);
    void onWallHit(Side side, int amount);

private:
    struct SideState {
        std::map<int, const Unit*> byIndex;
        std::span<const Timed<int>> wallHp; // still to come
        bool hasHelpCome = false;
    };
    SideState& sideOf(Side side) { return sides_[static_cast<size_t>(side)]; }
    const SideState& sideOf(Side side) const { return sides_[static_cast<size_t>(side)]; }

    void setArmy(Side side);
    void setCity(Side side);
    /// nullptr when that index is taken.
    Unit* place(Side side, int index, int id, Point at, const Unit* by = nullptr);

    void tick();
    void tickUnits();
    void onCountryHelpHandle(Side side);
    void setCityHp(Side side, int hp);
    void onSkillProgress();
    void onItemsTick();

    std::shared_ptr<const Replay> replay_;
    Agenda agenda_;
    std::vector<std::unique_ptr<FightItemReplay>> allItems_; // by serial
    std::array<SideState, 2> sides_;
    std::span<const Timed<CardChange>> cardChanges_;
    std::span<const Timed<ItemUse>> itemUses_;
    std::span<const EnergyRise> energy_; // from the one that is shown
    std::set<int> castSkills_;
    int steps_ = 0;
};

} // namespace qv::battle

#pragma once

#include "client/battle/rules/replay/replay.h"

namespace qv::battle
{

class Battle;

/// Entries by time, as the record has them: under their seconds with two decimals.
class TimeKeyed
{
public:
    /// A later one of the same step takes its place.
    void put(int step, Value entry);
    /// All of a step form a list.
    void append(int step, Value entry);
    Value written() const;

private:
    Series<Value> entries_; // steps never go back
};

/// Writes down the attacker's cards and energy.
class HandRecorder
{
public:
    explicit HandRecorder(const Hand& hand);
    /// `played`: the places of the cards that were played in this step.
    void follow(int step, const Hand& hand, const std::vector<int>& played);
    Value skillBar() const;
    Value itemBar() const { return Value::map({{"tick", 0}, {"buffInfo", buffInfo_}}); }

private:
    void followCards(int step, const Hand& hand);

    std::array<Card, 3> cards_; // as last seen
    std::vector<EnergyRise> progress_{{0, 0, startEnergy, startEnergy}};
    TimeKeyed skill_, skill_ttf_, skill_progress_;
    Value buffInfo_ = Value::list();
};

/// Turns the events of a battle into its replay record.
class Recorder
{
public:
    /// Before the first step. `keepsCrits`: the player sees numbers; without, critical hits leave none.
    explicit Recorder(const Battle& battle, bool keepsCrits = true);

    /// After each step.
    void follow();

    /// What the rules do not know.
    struct Surroundings {
        Party attacker, defender;
        int map_id = 1;
        Value request, answer; // of the end
    };
    /// Of a battle that has ended.
    Value record(const Surroundings& around) const;

private:
    struct Track {
        int born = 0; // on the clock of the units
        int lastHp = 0;
        std::optional<int> lastX = {};
        bool isGone = false; // it died before this step
        TimeKeyed hp, hp_reduce, hp_poisoning, hp_add, hp_baoji, move, action, attack, status, skill,
            skillAnim, buildSoldier;
    };
    struct SideTrack {
        TimeKeyed wallHp;
        Value helpArmy = Value::list();
        double helpTime = 0;
    };
    using UnitSeries = TimeKeyed Track::*;

    void note(const Placed& event);
    void note(const Moved& event);
    void note(const ClipBegan& event);
    void note(const Died& event);
    void note(const Launched& event);
    void note(const Hit& event);
    void note(const HpChanged& event);
    void note(const StatusOffered& event);
    void note(const CastBegan& event);
    void note(const SkillHit& event);
    void note(const CityHp& event);
    void note(const HelpCame& event);
    void note(const ItemUsed& event);
    void note(const CardPlayed& event) { played_.push_back(event.card); }
    /// A playback works out the rest.
    void note(const auto&) {}

    void put(const Unit& unit, UnitSeries series, Value entry);
    void append(const Unit& unit, UnitSeries series, Value entry);
    Track& trackOf(const Unit& unit) { return tracks_[static_cast<size_t>(unit.serial)]; }
    SideTrack& trackOf(Side side) { return sides_[static_cast<size_t>(side)]; }

    Value unitsOf(Side side) const;
    Value country() const;

    const Battle& battle_;
    bool keepsCrits_;
    const Unit* wall_;          // never dies, and so keeps the clock of the units
    int step_ = 0;              // of the battle's clock
    int unitsStep_ = 0;         // falls behind while the network is down
    std::vector<Track> tracks_; // by serial
    std::array<SideTrack, 2> sides_;
    TimeKeyed items_;
    HandRecorder hand_;
    std::vector<int> played_;
};

} // namespace qv::battle

#pragma once

#include "client/battle/rules/replay/replay.h"
#include "client/rules/status_model.h"

namespace qv::battle
{

class Playback;

/// A unit that does what its record says. Its attacks only fly and its statuses only show: what came of them
/// stands in the records of those whom they met.
class FightItemReplay : public Unit
{
public:
    /// Without a record it only stands there. The record must outlive it.
    FightItemReplay(Playback& playback, int id, Side side, const UnitRecord* record);

    void step();
    /// It stops walking and striking.
    void standStill();

private:
    struct StatusReplay {
        StatusModel model;
        double timeAll = 0;  // seconds left
        double timeSpan = 0; // until the next period
    };

    void act(const deed::Move& move);
    void act(Clip clip);
    void act(const deed::Number& number);
    void act(const deed::Hp& change);
    void act(const deed::Attack& launch);
    void act(const deed::Status& offer);
    void act(const deed::Skill& cast);
    void act(const deed::SkillAnim& hit);
    void act(const Arrival& soldier);

    void removeFightItem();
    void tickStatuses();
    template <class Which>
    void endStatuses(Which which);
    void face(Side side);

    Playback& world_;
    std::span<const Timed<Deed>> deeds_; // still to come
    int timeNum_ = 0;                    // steps since it was placed
    std::vector<StatusReplay> statuses_;
};

} // namespace qv::battle

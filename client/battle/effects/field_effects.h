#pragma once

#include "client/battle/effects/effects.h"
#include "client/battle/effects/status_marks.h"
#include "client/battle/rules/events.h"

namespace qv
{

class FieldView;

/// The effect of a skill that is launched at `point`, with the area and the times that the rules give it.
CastShow castShowOf(const SkillRow& skill, Point point, battle::Side side);

/// Shows what skills, scrolls and statuses do on a field.
class FieldEffects
{
public:
    explicit FieldEffects(FieldView& view) : view_(view) {}

    /// Other events are none of its business.
    void play(const battle::Event& event);

private:
    void show(const battle::CastBegan& event);
    void show(const battle::CastLaunched& event);
    void show(const battle::SkillHit& event);
    void show(const battle::SummonMarked& event);
    void show(const battle::ItemUsed& event);
    void show(const battle::GuardPulsed& event);
    void show(const battle::StatusApplied& event);
    void show(const battle::StatusEnded& event);
    void show(const battle::StatusesHidden& event);
    void show(const battle::Died& event);
    void show(const auto&) {}

    void doSkillEffects(const battle::Unit& hero, int index);
    EffectLayers layers() const;
    /// nullptr for one whose view is gone.
    Node* avatarOf(const battle::Unit& unit) const;
    /// Likewise, and for one that is dead.
    StatusMarks* marksOf(const battle::Unit& unit);

    FieldView& view_;
    std::map<int, StatusMarks> marks_; // by serial
};

} // namespace qv

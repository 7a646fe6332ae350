#pragma once

#include "client/battle/skills/aim_marks.h"
#include "client/kit/ui.h"

namespace qv
{

/// One finger on its way from a card or a scroll to a point of the field: by dragging, or, when the player
/// has chosen so, on a pad that stands for the whole field. It costs nothing until its caller casts.
class Aiming : public Node
{
public:
    Aiming(const battle::Field& field, FieldView& view, Node& cancelSign);

    enum class From { card, scroll };
    /// `button`: what the finger is on.
    void begin(const SkillModel& skill, From from, const Node& button, const Touch& touch);
    void follow(const Touch& touch);

    struct Target {
        Point point;
        std::vector<int> marked;
    };
    /// Nothing when the player thought better of it.
    std::optional<Target> release(const Touch& touch);
    void cancel();
    bool isActive() const { return marks_ && marks_->isOpen(); }

    std::string_view className() const override { return "Aiming"; }

private:
    bool isPadOpen() const { return pad_.root().visible(); }
    void openPad(const Node& button);
    void followOnPad(Point finger);
    void showDragFrom(Point finger);
    void setCancelHandle(bool isOn);
    Point onField(Point screen) const;

    Ref<FieldView> view_;
    NodeRef cancelSign_;
    Ref<AimMarks> marks_;
    NodeRef hand_; // shows how to cast
    Ui pad_;
    From from_ = From::card;
    bool hasMoved_ = false;
    bool isCancelling_ = false;
};

/// Further than this, a finger has moved.
inline constexpr float fingerSlack = 5;
float distanceMoved(const Touch& touch);

} // namespace qv

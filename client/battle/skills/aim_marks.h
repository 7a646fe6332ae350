#pragma once

#include "client/battle/rules/skills/aim.h"
#include "client/kit/ui.h"

namespace qv
{

class FieldView;
class RuneRing;
class Sketch;

/// What is drawn on the field while a skill is aimed: the grid, the true area or the gates of a summon, the
/// line from the card, the skill's name, and the grey of all whom it would hit. One serves a whole battle, so
/// that nothing is read while the clock runs. Add it to the view.
class AimMarks : public Node
{
public:
    AimMarks(const battle::Field& field, FieldView& view);
    void init() override;

    void open(const SkillModel& skill);
    void close();
    bool isOpen() const { return skill_.has_value(); }

    /// In the field's coordinates, as all points here.
    void setSkillPosition(Point point);
    void drawLineFrom(Point start);
    /// Letting go now would cast nothing.
    void setRefused(bool isRefused);

    Point point() const { return point_; }
    /// Those who are grey now.
    const std::vector<int>& marked() const { return marked_; }

    /// Units walk in and out under a finger that rests.
    void update(double) override { setSkillPosition(point_); }
    std::string_view className() const override { return "AimMarks"; }

private:
    void addFloor();
    void dress();
    void mark(std::vector<int> serials);
    void showArea(const Rect& area);
    void showGates(const std::vector<Point>& gates);
    void stretchLine();

    const battle::Field& field_;
    Ref<FieldView> view_;
    std::optional<SkillModel> skill_;
    Ui ui_;
    NodeRef floor_; // below the units
    Ref<Sketch> grid_, gates_;
    Ref<RuneRing> area_;
    NodeRef whirl_; // holds the hostile and the friendly one
    Point point_;
    bool hasLine_ = false;
    bool isRefused_ = false;
    std::vector<int> marked_;
};

} // namespace qv

#pragma once

#include "client/guide/models/hole_step.h"
#include "engine/draw/polygon.h"

#include <set>

namespace qv
{

/// What makeHole() makes. It covers the screen, wherever its parent stands, so that its coordinates are those
/// of the screen. The hole goes where its target goes, and while that cannot be seen nothing is kept away.
class HoleOverlay : public Node
{
public:
    enum class Unseen { waits, leaves }; // when its target is hidden

    HoleOverlay(HoleStep step, Unseen unseen);
    std::string_view className() const override { return "HoleOverlay"; }
    void init() override;
    void onEnter() override { follow(); }
    void update(double seconds) override;
    void draw(Canvas&) override;
    bool covers(Point local) const override { return keepsAway(local); }

    const std::optional<Rect>& hole() const { return hole_; }
    /// Without it there is nothing to show. What was given one speaks of it.
    bool needsTarget() const;
    /// What ends the step has happened.
    void end();

private:
    bool isInHole(Point point) const;
    bool keepsAway(Point point) const;
    void follow();
    bool isLost() const;
    void decorate();
    void listenToFingers();
    void touched(const Touch& touch);
    bool endsStep(const Touch& touch, bool beganInHole) const;
    void goAway();
    Polygon veil(const Rect& hole) const;

    HoleStep step_;
    const bool hasTarget_;
    const Unseen unseen_;
    std::optional<Rect> hole_;
    std::set<int> fingersInHole_; // the control below has them, too
    NodeRef signs_;               // what `decorate` added
    Point signsPlace_;            // where the hole lay then
    double age_ = 0;
    float pulse_ = 0; // from 1 to 0 after a touch beside the hole
};

} // namespace qv

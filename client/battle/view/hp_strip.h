#pragma once

#include "engine/draw/pictures.h"
#include "engine/scene/node.h"

namespace qv
{

/// The bar over a unit's head. What a blow has taken stays pale for a moment, and then runs out.
class HpStrip : public Node
{
public:
    /// The sheet "fight_world" must be held.
    HpStrip(float width, bool isMine);

    /// From 0 to 1.
    void setShare(float share);
    float share() const { return share_; }

    std::string_view kind() const override { return "bar"; }
    void update(double seconds) override;
    void draw(Canvas&) override;

private:
    std::shared_ptr<const Picture> frame_, lost_, filling_;
    float share_ = 1, trail_ = 1;
    double trailWaits_ = 0; // seconds
};

} // namespace qv

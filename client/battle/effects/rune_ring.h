#pragma once

#include "engine/scene/node.h"

#include <vector>

namespace qv
{

struct Picture;

/// A ring of runes that lies on the ground and turns. Its size is that of the area which it surrounds.
class RuneRing : public Node
{
public:
    /// Its colour is that of the node.
    RuneRing();
    /// The runes appear one after another, within so many seconds.
    void kindle(double seconds);
    /// All of it flares up, and calms down.
    void flare();

    std::string_view kind() const override { return "ring"; }
    void update(double seconds) override;
    void draw(Canvas&) override;

protected:
    void sizeChanged() override;

private:
    /// A place on the line on which the runes go, `way` pixels from its start.
    Point runeAt(float way) const;

    std::vector<Point> outer_, inner_, path_;
    std::vector<float> ways_; // from the start of the path to each of its points
    std::vector<std::shared_ptr<const Picture>> runes_;
    std::shared_ptr<const Picture> glow_;
    float turned_ = 0, kindled_ = 1, flare_ = 0;
};

} // namespace qv

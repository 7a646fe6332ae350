#pragma once

#include "engine/draw/polygon.h"
#include "engine/draw/sprite.h"

#include <optional>

namespace qv
{

/// A picture that shows only a share of itself: a sector round its middle, or a part from one side.
///     gauge.run(vary(2, 100, 0, [&gauge](float percent) { gauge.setPercent(percent); }));
class Gauge : public Sprite
{
public:
    enum class Way { Clockwise, Anticlockwise, Right, Left, Up, Down };

    explicit Gauge(std::string_view picture, Way way = Way::Clockwise) : Sprite(picture), way_(way) {}

    /// 0 to 100; values outside are cut.
    void setPercent(float percent);
    float percent() const { return percent_; }
    /// Where a sector begins, in degrees clockwise from the top.
    void setStart(float degrees);

    std::string_view kind() const override { return "gauge"; }
    void draw(Canvas&) override;
    bool covers(Point local) const override { return Sprite::covers(local) && shape().contains(local); }

protected:
    void sizeChanged() override { shape_.reset(); }

private:
    const Polygon& shape() const;
    Polygon sector() const;
    Rect part() const;

    Way way_;
    float percent_ = 100;
    float start_ = 0;
    mutable std::optional<Polygon> shape_; // that shows
};

} // namespace qv

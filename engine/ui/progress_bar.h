#pragma once

#include "engine/draw/pictures.h"
#include "engine/scene/node.h"

#include <memory>
#include <string_view>

namespace qv
{

/// A bar that fills from left to right, or the other way. Its picture keeps its ends at every length.
class ProgressBar : public Node
{
public:
    explicit ProgressBar(std::string_view picture = "bar_fill.png", Size size = {300, 24});

    /// 0 to 100; values outside are cut. Ends a run.
    void setPercent(float percent);
    float percent() const { return percent_; }
    /// Fills or empties evenly until it shows `percent`.
    void runTo(float percent, double seconds);
    const std::string& picture() const { return name_; }
    void setPicture(std::string_view picture);
    void setFromRight(bool fromRight) { fromRight_ = fromRight; }

    std::string_view kind() const override { return "bar"; }
    void update(double seconds) override;
    void draw(Canvas&) override;

private:
    std::string name_;
    std::shared_ptr<const Picture> picture_;
    float percent_ = 0;
    float goal_ = 0;
    double timeLeft_ = 0; // until the goal
    bool fromRight_ = false;
};

} // namespace qv

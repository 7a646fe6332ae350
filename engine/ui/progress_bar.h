#pragma once

#include "engine/draw/pictures.h"
#include "engine/scene/node.h"

#include <memory>
#include <string_view>

namespace qv
{

/// A bar that fills from left to right. Its picture keeps its ends at every length.
class ProgressBar : public Node
{
public:
    explicit ProgressBar(std::string_view picture = "bar_fill.png", Size size = {300, 24});

    /// 0 to 100; values outside are cut.
    void setPercent(float percent);
    float percent() const { return percent_; }
    void setPicture(std::string_view picture);

    std::string_view kind() const override { return "bar"; }
    void draw(Canvas&) override;

private:
    std::shared_ptr<const Picture> picture_;
    float percent_ = 0;
};

} // namespace qv
